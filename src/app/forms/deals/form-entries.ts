import { Component, input } from '@angular/core';
import { amountIn } from '../../models/amounts';
import { PageName } from '../../navigation/page-registry';
import { moneyText } from '../../pipes/money';
import type { ContractTemplateProvider } from '../../providers/workflow/contract-template';
import { FREE } from '../field-row';
import { FlowLink } from '../field-rows';
import { FlowGroup } from '../flow-group';
import type { DealFormPage } from './deal-form-page';

/** What the page of a form gives to those behind its entries. */
export type EntryPage = Pick<DealFormPage<object>, 'templates' | 'rightMaps' | 'marks'>;

/** What stands behind an entry of a deal's form. */
export interface FormEntry<Fields, Page = EntryPage> {
  label: string;
  /** The entry stands only in records that have this list, be it empty. */
  list?: keyof Fields & string;
  /** The column with which the page behind it fills that list: then it stands there before there is one. */
  fills?: string;
  /** Columns that must be shown, or open; and one that must not be open. */
  view?: string;
  edit?: string;
  locked?: string;
  /** Shown beside it unless they are nothing. */
  sums?: [caption: string, member: keyof Fields & string][];
  /** Shown when they are nothing, too. */
  always?: boolean;
  /** They stand out in red. */
  red?: boolean;
  /** The name under which it may be marked as changed. */
  mark?: string;
  page: PageName;
  inputs(page: Page, record: Fields): object;
  /** The page edits a list of the record. What follows its 保存. */
  saved?(page: Page): unknown;
  /** It gives back that list itself, not the record. */
  edits?: keyof Fields & string;
}

type Template = keyof ContractTemplateProvider;

/** A list as cards, laid out by a template; `more` are further inputs. */
export const cards = <List extends string, Page extends EntryPage>(
  template: Template,
  list: List,
  more: (page: Page) => object = () => ({}),
) => ({
  list,
  page: 'projectCommonListPage' as const,
  inputs: (page: Page, record: { [member in List]?: unknown }) => ({
    valueList: record[list],
    labelDefList: page.templates[template],
    ...more(page),
  }),
});

/** The lists of a deal, each behind an entry with its sums: `<form-entries [page]="this" />`. */
@Component({
  selector: 'form-entries',
  imports: [FlowGroup, FlowLink],
  template: `
    @let form = page();
    <flow-group title="相关审批信息">
      @for (entry of form.entries; track entry) {
        @if (form.offers(entry)) {
          @let notes = notesOf(entry);
          @let marked = form.isChange?.[entry.mark ?? ''];
          <flow-link
            [class.changed]="marked || entry.red"
            [class.wholly]="marked"
            [right]="free"
            [label]="entry.label"
            [note]="notes[0]"
            [more]="notes[1]"
            (open)="form.open(entry)"
          />
        }
      }
    </flow-group>
  `,
})
export class FormEntries<Fields extends object> {
  readonly page = input.required<DealFormPage<Fields>>();
  readonly free = FREE;

  notesOf({ sums = [], always }: FormEntry<Fields>) {
    const forms = this.page().forms!;
    if (!always && !amountIn(forms[sums[0]?.[1]] ?? 0)) return [];
    return sums.map(([caption, member]) => caption + moneyText(forms[member]));
  }
}

import { Component, Directive, OnInit, inject, input } from '@angular/core';
import { addIcons } from 'ionicons';
import { chevronForward } from 'ionicons/icons';
import { FlowChoice } from '../../../forms/flow-choice';
import { ShownSum, SumFooter } from '../../../forms/sum-footer';
import { PagedList } from '../../../lists/paged-list';
import { PagedRows } from '../../../lists/paged-rows';
import { RecordLines, RecordText } from '../../../lists/record-lines';
import { rowsIn } from '../../../models/server-reply';
import { PAGE_PARTS } from '../../../navigation/page-parts';
import { PageName } from '../../../navigation/page-registry';
import { PageStack } from '../../../navigation/page-stack';
import { WorkflowProvider } from '../../../providers/workflow/workflow-provider';

addIcons({ 'chevron-forward': chevronForward });

export type Figure = Record<string, unknown>;

/** A list of what the server knows about a project or a payment. */
export interface Figures {
  title: string;
  path: string;
  /** The type of cost is asked for as the user has chosen it. */
  query: (pay_type: string) => Record<string, string>;
  /** The user can choose a type of cost. */
  typed?: boolean;
  lines: RecordText<Figure>[][];
  sums: (rows: Figure[]) => ShownSum[];
  /** The page behind a row, and its inputs. */
  opens?: (row: Figure) => [page: PageName, inputs: object] | undefined;
}

/** Shows itself as `<figure-list [page]="this" />`. */
@Directive()
export abstract class FigurePage {
  abstract readonly figures: Figures;
  /** "0" project costs, "1" sales costs, empty for both. */
  pay_type: unknown = '';
}

/** Projects are asked for by their codes. */
@Directive()
export abstract class ProjectFigurePage extends FigurePage {
  locationCode: unknown = '';
  type: unknown = '';

  protected get codes() {
    return textOf(this.locationCode).trim();
  }
}

export const textOf = (value: unknown) => String(value ?? '');

/** Such a list: it comes whole, and is drawn piece by piece. */
@Component({
  selector: 'figure-list',
  imports: [FlowChoice, PAGE_PARTS, PagedRows, RecordLines, SumFooter],
  templateUrl: './figure-list.html',
  styleUrl: './figure-list.scss',
  host: { class: 'ion-page' },
})
export class FigureList implements OnInit {
  private readonly erp = inject(WorkflowProvider);
  readonly stack = inject(PageStack);
  readonly page = input.required<FigurePage>();
  readonly types = [
    { value: '', text: '全部' },
    { value: '0', text: '项目成本' },
    { value: '1', text: '销售成本' },
  ];

  readonly list: PagedList<Figure, string, { all: Figure[]; sums: ShownSum[] }> = new PagedList(
    10,
    async ({ posStart, count }, pay_type) => {
      // The figures of another type of cost would mislead.
      if (pay_type !== this.list.asked) this.list.clear();
      const { all, sums } = posStart ? this.list.reply! : await this.fetch(pay_type);
      return { all, sums, rows: all.slice(posStart, posStart + count), totalCount: all.length };
    },
    '',
  );

  ngOnInit() {
    this.list.filter = textOf(this.page().pay_type);
    void this.list.reload();
  }

  private async fetch(pay_type: string) {
    const { path, query, sums } = this.page().figures;
    const all = rowsIn(await this.erp.getCommonUrlInfo<Figure[]>(path, query(pay_type)));
    return { all, sums: sums(all) };
  }
}

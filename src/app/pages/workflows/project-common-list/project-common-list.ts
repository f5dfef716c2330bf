/*
 * Shows each line of a form's list as a card and, below them, the totals if there are some. The
 * opener supplies the template, the list and the flags; a link on a card opens a further page for
 * that line.
 */
import { Component, OnInit, inject } from '@angular/core';
import { ShownSum, SumFooter, sumsOf } from '../../../forms/sum-footer';
import { Flags, TemplateCard } from '../../../forms/template-card';
import { showLinkPage } from '../../../forms/template-links';
import { CardTemplate, TemplateColumn } from '../../../models/card-template';
import { linesOf } from '../../../models/lines';
import { PAGE_PARTS } from '../../../navigation/page-parts';
import { PageStack } from '../../../navigation/page-stack';

type Row = Record<string, unknown>;

/** A list of a form's record, laid out by a template. */
@Component({
  selector: 'page-project-common-list',
  imports: [PAGE_PARTS, SumFooter, TemplateCard],
  template: `
    <title-bar [title]="labelDefList.title" />
    <ion-content>
      @for (row of rows; track row) {
        <template-card
          [template]="labelDefList"
          [row]="row"
          [isView]="isView"
          [isEdit]="isEdit"
          [isChange]="isChange"
          (link)="showLinkPage($event, row)"
        />
      } @empty {
        <p class="list-end">没有明细</p>
      }
    </ion-content>
    @if (sums.length) {
      <ion-footer><sum-footer [sums]="sums" /></ion-footer>
    }
  `,
})
export class projectCommonListPage implements OnInit {
  private readonly stack = inject(PageStack);

  labelDefList: CardTemplate = { title: '' };
  /** The form's own list: what can be typed here is typed there. */
  valueList?: Row[];
  isView: Flags = {};
  isEdit: Flags = {};
  isChange: Flags = {};
  sums: ShownSum[] = [];

  /**
   * The template and the list must be set by now, for the totals are taken here.
   */
  ngOnInit() {
    this.sums = sumsOf(this.labelDefList.footer_total, this.rows);
  }

  /**
   * Read from `valueList` at each drawing; `linesOf` stands between because the list may be
   * undefined.
   */
  get rows() {
    return linesOf(this.valueList);
  }

  showLinkPage(column: TemplateColumn, row: Row) {
    const { isView, isEdit } = this;
    // The bare name is the imported function, not this method, so the call does not recurse. The
    // view and edit flags go along for the page it opens.
    void showLinkPage(this.stack, column, row, { isView, isEdit });
  }
}

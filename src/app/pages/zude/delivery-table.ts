/*
 * Draws a table with two rows of headings, whose first column is rendered from the user's template
 * and whose other eight come from fixed members of each row. COLUMNS and LINES have to keep the
 * same order, since headings and cells are paired by position alone.
 */
import { NgTemplateOutlet } from '@angular/common';
import { Component, TemplateRef, contentChild, input } from '@angular/core';
import { linesOf } from '../../models/lines';
import { DeliveryFigures } from '../../models/service/summary';
import { RuledTable } from './ruled-table';

/**
 * Customers first, then projects, four each, to fit the two headings that span four columns.
 */
const COLUMNS: (keyof DeliveryFigures)[] = [
  'ma_cust_num',
  'ps_cust_num',
  'ms_cust_num',
  'is_cust_num',
  'ma_project_num',
  'ps_project_num',
  'ms_project_num',
  'is_project_num',
];

/**
 * Customers and projects under warranty, by line of business. The first column is its user's:
 * `<delivery-table head="区域" [rows]="areas"><ng-template let-area>{{ area.area }}</ng-template></delivery-table>`
 */
@Component({
  selector: 'delivery-table',
  imports: [NgTemplateOutlet, RuledTable],
  template: `
    <ruled-table>
      <table>
        <thead>
          <tr>
            <th rowspan="2">{{ head() }}</th>
            <th colspan="4">在保客户数</th>
            <th colspan="4">项目数</th>
          </tr>
          <tr>
            @for (line of LINES; track $index) {
              <th>{{ line }}</th>
            }
          </tr>
        </thead>
        <tbody>
          @for (row of linesOf(rows()); track $index) {
            <tr>
              <td><ng-container *ngTemplateOutlet="first(); context: { $implicit: row }" /></td>
              @for (column of COLUMNS; track column) {
                <td>{{ row[column] }}</td>
              }
            </tr>
          }
        </tbody>
      </table>
    </ruled-table>
  `,
})
export class DeliveryTable<Row extends DeliveryFigures> {
  readonly head = input.required<string>();
  /**
   * Optional, so the table can be drawn before its rows have come; `linesOf` receives undefined
   * until then.
   */
  readonly rows = input<Row[]>();
  /**
   * The row reaches the template as `$implicit`, which is what a bare `let-area` picks up.
   */
  readonly first = contentChild.required<TemplateRef<{ $implicit: Row }>>(TemplateRef);
  /**
   * The labels occur twice, so the loop tracks them by index and not by value.
   */
  readonly LINES = ['MA', 'PS', 'MS', 'IS', 'MA', 'PS', 'MS', 'IS'];
  readonly COLUMNS = COLUMNS;
  readonly linesOf = linesOf;
}

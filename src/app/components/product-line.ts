import { Component, input } from '@angular/core';
import { RecordLines, RecordText } from '../lists/record-lines';

type Member<Row> = keyof Row & string;

/**
 * A product in any list: its code, what tells it apart in brackets, and the lines below, at first its description.
 * `<product-line [product]="row"> <button link>替换</button> <row-buttons … /> </product-line>`: links stand beside
 * the code, everything else below the texts.
 */
@Component({
  selector: 'product-line',
  imports: [RecordLines],
  template: `
    <p>
      @if (colour()) {
        <b [style.color]="colour()">{{ product()[name()] }}</b>
      }
      <ng-content select="[link]" />
      <span>
        @for (note of notes(); track note) {
          @if (product()[note]) {
            ({{ product()[note] }})<wbr />
          }
        }
      </span>
    </p>
    <record-lines [lines]="lines()" [record]="product()" />
    <ng-content />
  `,
  styles: `
    :host {
      display: block;
      text-align: left;
      overflow-wrap: anywhere;
    }

    p {
      display: flex;
      flex-wrap: wrap;
      align-items: baseline;
      column-gap: 8px;
      margin: 0 0 2px;
      font-size: 15px;
      line-height: 1.4;
    }

    span {
      font-size: 14px;
      /* A bracket stays in one piece. */
      word-break: keep-all;
    }
  `,
})
export class ProductLine<Row extends object> {
  readonly product = input.required<Row>();
  /** The member that holds the code. */
  readonly name = input<Member<Row>>('name' as Member<Row>);
  /** The code's colour; with an empty one, the code is not shown. */
  readonly colour = input('var(--ion-color-danger)');
  /** Members that stand in brackets behind it, as far as they are filled in. */
  readonly notes = input([
    'm_product_category_name',
    'm_product_subcategory_name',
    'sku_str',
  ] as Member<Row>[]);
  /** What stands below, as `record-lines` takes it. */
  readonly lines = input<RecordText<Row>[][]>([[['', 'description' as Member<Row>]]]);
}

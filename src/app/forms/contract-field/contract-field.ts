import { formatDate } from '@angular/common';
import { Component, input } from '@angular/core';
import { FlowText } from '../field-rows';
import { moneyText } from '../../pipes/money';

/** How a list of records is laid out; the columns name members of the records. */
export interface CardTemplate {
  title: string;
  header_label: string;
  header_value: string;
  header_type: string;
  columnList: { label: string; column: string; type: string }[];
}

type Flags = Record<string, unknown>;

/** Records as cards, laid out by a template; the host opens single members for typing. */
@Component({
  selector: 'contract-field',
  imports: [FlowText],
  template: `
    @let template = labelDefList();
    <h2>{{ template.title }}</h2>
    @for (record of valueList(); track $index) {
      <section>
        <h3>
          {{
            line(template.header_type, template.header_label + '：', record[template.header_value])
          }}
        </h3>
        @for (column of template.columnList; track $index) {
          @if (column.type === 'input') {
            <flow-text
              [label]="column.label"
              [right]="{ view: !!isView()[column.column], edit: !!isEdit()[column.column] }"
              [(value)]="record[column.column]"
            />
          } @else {
            <p>{{ line(column.type, column.label + ':', record[column.column]) }}</p>
          }
        }
      </section>
    }
  `,
  styleUrl: './contract-field.scss',
})
export class ContractFieldComponent {
  readonly labelDefList = input.required<CardTemplate>();
  readonly valueList = input<Record<string, unknown>[]>([]);
  /** Typing is offered for members with this flag … */
  readonly isView = input<Flags>({});
  /** … and possible with this one. */
  readonly isEdit = input<Flags>({});

  /** Empty for a type that is not shown here. */
  line(type: string, label: string, value: unknown) {
    if (type === 'text') return `${label}${value ?? ''}`;
    if (type === 'money') return label + moneyText(value, '￥');
    if (type !== 'date') return '';
    return label + (value ? formatDate(value as string, 'yyyy-MM-dd', 'en') : '');
  }
}

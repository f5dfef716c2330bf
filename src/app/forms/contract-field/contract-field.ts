import { Component, input } from '@angular/core';
import { CardTemplate, ViewType } from '../../models/card-template';
import { Flags, TemplateCard } from '../template-card';

/** Records as cards, laid out by a template; the host opens single members for typing. */
@Component({
  selector: 'contract-field',
  imports: [TemplateCard],
  template: `
    <h2>{{ labelDefList().title }}</h2>
    @for (record of valueList(); track $index) {
      <template-card
        [template]="labelDefList()"
        [row]="record"
        [isView]="isView()"
        [isEdit]="isEdit()"
        [without]="without"
      />
    }
  `,
  styles: `
    h2 {
      margin: 0;
      padding: 12px 16px;
      font-size: 16px;
      color: var(--ion-color-primary);
    }
  `,
})
export class ContractFieldComponent {
  readonly labelDefList = input.required<CardTemplate>();
  readonly valueList = input<Record<string, unknown>[]>([]);
  readonly isView = input<Flags>({});
  readonly isEdit = input<Flags>({});
  readonly without: ViewType[] = ['datetime', 'text_link'];
}

import { Component, input, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { chevronForward } from 'ionicons/icons';
import { CardTemplate, TemplateColumn, ViewType } from '../models/card-template';
import { shownDate } from '../models/local-time';
import { moneyText } from '../pipes/money';
import { FlowText } from './field-rows';

addIcons({ 'chevron-forward': chevronForward });

/** What is true of columns, or of changed values, by their names. */
export type Flags = Record<string, unknown>;

/** The others are for typing or open something, which a heading never does. */
const TEXTS: ViewType[] = ['text', 'date', 'datetime', 'money'];
const LINES: ViewType[] = [...TEXTS, 'input', 'text_link'];

/**
 * One record, laid out by a template: `<template-card [template]="FORM_3_0" [row]="cost" [isChange]="changes" />`.
 * A button of the record hands its column to `(link)`, for `showLinkPage`.
 */
@Component({
  selector: 'template-card',
  imports: [FlowText, IonIcon],
  template: `
    @let layout = template();
    @if (shows(layout.header_type, TEXTS)) {
      <h3 [class.changed]="changed(layout.header_value)">
        {{ layout.header_label }}：{{ textOf(layout.header_type, layout.header_value) }}
      </h3>
    }
    @for (column of layout.columnList; track column) {
      @if (shows(column.type, LINES)) {
        @switch (column.type) {
          @case ('input') {
            <flow-text
              [label]="column.label"
              [right]="{ view: !!isView()[column.column], edit: !!isEdit()[column.column] }"
              [(value)]="row()[column.column]"
            />
          }
          @case ('text_link') {
            <button
              type="button"
              [class.changed]="changed(column.column)"
              (click)="link.emit(column)"
            >
              {{ column.label }}:{{ textOf('text', column.column)
              }}<ion-icon name="chevron-forward" />
            </button>
          }
          @default {
            <p [class.changed]="changed(column.column)">
              <span>{{ column.label }}:</span>{{ textOf(column.type, column.column) }}
            </p>
          }
        }
      }
    }
  `,
  styleUrl: './template-card.scss',
})
export class TemplateCard {
  readonly template = input.required<CardTemplate>();
  readonly row = input.required<Record<string, unknown>>();
  /** Typing is offered for members with this flag … */
  readonly isView = input<Flags>({});
  /** … and possible with this one. */
  readonly isEdit = input<Flags>({});
  /** Changed values by their member and the record's key: "money_17". */
  readonly isChange = input<Flags>({});
  /** What is not shown here. */
  readonly without = input<ViewType[]>([]);
  readonly link = output<TemplateColumn>();
  readonly TEXTS = TEXTS;
  readonly LINES = LINES;

  shows(type: ViewType | undefined, among: ViewType[]) {
    return !!type && among.includes(type) && !this.without().includes(type);
  }

  changed(member = '') {
    const { pk_id } = this.template();
    return !!pk_id && !!this.isChange()[`${member}_${this.row()[pk_id]}`];
  }

  textOf(type: ViewType | undefined, member = '') {
    const value = this.row()[member];
    if (type === 'money') return moneyText(value);
    if (type === 'date' || type === 'datetime') return shownDate(value, type === 'datetime');
    return value;
  }
}

import { NgTemplateOutlet } from '@angular/common';
import { Component, TemplateRef, contentChild, input, output } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { FlowGroup } from '../../forms/flow-group';
import type { Answer } from '../../lists/answer';
import { AnswerState } from '../../lists/answer-state';
import { linesOf } from '../../models/lines';
import { EngineerRow, ZudeEngineerSummary } from '../../models/service/summary';
import { FigureGrid } from './figure-grid';

/**
 * A page's content that is one report on engineers, who stand below their organisations; it is itself the
 * `ion-content`. `<engineer-grid [report]="report" (choose)="open($event)">
 *    <ng-template let-engineer>{{ engineer.engineer_name }}</ng-template>
 *  </engineer-grid>`
 * Organisations with figures of their own are records, with a `groupTitle`; a template named `heading` stands beside it.
 */
@Component({
  selector: 'engineer-grid',
  imports: [AnswerState, FigureGrid, FlowGroup, IonContent, NgTemplateOutlet],
  template: `
    <ion-content>
      <answer-state [of]="report()" />
      @for (group of linesOf(report().value?.horgName); track $index) {
        <flow-group [title]="groupTitle()(group)">
          <ng-container heading>
            <ng-container *ngTemplateOutlet="heading() ?? null; context: { $implicit: group }" />
          </ng-container>
          <figure-grid [rows]="membersOf(group)" (choose)="choose.emit($event)">
            <ng-template let-engineer>
              <ng-container *ngTemplateOutlet="cell(); context: { $implicit: engineer }" />
            </ng-template>
          </figure-grid>
        </flow-group>
      } @empty {
        @if (report().value) {
          <p class="list-end">没有工程师</p>
        }
      }
    </ion-content>
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class EngineerGrid<Row extends EngineerRow, Group extends string | { horgName: string }> {
  readonly report = input.required<Answer<ZudeEngineerSummary<Row, Group>>>();
  readonly groupTitle = input((group: Group) => this.nameOf(group));
  readonly choose = output<Row>();
  readonly cell = contentChild.required<TemplateRef<{ $implicit: Row }>>(TemplateRef);
  readonly heading = contentChild<TemplateRef<{ $implicit: Group }>>('heading');
  readonly linesOf = linesOf;

  nameOf(group: Group) {
    return typeof group === 'string' ? group : group.horgName;
  }

  membersOf(group: Group) {
    const name = this.nameOf(group);
    return linesOf(this.report().value?.list).filter(({ horgName }) => horgName === name);
  }
}

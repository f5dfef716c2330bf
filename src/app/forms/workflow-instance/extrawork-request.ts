import { Component, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { FlowGroup } from '../flow-group';
import { LineEditors } from '../line-editor';
import { SwipeRow } from '../swipe-row';
import { WorkFlowField, WorkflowMeta } from '../../models/workflow';
import { WorkflowInstanceComponent, takeBlankLine } from './meta-form';

type Line = WorkFlowField[];

/** Where a line's fields stand. */
const TYPE = 0;
const DATE = 1;
const BEGIN = 2;
const END = 3;
const HOURS = 4;
const REASON = 6;

/** Asks for overtime, one line for each stretch of it. */
@Component({
  selector: 'extrawork-request',
  imports: [FlowGroup, IonButton, SwipeRow],
  providers: [LineEditors],
  templateUrl: './extrawork-request.html',
})
export class ExtraworkRequestComponent implements WorkflowInstanceComponent {
  private readonly editors = inject(LineEditors);
  meta!: WorkflowMeta;
  private defaultLine: Line = [];

  setMeta(meta: WorkflowMeta) {
    this.meta = meta;
    this.defaultLine = takeBlankLine(meta, {
      OVERTIMETYPE: 0,
      OVERTIMEDATE: new Date().toISOString().slice(0, 10),
      OVERTIMEBEGIN: '18:00',
      OVERTIMEEND: '21:00',
      OVERTIMEALLTIME: '3',
    });
  }

  setFlowOptions() {
    // Overtime needs nothing of the server.
  }

  validMeta() {
    return true;
  }

  get isEditable() {
    return Number(this.meta.isedit) === 1;
  }

  createLine() {
    if (this.editors.busy) return;
    const line = structuredClone(this.defaultLine);
    this.meta.subList![0].forms.push(line);
    this.selectSubForm(line);
  }

  selectSubForm(line: Line) {
    void this.editors.open('SubformExtraworkPage', line, { subBtnShow: this.isEditable });
  }

  deleteLine(sub: number, index: number) {
    this.meta.subList![sub].forms.splice(index, 1);
  }

  show(line: Line) {
    const value = (index: number) => line[index]?.value ?? '';
    return {
      type: line[TYPE]?.options?.[Number(value(TYPE))]?.text ?? '',
      time: `${value(DATE)} ${value(BEGIN)} - ${value(END)}`,
      reason: value(REASON),
      hours: value(HOURS),
    };
  }
}

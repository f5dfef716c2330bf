import { Directive, inject } from '@angular/core';
import { FlowActions } from '../flow-actions';
import { isOn } from '../../models/codes';
import { linesOf } from '../../models/lines';
import { WorkFlowField, WorkflowMeta } from '../../models/workflow';
import { PageName } from '../../navigation/page-registry';
import { MetaForm } from './meta-form';

export type FieldLine = WorkFlowField[];

/** A form whose lines, too, are made of fields that the server describes: those of its first sub-form. */
@Directive()
export abstract class LinesForm extends MetaForm {
  protected readonly flow = inject(FlowActions);

  /** The flow's key in the new-flow menu. */
  protected abstract readonly key: string;
  /** The page that edits a line. */
  protected abstract readonly lineEditor: PageName;
  /** What a new line starts with, by key. */
  protected readonly presets: Record<string, unknown> = {};
  /** Every line has the same fields. */
  private model?: FieldLine;

  /** The line that comes with a new flow is only the model of those that the user adds. */
  override setMeta(meta: WorkflowMeta) {
    super.setMeta(meta);
    this.model = structuredClone(this.lines[0]);
    const sub = meta.subList?.[0];
    if (sub && !meta.instance.w_flow_instance_id) sub.forms = [];
  }

  get lines(): FieldLine[] {
    return linesOf(this.meta.subList?.[0]?.forms);
  }

  get editsLines() {
    return !!this.meta.subList?.length && isOn(this.meta.isedit);
  }

  override get editable() {
    return this.editsLines || super.editable;
  }

  async openLine(index: number) {
    if (index < 0) this.model ??= await this.loadModel();
    if (index < 0 && !this.model) return;
    const [sub] = this.meta.subList!;
    const inputs = { subBtnShow: this.editsLines };
    const blank = this.blankLine();
    const saved = await this.flow.pushLine(this.lineEditor, sub, 'forms', index, blank, inputs);
    // A line that was saved without any value is none.
    if (saved) sub.forms = this.lines.filter((line) => line.some(({ value }) => value !== ''));
  }

  removeLine(index: number) {
    this.lines.splice(index, 1);
  }

  private blankLine(): FieldLine {
    return (this.model ?? []).map((field) => {
      return { ...field, value: this.presets[field.sql ?? ''] ?? '', text: '', hasError: false };
    });
  }

  /** A saved flow that has no line left brings none, but a new one does. */
  private loadModel() {
    return this.flow.once(
      async () => {
        const groups = linesOf(await this.workflowProvider.activeWorkflows());
        const menu = groups.flatMap(({ workflows }) => linesOf(workflows));
        const entry = menu.find(({ definite_KEY }) => definite_KEY === this.key);
        const blank = entry && (await this.workflowProvider.getWorkflowDetail(entry.url));
        const [line] = linesOf(blank?.subList?.[0]?.forms);
        if (!line) throw new Error('暂时无法新增，请稍后再试');
        return line;
      },
      (failure) => this.flow.toast(failure),
    );
  }
}

/** A line's values by the names of their places. */
export function valuesOf<Name extends string>(line: FieldLine, places: readonly Name[]) {
  const values = places.map((name, index) => [name, line[index]?.value]);
  return Object.fromEntries(values) as Record<Name, unknown>;
}

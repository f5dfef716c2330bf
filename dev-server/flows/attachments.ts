import { Refusal } from '../refusal';
import type { Person } from '../types';
import { isHeldBy, isOpen, latest, toId, type FlowInstance } from './flow';

/** The business record that a file belongs to. */
export interface AttachmentKeys {
  definite: number;
  type: string;
  key: string;
}

export interface Attachment extends AttachmentKeys {
  id: number;
  filename: string;
  bytes: Uint8Array<ArrayBuffer>;
  uploader: Person;
}

/** An attachment as the app lists it. */
export const listed = ({ id, filename, uploader }: Attachment) => ({
  n_inspect_attachment_id: id,
  filename,
  updatedbyName: uploader.name,
});

/** Files of flows and business records, kept whole. */
export class Attachments {
  private readonly files = new Map<number, Attachment>();

  add(attachment: Attachment): Attachment {
    this.files.set(attachment.id, attachment);
    return attachment;
  }

  get(id: unknown): Attachment | undefined {
    return this.files.get(toId(id));
  }

  of({ definite, type, key }: AttachmentKeys): Attachment[] {
    return [...this.files.values()].filter(
      (file) => file.definite === definite && file.type === type && file.key === key,
    );
  }

  ofFlow({ definition, pid }: FlowInstance): Attachment[] {
    return [...this.files.values()].filter(
      ({ definite, key }) => definite === definition.id && key === String(pid),
    );
  }

  /** Whoever has had a flow in the inbox may add to it. */
  refuseStranger({ definite, key }: AttachmentKeys, person: Person, flows: Iterable<FlowInstance>) {
    const flow = [...flows].find(
      ({ definition, pid }) => definition.id === definite && String(pid) === key,
    );
    if (flow && !flow.entries.some((entry) => isHeldBy(entry, person)))
      throw new Refusal('您没有处理过该流程，不能上传附件');
  }

  /** Files go with whoever brought them, or with whoever works on their flow. */
  remove(id: unknown, person: Person, instances: Iterable<FlowInstance>): void {
    const file = this.get(id);
    if (!file) throw new Refusal('附件不存在或已被删除');
    const flow = [...instances].find((instance) => this.ofFlow(instance).includes(file));
    const works = flow && isOpen(latest(flow)) && isHeldBy(latest(flow), person);
    if (!works && file.uploader.h_people_id !== person.h_people_id)
      throw new Refusal('只能删除自己上传的附件');
    this.files.delete(file.id);
  }

  removeAllOf(instance: FlowInstance): void {
    for (const { id } of this.ofFlow(instance)) this.files.delete(id);
  }
}

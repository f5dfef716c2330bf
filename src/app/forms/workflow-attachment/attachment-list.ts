import { effect } from '@angular/core';
import { Answer } from '../../lists/answer';
import { InspectAttachment } from '../../models/flow';
import { rowsIn } from '../../models/server-reply';

/** A key that the page may not have yet; 0 and "0" are keys. */
export type RecordKey = number | string | null | undefined;

/**
 * The attachments of a record: asked for as soon as its keys are there, and again when one changes.
 * Belongs into a component's members; `ask` reads the keys.
 */
export class AttachmentList extends Answer<InspectAttachment[]> {
  constructor(known: () => boolean, ask: () => Promise<InspectAttachment[] | null>) {
    super(async () => rowsIn(await ask()).map((row) => this.held(row) ?? named(row)));
    effect(() => {
      this.value = undefined;
      if (known()) void this.ask();
    });
  }

  /** The user has added or deleted one. An answer that is on its way may not know it yet. */
  change(edit: (rows: InspectAttachment[]) => InspectAttachment[]) {
    this.value = edit(this.value ?? []).map(named);
    if (this.loading) void this.ask();
  }

  /** One that is being deleted or fetched stays the same row when the list is read again. */
  private held({ n_inspect_attachment_id: id }: InspectAttachment) {
    return this.value?.find((row) => row.n_inspect_attachment_id === id);
  }
}

/** Direction marks in a name would show another ending than the file has. */
function named(row: InspectAttachment) {
  row.filename = (row.filename ?? '').replace(/\p{Bidi_Control}/gu, '');
  return row;
}

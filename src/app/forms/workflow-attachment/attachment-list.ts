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
export function attachmentsOf(
  known: () => boolean,
  ask: () => Promise<InspectAttachment[] | null>,
) {
  const list: Answer<InspectAttachment[]> = new Answer(async () => {
    const listed = rowsIn(await ask());
    // What the user added meanwhile may be missing in the reply.
    const added = list.value?.filter((row) => !holds(listed, row)) ?? [];
    return [...listed, ...added];
  });
  effect(() => {
    list.value = undefined;
    if (known()) void list.ask();
  });
  return list;
}

function holds(rows: InspectAttachment[], { n_inspect_attachment_id: id }: InspectAttachment) {
  return rows.some((row) => row.n_inspect_attachment_id === id);
}

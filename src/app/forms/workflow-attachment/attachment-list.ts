import { effect, signal } from '@angular/core';
import { InspectAttachment } from '../../models/flow';

/** A key that the page may not have yet; 0 and "0" are keys. */
export type RecordKey = number | string | null | undefined;

/**
 * The attachments of a record: asked for as soon as its keys are there, and again when one changes.
 * Belongs into a component's members; `ask` reads the keys.
 */
export function attachmentsOf(known: () => boolean, ask: () => Promise<InspectAttachment[]>) {
  const rows = signal<InspectAttachment[]>([]);
  effect((onCleanup) => {
    rows.set([]);
    if (!known()) return;
    let current = true;
    onCleanup(() => (current = false));
    ask().then(
      (listed) => {
        if (!current || !Array.isArray(listed)) return;
        // What the user added meanwhile may be missing in the reply.
        rows.update((added) => [...listed, ...added.filter((row) => !holds(listed, row))]);
      },
      (failure) => console.error('attachments', failure),
    );
  });
  return rows;
}

export function isThere(key: RecordKey) {
  return String(key ?? '') !== '';
}

function holds(rows: InspectAttachment[], { n_inspect_attachment_id: id }: InspectAttachment) {
  return rows.some((row) => row.n_inspect_attachment_id === id);
}

/** A server that has no lines sends nothing, an empty text or an empty record in place of the list. */
export function linesOf<Line>(lines: Line[] | null | undefined): Line[] {
  return Array.isArray(lines) ? lines : [];
}

/** The first line of each kind, in their order. */
export function firstOfEach<Line>(lines: Line[], kindOf: (line: Line) => unknown) {
  const kinds = lines.map((line) => String(kindOf(line) ?? ''));
  return lines.filter((_line, index) => kinds.indexOf(kinds[index]) === index);
}

export type LineOf<Lines> = Lines extends (infer Line extends object)[] ? Line : never;

/**
 * Has a copy of a record's line edited: the one at the index, or a fresh one at -1. What `edit` gives takes the line's
 * place in the record's list, nothing leaves it as it was. Gives the line that has entered the list.
 */
export async function changeLine<Holder extends object, Name extends keyof Holder>(
  record: Holder,
  member: Name,
  index: number,
  fresh: LineOf<Holder[Name]>,
  edit: (copy: LineOf<Holder[Name]>) => Promise<LineOf<Holder[Name]> | undefined>,
) {
  const lines = () => linesOf(record[member] as LineOf<Holder[Name]>[]);
  const before = lines()[index];
  const line = await edit(structuredClone(before ?? fresh));
  if (!line) return undefined;
  // Other lines may have gone since, and even this one: saved after that, it is a new one.
  const now = lines();
  const place = now.indexOf(before);
  now.splice(place < 0 ? now.length : place, 1, line);
  Object.assign(record, { [member]: now });
  return line;
}

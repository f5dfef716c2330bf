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
 * Has a copy of a record's line edited: the one at the index, or a fresh one at -1. What `edit` gives enters
 * the record's list, nothing leaves it as it was. True when the list has changed.
 */
export async function changeLine<Holder extends object, Name extends keyof Holder>(
  record: Holder,
  member: Name,
  index: number,
  fresh: LineOf<Holder[Name]>,
  edit: (copy: LineOf<Holder[Name]>) => Promise<LineOf<Holder[Name]> | undefined>,
) {
  const lines = linesOf(record[member] as LineOf<Holder[Name]>[]);
  const line = await edit(structuredClone(lines[index] ?? fresh));
  if (!line) return false;
  lines.splice(index < 0 ? lines.length : index, 1, line);
  Object.assign(record, { [member]: lines });
  return true;
}

/** Servers send the same code now as a number, now as text; nothing and the empty text are the same, too. */
export function same(a: unknown, b: unknown) {
  return String(a ?? '') === String(b ?? '');
}

/** What a code stands for; empty when no option has it. Options may name their members otherwise. */
export function nameOf(
  code: unknown,
  options: object[] | null | undefined,
  value = 'value',
  text = 'text',
) {
  const rows = (options ?? []) as Record<string, unknown>[];
  return String(rows.find((row) => same(row[value], code))?.[text] ?? '');
}

/*
 * Checks on plain arrays which rows Ticks and OneTick mark, and how ticks move to a list that was
 * loaded again.
 */
import { OneTick, Ticks } from './ticks';

interface Part {
  id: number;
  open: boolean;
  check?: boolean;
}

it('ticks what may be ticked, and gives it in the order of the list', () => {
  const parts: Part[] = [
    { id: 1, open: true },
    { id: 2, open: false, check: true },
    { id: 3, open: true },
  ];
  const ticks = new Ticks(
    () => parts,
    'check',
    ({ open }) => open,
  );
  const ids = () => ticks.ticked.map(({ id }) => id);

  ticks.set(parts[2], true);
  // Row 2 is not open, so this changes nothing, and the `check: true` it came with does not count
  // as a tick either.
  ticks.set(parts[1], true);
  expect([ids(), ticks.all]).toEqual([[3], false]);
  ticks.set(parts[0], true);
  expect([ids(), ticks.all]).toEqual([[1, 3], true]);
  ticks.setAll(false);
  expect([ids(), ticks.all]).toEqual([[], false]);
});

it('keeps what is ticked while the list comes anew', () => {
  let parts: Part[] = [1, 2].map((id) => ({ id, open: true }));
  const ticks = new Ticks(() => parts, 'check', undefined, 'id');
  ticks.set(parts[0], true);
  // Besides removing the tick of row 1, this reads the list and so makes Ticks remember it; `set`
  // alone does not, and ticks are taken over only from a remembered list.
  ticks.clear();
  ticks.set(parts[1], true);
  // New objects in another order and without marks: only the id can lead the tick to the new row
  // 2.
  parts = [3, 2, 1].map((id) => ({ id, open: true }));
  expect(parts.map((part) => ticks.has(part))).toEqual([false, true, false]);
});

it('ticks one of them, which a second tap leaves ticked', () => {
  const parts: Part[] = [1, 2].map((id) => ({ id, open: true }));
  const choice = new OneTick(() => parts, 'check');
  for (const part of [parts[0], parts[1], parts[1]]) choice.set(part);
  expect(choice.ticked).toEqual([parts[1]]);
});

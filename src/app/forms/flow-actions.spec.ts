import { TestBed } from '@angular/core/testing';
import { ModalPages } from '../navigation/modal-pages';
import { PageStack } from '../navigation/page-stack';
import { EditedLine, FlowActions } from './flow-actions';

interface Line {
  pay: string;
  shares?: number[];
}

describe('the editor of a line', () => {
  /** An editor that changes whatever it is given, then closes in some way. */
  async function edit(
    index: number,
    lines: Line[] | null,
    closes: 'select' | 'cancel' | 'back key',
  ) {
    const open = async (_page: string, { form }: { form: Line }): Promise<unknown> => {
      form.pay = '9';
      form.shares?.push(100);
      return closes === 'back key'
        ? undefined
        : ({ operation: closes, form, index } as EditedLine<Line>);
    };
    TestBed.configureTestingModule({
      providers: [
        FlowActions,
        { provide: ModalPages, useValue: { open } },
        { provide: PageStack, useValue: {} },
      ],
    });
    const record = { lines };
    const fresh: Line = { pay: '' };
    const flow = TestBed.inject(FlowActions);
    const changed = await flow.editLine('detailPage', record, 'lines', index, fresh);
    expect(fresh).toEqual({ pay: '' });
    return { changed: !!changed, lines: record.lines };
  }

  const one = { pay: '1', shares: [50] };
  const two = { pay: '2' };

  it.each([
    ['starts a list with a new line', -1, null, [{ pay: '9' }]],
    ['takes an empty text for no lines', -1, '' as never, [{ pay: '9' }]],
    ['puts a new line last', -1, [one, two], [one, two, { pay: '9' }]],
    ['puts a changed line in its place', 0, [one, two], [{ pay: '9', shares: [50, 100] }, two]],
  ])('%s', async (_case, index, before, after) => {
    expect(await edit(index, before, 'select')).toEqual({ changed: true, lines: after });
  });

  it('finds the line again whose neighbours have gone while its editor came', async () => {
    const lines = [one, two, { pay: '3' }];
    const changing = edit(1, lines, 'select');
    lines.shift();
    expect(await changing).toEqual({ changed: true, lines: [{ pay: '9' }, { pay: '3' }] });
  });

  it.each(['cancel', 'back key'] as const)('leaves the list alone after "%s"', async (closes) => {
    const before = [structuredClone(one)];
    expect(await edit(0, before, closes)).toEqual({ changed: false, lines: [one] });
  });
});

/*
 * Tests the two line editors without rendering them: which complaint a missing member raises, and
 * how the total follows price and quantity. The messages and the modal are replaced by stubs that
 * write into one list, so a test can read from it whether the line was saved or refused.
 */
import { TestBed } from '@angular/core/testing';
import { Messages } from '../../../navigation/messages';
import { ModalPage } from '../../../navigation/modal-pages';
import { buyDetailPage } from './buyDetail';
import { orderDetailPage } from './orderDetail';

/**
 * Complete for both editors at once: contactInfo is the last demand of the one, description that
 * of the other.
 */
const filled = {
  specifications: 'E14',
  assetName: '办公桌',
  detailedConfig: '1.6米',
  univalence: '0.1',
  qty: '3',
  brand: '启衡',
  accountPeriod: '月结',
  qualityAssurance: '一年',
  contactInfo: '021',
  description: '二楼',
};

function open(page: typeof buyDetailPage | typeof orderDetailPage, change: object) {
  const said: string[] = [];
  const alert = ({ title }: { title: string }) => said.push(title);
  const close = () => said.push('saved');
  TestBed.configureTestingModule({
    providers: [
      { provide: Messages, useValue: { alert } },
      { provide: ModalPage, useValue: { close } },
    ],
  });
  // The editors inject their services while being constructed, which works only inside an
  // injection context.
  const editor = TestBed.runInInjectionContext(() => new page());
  editor.form = { ...filled, ...change };
  return { editor, said };
}

// A price of the number 0 counts as missing, while the text '0' counts as filled in. Where two
// members are empty, the one asked for earlier is reported.
it.each([
  [buyDetailPage, {}, 'saved'],
  [buyDetailPage, { univalence: 0 }, '请填写预估单价!'],
  [buyDetailPage, { univalence: '0' }, 'saved'],
  [buyDetailPage, { accountPeriod: '', contactInfo: '' }, '请填写账期!'],
  [buyDetailPage, { contactInfo: '' }, '请填写联系方式!'],
  [orderDetailPage, { contactInfo: '' }, 'saved'],
  [orderDetailPage, { detailedConfig: '', brand: '' }, '请填写请购详细配置或说明!'],
  [orderDetailPage, { brand: '', description: '' }, '请填写供应商!'],
])('checks a line (%#)', (page, change, outcome) => {
  const { editor, said } = open(page, change);
  editor.saveCurrentForm();
  expect(said).toEqual([outcome]);
});

it('keeps the total of price and quantity exact, and a total of its own until one of them is typed', () => {
  const { editor } = open(buyDetailPage, { total: 5 });
  editor.calcTotal('brand');
  expect(editor.form.total).toBe(5);
  editor.calcTotal('qty');
  // Plain multiplication would give 0.30000000000000004 for 0.1 times 3.
  expect(editor.form.total).toBe(0.3);
  editor.form.qty = '';
  editor.calcTotal('qty');
  expect(editor.form.total).toBe(0);
});

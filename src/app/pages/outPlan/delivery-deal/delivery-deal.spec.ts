import { TestBed } from '@angular/core/testing';
import { expect, it, vi } from 'vitest';
import { Messages } from '../../../navigation/messages';
import { ModalPage, ModalPages } from '../../../navigation/modal-pages';
import { PageActions } from '../../../navigation/page-actions';
import { WorkflowProvider } from '../../../providers/workflow/workflow-provider';
import { DeliveryDealPage } from './delivery-deal';

/** Documents to choose from, one after the other. What the page asks waits for `replies`. */
function open() {
  const documents = [1, 2].map((id) => ({ n_document_id: id, name: `XS${id}`, doc_type: 8 }));
  const replies: ((reply: object | null) => void)[] = [];
  const getCommonUrlInfo = () => new Promise((resolve) => replies.push(resolve));
  const postCommonUrlInfo = vi.fn(async () => ({ result: 1 }));
  const messages = { during: (work: unknown) => work, alert: vi.fn(), toast: vi.fn() };
  TestBed.configureTestingModule({
    providers: [
      DeliveryDealPage,
      PageActions,
      { provide: ModalPage, useValue: {} },
      { provide: ModalPages, useValue: { open: async () => ({ selectInfo: documents.shift() }) } },
      { provide: Messages, useValue: messages },
      { provide: WorkflowProvider, useValue: { getCommonUrlInfo, postCommonUrlInfo } },
    ],
  });
  return { page: TestBed.inject(DeliveryDealPage), replies, postCommonUrlInfo };
}

it('drops what comes late for a document that is no longer chosen', async () => {
  const { page, replies } = open();
  Object.assign(page, { custom: '东海银行', c_bpartner_id: 6001, warehouse: '上海中心库' });

  await page.showDocument();
  // Nothing of the former document stays with the new one.
  expect(page).toMatchObject({ pairno: 'XS1', custom: '', c_bpartner_id: '', warehouse: '' });
  await page.showDocument();
  replies[1]({ peer_bp_id: 6002, name: '江南地铁', m_warehouse_id: 302, name2: '上海备件库' });
  replies[0]({ peer_bp_id: 6003, name: '华远证券', peer_warehouse_id: 303, name3: '坏件库' });
  await new Promise((resolve) => setTimeout(resolve));
  expect(page).toMatchObject({ pairno: 'XS2', custom: '江南地铁', warehouse: '上海备件库' });
  expect(page.peer_warehouse).toBe('');
});

it('saves nothing before the customer of another document has come', async () => {
  const { page, replies, postCommonUrlInfo } = open();
  await page.showDocument();
  Object.assign(page, { info: { nInoutId: 1 }, inout_date: '2022-09-06' });
  const saved = page.saveDelivery();
  replies[0]({ peer_bp_id: 6002, name2: '上海中心库' });
  await saved;
  const query: unknown = expect.objectContaining({ cid: 6002 });
  expect(postCommonUrlInfo).toHaveBeenCalledExactlyOnceWith(expect.anything(), '', query);
});

it('saves what was chosen by hand where nothing comes with the new document', async () => {
  const { page, replies, postCommonUrlInfo } = open();
  await page.showDocument();
  const chosen = { warehouse: '上海中心库', c_bpartner_id: 6002 };
  Object.assign(page, { info: { nInoutId: 1 }, inout_date: '2022-09-06', ...chosen });
  replies[0](null);
  await page.saveDelivery();
  expect(postCommonUrlInfo).toHaveBeenCalledOnce();
});

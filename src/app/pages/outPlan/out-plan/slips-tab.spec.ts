import { TestBed } from '@angular/core/testing';
import { Messages } from '../../../navigation/messages';
import { ModalPages } from '../../../navigation/modal-pages';
import { PageActions } from '../../../navigation/page-actions';
import { PageStack } from '../../../navigation/page-stack';
import { WorkflowProvider } from '../../../providers/workflow/workflow-provider';
import { SlipsTab } from './slips-tab';

const EMPTY = '出库单明细为空无法进行操作';
const REFUSAL = { result: 0, message: '无权查看' };

it.each<[string, unknown, string]>([
  ['complete', { list: [] }, EMPTY],
  ['complete', { list: null }, EMPTY],
  ['complete', null, '没有数据'],
  ['complete', REFUSAL, '无权查看'],
  ['engineer', { name: '叶青', moble1: 13800131033 }, '姓名:叶青\n电话1:13800131033\n电话2:'],
  ['engineer', { name: '叶青', moble1: '', moble2: null }, '姓名:叶青\n电话1:\n电话2:'],
  ['engineer', { result: 1, message: '查询成功', name: '叶青' }, '姓名:叶青\n电话1:\n电话2:'],
  ['engineer', REFUSAL, '无权查看'],
])('%s: tells of %j', async (action, reply, text) => {
  const told: (string | undefined)[] = [];
  const messages = {
    alert: async ({ title }: { title?: string }) => told.push(title),
    toast: (reason: string) => told.push(reason),
  };
  const erp = {
    getCommonUrlInfo: async () => reply,
    alertShow2: (_title: string, message: string) => told.push(message),
  };
  TestBed.configureTestingModule({
    providers: [
      PageActions,
      SlipsTab,
      { provide: Messages, useValue: messages },
      { provide: ModalPages, useValue: {} },
      { provide: PageStack, useValue: {} },
      { provide: WorkflowProvider, useValue: erp },
    ],
  });
  await TestBed.inject(SlipsTab).act(action, { nInoutId: 1, status: 0 } as never);
  expect(told).toEqual([text]);
});

import { TestBed } from '@angular/core/testing';
import { ServerRequest, Transport } from '../../auth/transport';
import { PhonePose } from '../../device/phone';
import { KeyValueStorage } from '../../device/storage';
import { AppState, Environment } from '../../state';
import { Uploads } from './uploads';

const picture = new Blob(['picture'], { type: 'image/jpeg' });
const keys = { t_keyvalue: 'a&b', t_type: 0, w_flow_definite_id: 52 };

function setUp() {
  const sent: ServerRequest[] = [];
  const send = async (request: ServerRequest) => {
    sent.push(request);
    return { body: { result: 0, message: '拒绝' }, header: () => null };
  };
  TestBed.configureTestingModule({ providers: [{ provide: Transport, useValue: { send } }] });
  return { sent, uploads: TestBed.inject(Uploads), storage: TestBed.inject(KeyValueStorage) };
}

beforeEach(() => {
  localStorage.clear();
  const answers = { 'files.read': (address: string) => address === 'file:///p.jpg' && picture };
  (window as { phonePose?: PhonePose }).phonePose = { answers };
});

afterEach(() => {
  AppState.KEY_ENV = 'dive4';
  delete (window as { phonePose?: PhonePose }).phonePose;
});

const tokens: [Environment, string, string][] = [
  ['dive4', 'own', 'own'],
  ['weChatApp', 'own', 'own'],
  ['Divoriv', 'host', 'own'],
  ['Divoriv_ZUDE', 'own', 'host'],
];
it.each(tokens)('in %s the ERP gets the %s token, the ticket server the %s one', async (...row) => {
  const [environment, erp, zude] = row;
  AppState.KEY_ENV = environment;
  const { sent, uploads, storage } = setUp();
  const file = new File(['text'], '合同.txt');
  await storage.set('dive4_token', 'own');
  localStorage.setItem('access_token_dive4', 'Bearer host');
  const refused = { result: 0, message: '拒绝' };
  expect(await uploads.uploadFile(file, keys)).toEqual(refused);
  expect(await uploads.uploadServiceReport(file, '7', 'R-1', '3')).toEqual(refused);
  expect(sent.map(({ headers }) => headers?.['Authorization'])).toEqual([
    `Bearer ${erp}`,
    `Bearer ${zude}`,
  ]);
  expect(sent[0].query).toEqual(keys);
  const report = sent[1].body as FormData;
  expect((report.get('file') as File).name).toBe('合同.txt');
  expect(['tktid', 'updatename', 'update_from'].map((name) => report.get(name))).toEqual([
    '7',
    'R-1',
    '3',
  ]);
});

it('sends nothing before anybody has signed in', async () => {
  const { sent, uploads } = setUp();
  await expect(uploads.updateUserImg('file:///p.jpg')).rejects.toThrow('token 不存在');
  expect(sent).toEqual([]);
});

it('names the file, not the network, when it can’t be read', async () => {
  const { uploads, storage } = setUp();
  await storage.set('dive4_token', 'own');
  const file = new File(['text'], '合同.txt');
  vi.spyOn(file, 'arrayBuffer').mockRejectedValue(new Error('NotReadableError'));
  await expect(uploads.uploadFile(file, keys)).rejects.toThrow('文件无法读取');
});

it('ends the sign-in of who has signed out in another tab, as any request does', async () => {
  const { uploads, storage } = setUp();
  await storage.set('dive4_token', 'own');
  await storage.set('username', 'lina');
  await uploads.updateUserImg('file:///p.jpg');
  localStorage.clear();
  await expect(uploads.updateUserImg('file:///p.jpg')).rejects.toThrow('登录已失效');
});

it('sends the contents of a picture that is given by its address', async () => {
  const { sent, uploads, storage } = setUp();
  await storage.set('dive4_token', 'own');
  await uploads.updateUserImg('file:///p.jpg');
  const file = (sent[0].body as FormData).get('file') as File;
  expect([file.name, file.size]).toEqual(['image.jpg', picture.size]);
});

import { TestBed } from '@angular/core/testing';
import { Messages } from '../../navigation/messages';
import { ModalPage } from '../../navigation/modal-pages';
import { Uploads } from '../../providers/workflow/uploads';
import { FileUploadPage } from './file-upload';

describe('FileUploadPage', () => {
  const inspectAttachment = { n_inspect_attachment_id: 1, filename: 'image.jpg' };
  it.each([
    ['closes with the new attachment', { result: '1', inspectAttachment }, ''],
    ['asks for a record', { result: 1 }, '无返回记录！'],
    ['tells why the server refused', { result: 0, message: '文件过大' }, '文件过大'],
    ['stays silent without a reason', { result: 0 }, ''],
    ['tells a failure', new Error('token 不存在'), 'token 不存在'],
  ])('%s', async (_name, reply, told) => {
    const close = vi.fn();
    const alert = vi.fn();
    const uploadFile = vi.fn(async () => {
      if (reply instanceof Error) throw reply;
      return reply;
    });
    TestBed.configureTestingModule({
      providers: [
        { provide: Messages, useValue: { alert, during: (work: Promise<unknown>) => work } },
        { provide: ModalPage, useValue: { close } },
        { provide: Uploads, useValue: { uploadFile } },
      ],
    });
    const page = TestBed.createComponent(FileUploadPage).componentInstance;
    const keys = { t_keyvalue: 'A&B', t_type: '0', w_flow_definite_id: 52 };
    await Object.assign(page, keys).uploadServiceReport('file:///p/1.jpg');

    expect(uploadFile).toHaveBeenCalledWith('file:///p/1.jpg', keys);
    const closed = 'inspectAttachment' in reply ? [[{ operation: 'ok', inspectAttachment }]] : [];
    expect(close.mock.calls).toEqual(closed);
    const alerts = told ? [[{ title: '错误信息!', subTitle: told }]] : [];
    expect(alert.mock.calls).toEqual(alerts);
  });
});

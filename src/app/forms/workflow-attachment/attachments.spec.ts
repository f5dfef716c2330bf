import { TestBed } from '@angular/core/testing';
import { FileOpener } from '../../device/file-opener';
import { FileTransfer } from '../../device/file-transfer';
import { Files } from '../../device/files';
import { KeyValueStorage } from '../../device/storage';
import { Messages } from '../../navigation/messages';
import { ModalPages } from '../../navigation/modal-pages';
import { MyPeople } from '../../providers/workflow/my-people-info';
import { WorkflowProvider } from '../../providers/workflow/workflow-provider';
import { AppState } from '../../state';
import { WorkflowAttachment2Component } from '../workflow-attachment2/workflow-attachment2';
import { AttachmentOpener } from './attachment-opener';
import { WorkflowAttachmentComponent } from './workflow-attachment';

const file = (id: number, filename = `${id}.txt`) => ({ n_inspect_attachment_id: id, filename });

/**
 * Must run before the first component is created, as the TestBed takes no providers after that.
 * The empty defaults make a test fail when it reaches a service it did not provide for.
 */
function setUp(erp: object, modals = {}, messages = {}) {
  TestBed.configureTestingModule({
    providers: [
      { provide: Messages, useValue: messages },
      { provide: WorkflowProvider, useValue: erp },
      { provide: ModalPages, useValue: modals },
    ],
  });
}

describe('the attachments of a flow', () => {
  it('come once it has an id, and anew with another id, whatever order the replies take', async () => {
    // Resolvers by the id that was asked for. A Map keeps 7 and '8' as number and text, so they
    // must be looked up in the same type.
    const asked = new Map<unknown, (rows: unknown) => void>();
    setUp({
      getCommonUrlInfo: (_path: string, { w_flow_instance_id: id }: Record<string, unknown>) =>
        new Promise((resolve) => asked.set(id, resolve)),
    });
    const fixture = TestBed.createComponent(WorkflowAttachmentComponent);
    const shown = async () => {
      fixture.detectChanges();
      await fixture.whenStable();
      fixture.detectChanges();
      return (fixture.nativeElement as HTMLElement).textContent?.trim();
    };
    // The id is still the empty text here, which counts as no id: nothing is drawn and no request
    // goes out.
    expect(await shown()).toBe('');
    expect(asked.size).toBe(0);

    fixture.componentRef.setInput('w_flow_instance_id', 7);
    // Only the caption stands while the reply is awaited.
    expect(await shown()).toBe('附件信息');
    fixture.componentRef.setInput('w_flow_instance_id', '8');
    await shown();
    // The replies come in reverse: 8, the current id, is answered first and 7 after it. The late
    // rows of 7 must not replace those of 8.
    asked.get('8')!([file(2)]);
    asked.get(7)!([file(1)]);
    expect(await shown()).toContain('2.txt');
    expect(await shown()).not.toContain('1.txt');
  });
});

describe('the attachments of a record', () => {
  // What erp holds is spread last, so a test can put its own getCommonUrlInfo in place of the two
  // default rows. ids gives undefined until a list has arrived.
  function recordList(erp: object, modals = {}) {
    const alert = vi.fn();
    setUp({ getCommonUrlInfo: async () => [file(1), file(2)], ...erp }, modals, { alert });
    const fixture = TestBed.createComponent(WorkflowAttachment2Component);
    const keys = { w_flow_definite_id: 52, t_type: 1, t_keyvalue: 'A&B', addFile: true };
    // All keys are set before the first check, because the list is asked for only when the three
    // parts of the key are there.
    for (const [name, value] of Object.entries(keys)) fixture.componentRef.setInput(name, value);
    fixture.detectChanges();
    const list = fixture.componentInstance;
    const ids = () => list.attachmentList.value?.map((row) => row.n_inspect_attachment_id);
    return { alert, fixture, ids, list };
  }

  // Each case holds its name, the server's reply, the ids left in the list and the texts the user
  // is told. The text '1' counts as success, and a refusal without a message raises no alert.
  const deletions: [string, unknown, number[], string[]][] = [
    ['done', { result: '1' }, [2], []],
    ['refused', { result: 0, message: '无权删除' }, [1, 2], ['无权删除']],
    ['refused without a reason', { result: 0 }, [1, 2], []],
    ['failed', new Error('网络连接失败'), [1, 2], ['网络连接失败']],
  ];
  it.each(deletions)('a deletion that is %s', async (_name, reply, left, told) => {
    const { alert, fixture, ids, list } = recordList({
      deleteCommonUrlInfo: async () => {
        if (reply instanceof Error) throw reply;
        return reply;
      },
    });
    await fixture.whenStable();
    // A new object with the id of the first row, not that row itself: the deletion goes by id.
    await list.deleteLine(file(1));
    expect(ids()).toEqual(left);
    // Compares the whole list of calls, so an empty told also proves that no alert came.
    expect(alert.mock.calls).toEqual(told.map((subTitle) => [{ title: '删除失败', subTitle }]));
  });

  // A rejected request and a refusal with result 0 must end alike, with the reason shown and a
  // button to try again.
  it.each([
    ['did not come', () => Promise.reject(new Error('网络连接失败'))],
    ['was refused', async () => ({ result: 0, message: '网络连接失败' })],
  ])('say why their list %s, and ask for it again', async (_case, first) => {
    // Each request takes the next reply: the first fails, the second brings one row.
    const replies = [first(), Promise.resolve([file(1)])];
    const { fixture, ids } = recordList({ getCommonUrlInfo: () => replies.shift() });
    await fixture.whenStable();
    fixture.detectChanges();
    const shown: HTMLElement = fixture.nativeElement;
    expect(shown.textContent).toContain('网络连接失败');
    shown.querySelector<HTMLElement>('failure-note button')!.click();
    await fixture.whenStable();
    expect(ids()).toEqual([1]);
  });

  it('ask again when one is added or deleted before their list has arrived', async () => {
    // Resolvers in the order of the requests: 0 is the first load, 1 follows the addition and 2
    // the deletion.
    const asked: ((rows: unknown) => void)[] = [];
    const open = vi.fn(async () => ({ operation: 'ok', inspectAttachment: file(3) }));
    const { fixture, ids, list } = recordList(
      {
        getCommonUrlInfo: () => new Promise((resolve) => asked.push(resolve)),
        deleteCommonUrlInfo: async () => ({ result: 1 }),
      },
      { open },
    );
    await fixture.whenStable();
    await list.showAddModal();
    await list.deleteLine(file(1));
    // The upload page gets the three keys and nothing else; addFile among them would fail the
    // comparison.
    expect(open).toHaveBeenCalledWith('FileUploadPage', {
      t_keyvalue: 'A&B',
      t_type: 1,
      w_flow_definite_id: 52,
    });
    // The latest request is answered first, and the first one, which still knows file 1, after it.
    // Request 1 is never answered, yet loading has to end and only file 3 may remain.
    asked[2]([file(3)]);
    asked[0]([file(1)]);
    await vi.waitFor(() => expect(list.attachmentList.loading).toBe(false));
    expect(ids()).toEqual([3]);
  });

  it('know what is being deleted also when their list was read again', async () => {
    const { fixture, list } = recordList({
      getCommonUrlInfo: async () => [file(1), file(2)],
      // Never settles, so the deletion is still under way when the list is read again.
      deleteCommonUrlInfo: () => new Promise(() => undefined),
    });
    await fixture.whenStable();
    const rows = () => list.attachmentList.value!;
    void list.deleteLine(rows()[0]);
    await list.attachmentList.ask();
    // The second reading brought new objects, so the row under deletion can no longer be known by
    // identity.
    expect(rows().map(list.isDeleting)).toEqual([true, false]);
  });
});

describe('AttachmentOpener', () => {
  // KEY_ENV and localStorage outlive a test. The value is read here, before any test sets another,
  // and put back after each one.
  const environment = AppState.KEY_ENV;
  afterEach(() => {
    AppState.KEY_ENV = environment;
    localStorage.clear();
  });

  // Every step succeeds unless a test hands in its own. The storage is not replaced, so tokens are
  // really written and read.
  async function onPhone({
    download = async (..._sent: unknown[]) => {},
    open = async () => {},
    renew = async () => {},
  } = {}) {
    const downloaded = vi.fn(download);
    const opened = vi.fn(open);
    const alert = vi.fn();
    TestBed.configureTestingModule({
      providers: [
        AttachmentOpener,
        { provide: FileTransfer, useValue: { present: true, download: downloaded } },
        { provide: FileOpener, useValue: { open: opened } },
        { provide: Files, useValue: { folder: 'file:///app/', mimeType: async () => 'a/b' } },
        { provide: Messages, useValue: { alert } },
        { provide: ModalPages, useValue: {} },
        { provide: MyPeople, useValue: { getPeopleInfo: renew } },
      ],
    });
    // Two different tokens lie ready, so that a test can tell which was sent. The one in
    // localStorage carries a "Bearer " that must be gone from what is sent.
    await TestBed.inject(KeyValueStorage).set('dive4_token', 'own');
    localStorage.setItem('access_token_dive4', 'Bearer host');
    return { alert, downloaded, opened, opener: TestBed.inject(AttachmentOpener) };
  }

  // Environment, expected token, file name and expected copy. Slashes become underscores, so
  // "../../x/y.pdf" stays a single name inside 52_87, and a bare ".." becomes "_".
  it.each([
    ['dive4', 'own', '合同.pdf', 'file:///app/52_87/合同.pdf'],
    ['Divoriv', 'host', '../../x/y.pdf', 'file:///app/52_87/.._.._x_y.pdf'],
    ['Divoriv_ZUDE', 'own', '..', 'file:///app/52_87/_'],
  ] as const)('in %s sends the token "%s" and keeps "%s" in its folder', async (...row) => {
    const [env, token, filename, copy] = row;
    AppState.KEY_ENV = env;
    const { downloaded, opened, opener } = await onPhone();
    await opener.downloadAttachFile(file(5, filename), '52_87');
    // Tied to the end only, which leaves the server's address open.
    const url = expect.stringMatching(/\/api\/v1\/workflow\/downloadAttachFile\?id=5$/);
    expect(downloaded).toHaveBeenCalledWith(url, copy, { token });
    expect(opened).toHaveBeenCalledWith(copy, 'a/b');
  });

  // Returns a function, so the rejection arises only when the service is called.
  const fail = (failure: object) => () => Promise.reject(Object.assign(new Error('why'), failure));
  // The last number counts the attempts to open: none after a failed download, one where the
  // opening itself fails.
  it.each([
    ['下载失败', '检查网络', { download: fail({ code: 'OS-PLUG-FLTR-0008' }) }, 0],
    ['下载失败', '502', { download: fail({ data: { httpStatus: 502 } }) }, 0],
    ['文件打开失败', 'why', { open: fail({}) }, 1],
  ])('tells "%s" with "%s"', async (title, reason, services, opened) => {
    const phone = await onPhone(services);
    await phone.opener.downloadAttachFile(file(5), '7');
    const subTitle = expect.stringContaining(reason);
    expect(phone.alert).toHaveBeenCalledWith({ title, subTitle });
    expect(phone.opened).toHaveBeenCalledTimes(opened);
  });

  it('hands no package to the installer', async () => {
    const { alert, downloaded, opener } = await onPhone();
    // Neither the capitals nor the ".pdf" in the middle may hide what the name ends in.
    await opener.downloadAttachFile(file(5, '合同.pdf .APK'), '7');
    expect(alert).toHaveBeenCalledTimes(1);
    expect(downloaded).not.toHaveBeenCalled();
  });

  it('fetches again with a new token when the old one has expired', async () => {
    const { alert, opened, opener } = await onPhone({
      download: async (_url, _copy, options) => {
        if ((options as { token: string }).token === 'own') throw new Error('401');
      },
      // Writes under the same key that onPhone filled with "own", so the second download reads
      // "new" and passes.
      renew: () => TestBed.inject(KeyValueStorage).set('dive4_token', 'new'),
    });
    await opener.downloadAttachFile(file(5), '7');
    expect(opened).toHaveBeenCalledTimes(1);
    expect(alert).not.toHaveBeenCalled();
  });

  it('opens only the last one that was tapped', async () => {
    const coming: (() => void)[] = [];
    const download = () => new Promise<void>((resolve) => coming.push(resolve));
    const { opened, opener } = await onPhone({ download });
    const taps = [file(1), file(2)].map((each) => opener.downloadAttachFile(each, '7'));
    // Both downloads must be under way before either ends; then file 1 arrives first and still
    // must not open, as file 2 was tapped later.
    await vi.waitFor(() => expect(coming).toHaveLength(2));
    for (const come of coming) come();
    // The tap that was overtaken has to settle too, or this would wait forever.
    await Promise.all(taps);
    expect(opened.mock.calls).toEqual([['file:///app/7/2.txt', 'a/b']]);
  });
});

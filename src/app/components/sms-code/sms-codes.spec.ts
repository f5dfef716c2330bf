import { TestBed } from '@angular/core/testing';
import { Messages } from '../../navigation/messages';
import { md5 } from '../../providers/session/digests';
import { SessionProvider } from '../../providers/session/session-provider';
import { SmsCodes } from './sms-codes';

describe('SmsCodes', () => {
  beforeEach(() => vi.useFakeTimers());
  afterEach(() => vi.useRealTimers());

  it('lets a minute pass after a failed request too, and while the phone sleeps, but not more', async () => {
    const toast = vi.fn();
    const sendSMS = vi.fn(() => Promise.reject('短信发送失败'));
    TestBed.configureTestingModule({
      providers: [
        SmsCodes,
        { provide: SessionProvider, useValue: { sendSMS } },
        { provide: Messages, useValue: { toast } },
      ],
    });
    const codes = TestBed.inject(SmsCodes);

    // Two quick taps.
    await Promise.all([codes.sendSMS('lina'), codes.sendSMS('lina')]);
    expect(sendSMS).toHaveBeenCalledOnce();
    expect(toast).toHaveBeenCalledWith('短信发送失败', 2000);
    expect(codes.smsBtnInfo.text).toBe('(59s)后重发');
    vi.advanceTimersByTime(1000);
    expect(codes.smsBtnInfo.text).toBe('(58s)后重发');

    vi.setSystemTime(Date.now() + 50_000);
    vi.advanceTimersByTime(6000);
    expect(codes.smsBtnInfo.text).toBe('(2s)后重发');
    vi.advanceTimersByTime(2000);
    expect(codes.smsBtnInfo.text).toBe('发送到手机');
    expect(codes.waiting).toBe(false);

    await codes.sendSMS('lina');
    vi.setSystemTime(Date.now() - 3_600_000);
    vi.advanceTimersByTime(1000);
    expect(codes.smsBtnInfo.text).toBe('发送到手机');
  });

  it('waits for an answer that comes after the SMS', async () => {
    const sent = { name: 'lina', key: md5('123456') };
    const sendSMS = () => new Promise((answer) => setTimeout(answer, 3000, sent));
    const toast = vi.fn();
    TestBed.configureTestingModule({
      providers: [
        SmsCodes,
        { provide: SessionProvider, useValue: { sendSMS } },
        { provide: Messages, useValue: { toast, during: (work: unknown) => work } },
      ],
    });
    const codes = TestBed.inject(SmsCodes);
    void codes.sendSMS('lina');
    const accepted = codes.accepts('123456', 'lina');
    await vi.advanceTimersByTimeAsync(3000);
    expect(await accepted).toBe(true);
    expect(toast).not.toHaveBeenCalled();
  });
});

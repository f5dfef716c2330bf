import { TestBed } from '@angular/core/testing';
import { AlertController } from '@ionic/angular/alert-controller';
import { ToastController } from '@ionic/angular/toast-controller';
import { Messages } from './messages';

describe('an alert that still comes in', () => {
  const open = (present: () => Promise<unknown>) => {
    const alert = Object.assign(document.createElement('div'), { present });
    const controller = { create: async () => alert };
    TestBed.configureTestingModule({
      providers: [{ provide: AlertController, useValue: controller }],
    });
    document.body.append(alert);
    return alert;
  };

  it('is given already: its buttons can be tapped', async () => {
    const alert = open(() => new Promise(() => undefined));
    expect(await TestBed.inject(Messages).alert({ title: '动态密码' })).toBe(alert);
  });

  it('leaves the keyboard to a field that is tapped meanwhile', async () => {
    const alert = open(async () => {
      field.focus();
      alert.dispatchEvent(new Event('ionAlertDidPresent'));
      frame.focus();
    });
    alert.innerHTML = '<div tabindex="0"><input /></div>';
    const frame = alert.querySelector('div')!;
    const field = alert.querySelector('input')!;
    await TestBed.inject(Messages).alert({ title: '审批' });
    await vi.waitFor(() => expect(document.activeElement).toBe(field));
  });
});

it('leaves a toast that is said again on the screen for its whole time', async () => {
  vi.useFakeTimers();
  const dismiss = vi.fn();
  const toast = {
    present: async () => undefined,
    onWillDismiss: () => new Promise(() => undefined),
    dismiss,
  };
  const create = vi.fn(async () => toast);
  TestBed.configureTestingModule({
    providers: [{ provide: ToastController, useValue: { create } }],
  });
  const messages = TestBed.inject(Messages);
  await messages.toast('请填写备注');
  vi.advanceTimersByTime(1400);
  await messages.toast('请填写备注');
  vi.advanceTimersByTime(1400);
  expect(dismiss).not.toHaveBeenCalled();
  vi.advanceTimersByTime(100);
  expect(dismiss).toHaveBeenCalledOnce();
  expect(create).toHaveBeenCalledOnce();
  vi.useRealTimers();
});

import { TestBed } from '@angular/core/testing';
import { AlertController } from '@ionic/angular/alert-controller';
import { ToastController } from '@ionic/angular/toast-controller';
import { Messages } from './messages';

it('gives an alert while it still comes in: its buttons can be tapped already', async () => {
  const alert = { present: () => new Promise(() => undefined) };
  const controller = { create: async () => alert };
  TestBed.configureTestingModule({
    providers: [{ provide: AlertController, useValue: controller }],
  });
  expect(await TestBed.inject(Messages).alert({ title: '动态密码' })).toBe(alert);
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

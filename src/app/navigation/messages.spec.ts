import { TestBed } from '@angular/core/testing';
import { AlertController } from '@ionic/angular/alert-controller';
import { Messages } from './messages';

it('gives an alert while it still comes in: its buttons can be tapped already', async () => {
  const alert = { present: () => new Promise(() => undefined) };
  const controller = { create: async () => alert };
  TestBed.configureTestingModule({
    providers: [{ provide: AlertController, useValue: controller }],
  });
  expect(await TestBed.inject(Messages).alert({ title: '动态密码' })).toBe(alert);
});

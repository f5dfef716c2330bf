import { TestBed } from '@angular/core/testing';
import { LastTap } from './last-tap';

it.each([
  ['its second tap', { pointerType: 'touch', detail: 1, clientX: 104 }, false],
  ['a tap elsewhere', { pointerType: 'touch', detail: 1, clientX: 150 }, true],
  ['a mouse’s double click', { pointerType: 'mouse', detail: 2, clientX: 100 }, false],
  ['a mouse’s next click', { pointerType: 'mouse', detail: 1, clientX: 100 }, true],
  ['a key', { detail: 0, clientX: 100 }, true],
])('what has just come under the finger hears %s or not', (_tap, second, hears) => {
  const lastTap = TestBed.inject(LastTap);
  const button = document.body.appendChild(document.createElement('button'));
  const tap = (init: MouseEventInit) =>
    button.dispatchEvent(
      Object.assign(new MouseEvent('click', { bubbles: true, cancelable: true, ...init }), {
        pointerType: (init as PointerEventInit).pointerType,
      }),
    );
  tap({ detail: 1, clientX: 100 });
  lastTap.guard();
  const heard = vi.fn();
  button.addEventListener('click', heard);
  tap(second);
  expect(heard).toHaveBeenCalledTimes(hears ? 1 : 0);
});

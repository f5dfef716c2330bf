import { TestBed } from '@angular/core/testing';
import { SecondTaps } from './second-taps';

beforeEach(() => vi.useFakeTimers({ toFake: ['performance'] }));
afterEach(() => vi.useRealTimers());

const newButton = () => document.body.appendChild(document.createElement('button'));

function tap(button: Element, { pointerType = 'touch', detail = 1, clientX = 100, late = 0 } = {}) {
  const heard = vi.fn();
  button.addEventListener('click', heard, { once: true });
  const click = new MouseEvent('click', { bubbles: true, cancelable: true, detail, clientX });
  const timeStamp = performance.now() - late;
  Object.defineProperties(click, {
    pointerType: { value: pointerType },
    timeStamp: { value: timeStamp },
  });
  button.dispatchEvent(click);
  return heard.mock.calls.length === 1;
}

it.each([
  ['its second tap', { clientX: 104 }, false],
  ['a tap elsewhere', { clientX: 150 }, true],
  ['a mouse’s double click', { pointerType: 'mouse', detail: 2 }, false],
  ['a mouse’s next click', { pointerType: 'mouse' }, true],
  ['a key', { detail: 0 }, true],
])('what has just come under the finger hears %s or not', (_tap, second, hears) => {
  const secondTaps = TestBed.inject(SecondTaps);
  const button = newButton();
  tap(button);
  secondTaps.screenChanges();
  vi.advanceTimersByTime(200);
  expect(tap(button, second)).toBe(hears);
});

it.each([
  ['a button', '<button></button>', 100, false],
  ['a button, later', '<button></button>', 400, true],
  ['the next way back', '<leave-arrow><button></button></leave-arrow>', 60, true],
])('%s that a slow dialog has uncovered hears a tap or not', (_name, html, time, hears) => {
  const secondTaps = TestBed.inject(SecondTaps);
  tap(newButton());
  secondTaps.screenChanges();
  vi.advanceTimersByTime(550);
  secondTaps.screenRests();
  vi.advanceTimersByTime(time);
  const place = document.body.appendChild(document.createElement('div'));
  place.innerHTML = html;
  expect(tap(place.querySelector('button')!)).toBe(hears);
});

it.each([
  ['at once, as a label does', 0, {}, {}, true],
  ['by a hurried finger', 200, {}, {}, false],
  ['by a hurried finger on a slow phone', 900, {}, { late: 600 }, false],
  ['soon after a slow phone has heard of the first', 150, { late: 500 }, {}, false],
  ['later', 700, {}, {}, true],
  ['later, by another clock', 700, {}, { late: 1e6 }, true],
])(
  'another control at the same place hears a tap that comes %s or not',
  (_when, time, first, second, hears) => {
    TestBed.inject(SecondTaps);
    tap(newButton(), first);
    vi.advanceTimersByTime(time);
    expect(tap(newButton(), second)).toBe(hears);
  },
);

it.each([
  ['the next way back', '<leave-arrow><button></button></leave-arrow>', 400, true],
  ['the next way back, too early', '<leave-arrow><button></button></leave-arrow>', 200, false],
  ['the next row of a form', '<flow-row><button></button></flow-row>', 400, true],
  ['an option of a dialog', '<div><button class="alert-tappable"></button></div>', 400, true],
  ['a row that would change', '<flow-row><ion-toggle></ion-toggle></flow-row>', 400, false],
])('%s hears a quick tap or not', (_name, html, time, hears) => {
  const secondTaps = TestBed.inject(SecondTaps);
  tap(newButton());
  secondTaps.screenChanges();
  vi.advanceTimersByTime(time);
  const place = document.body.appendChild(document.createElement('div'));
  place.innerHTML = html;
  expect(tap(place.firstElementChild!.firstElementChild!)).toBe(hears);
});

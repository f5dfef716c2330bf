import { Component, Type } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { PAGES } from './page-registry';
import { PageStack } from './page-stack';

it('opens what was tapped last', async () => {
  const codes: ((page: Type<unknown>) => void)[] = [];
  const load = () => new Promise<Type<unknown>>((resolve) => codes.push(resolve));
  TestBed.configureTestingModule({
    providers: [PageStack, { provide: PAGES, useValue: { HomePage: load } }],
  });
  const entered: unknown[] = [];
  const push = async (_page: unknown, { inputs }: { inputs: unknown }) => entered.push(inputs);
  const stack = TestBed.inject(PageStack);
  stack.show({ addEventListener: () => undefined, push } as never, false);

  const taps = [{ id: 1 }, { id: 2 }].map((inputs) => stack.push('HomePage', inputs as object));
  await vi.waitFor(() => expect(codes).toHaveLength(2));
  codes.reverse().forEach((come) => come(class {}));
  expect(await Promise.all(taps)).toEqual([false, true]);
  expect(entered).toEqual([{ id: 2 }]);
});

it.each<[string, string, boolean, ('push' | 'follow')?]>([
  ['a field or a button', '<section class="ion-page"><button></button></section>', false],
  ['the text beside them', '<section class="ion-page"><p></p></section>', true],
  [
    'the end of a message',
    '<ion-app class="ion-page"><ion-alert><button></button></ion-alert></ion-app>',
    true,
  ],
  ['a field, where it follows from a success', '<input />', true, 'follow'],
])('after a tap on %s, what was opened before it comes or not', async (...[, html, comes, how]) => {
  let come!: (page: Type<unknown>) => void;
  const code = new Promise<Type<unknown>>((resolve) => (come = resolve));
  TestBed.configureTestingModule({
    providers: [PageStack, { provide: PAGES, useValue: { HomePage: () => code } }],
  });
  const stack = TestBed.inject(PageStack);
  stack.show({ addEventListener: () => undefined, push: vi.fn() } as never, false);

  const opened = stack[how ?? 'push']('HomePage');
  document.body.innerHTML = html;
  document.querySelector<HTMLElement>('button, input, p')!.click();
  come(class {});
  expect(await opened).toBe(comes);
});

it('brings no page that is still on its way when the sign-in ends', async () => {
  let come!: (page: Type<unknown>) => void;
  const code = new Promise<Type<unknown>>((resolve) => (come = resolve));
  TestBed.configureTestingModule({
    providers: [PageStack, { provide: PAGES, useValue: { HomePage: () => code } }],
  });
  const nav = { addEventListener: () => undefined, push: vi.fn() };
  const stack = TestBed.inject(PageStack);
  stack.show(nav as never, false);

  const opened = stack.push('HomePage');
  stack.ngOnDestroy();
  come(class {});
  expect(await opened).toBe(false);
  expect(await stack.push('HomePage')).toBe(false);
  expect(nav.push).not.toHaveBeenCalled();
});

it('goes back to the inbox over a half-filled form, not to the one below it', async () => {
  @Component({ template: '' })
  class Page {}
  @Component({ template: '' })
  class Form {
    changes = { none: false };
  }
  const pages = {
    WorkflowListPage: async () => Page,
    WorkflowMenuPage: async () => Page,
    WorkflowCommonPage: async () => Form,
  };
  TestBed.configureTestingModule({
    providers: [PageStack, { provide: PAGES, useValue: pages }],
  });
  const nav = {
    addEventListener: () => undefined,
    delegate: {} as { attachViewToDom: (...view: unknown[]) => Promise<unknown> },
    push: (page: unknown, inputs: unknown) =>
      nav.delegate.attachViewToDom(document.body, page, inputs),
    popTo: vi.fn(),
  };
  const stack = TestBed.inject(PageStack);
  stack.show(nav as never, false);

  await stack.push('WorkflowListPage');
  await stack.push('WorkflowCommonPage', {} as never);
  await stack.push('WorkflowListPage');
  await stack.push('WorkflowMenuPage');
  await stack.popTo('WorkflowListPage');
  expect(nav.popTo).toHaveBeenCalledWith(2);
});

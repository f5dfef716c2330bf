import { Type } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { PAGES } from './page-registry';
import { PageStack } from './page-stack';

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

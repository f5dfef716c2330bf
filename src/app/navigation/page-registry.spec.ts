import { givenOf } from './page-registry';

it('keeps the default of a page where the opener has nothing to give', () => {
  const page = Object.assign(
    { status: 'new', title: '' },
    givenOf({ status: undefined, title: null }),
  );
  expect(page).toEqual({ status: 'new', title: null });
});

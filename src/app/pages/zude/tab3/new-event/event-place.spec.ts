import { EventPlace } from './event-place';

/** Each request waits until the test answers it. */
function place() {
  const open: { path: string; answer: (reply: object) => void; fail: () => void }[] = [];
  const told: string[] = [];
  const made = new EventPlace(
    (path) =>
      new Promise((answer, reject) => open.push({ path, answer, fail: () => reject('offline') })),
    (text) => told.push(text),
  );
  const settle = () => new Promise((done) => setTimeout(done));
  const next = async (reply?: object) => {
    await settle();
    const request = open.shift()!;
    if (reply) request.answer({ result: 1, ...reply });
    else request.fail();
    await settle();
    return request.path.split('/').at(-1);
  };
  return { made, told, next, open };
}

const CITIES = { city: [{ id: 1, value: '南京市' }] };

it('drops answers to a choice that has changed', async () => {
  const { made, next, open } = place();
  made.choose('105', '1');
  await next(CITIES);
  await next({ zone: '南京市' });
  expect(open).toHaveLength(1);
  made.choose('107', made.city);
  await next({ section: 13 });
  expect(made).toMatchObject({ city: '', service_addr: '', area: '' });

  await next({ city: [{ id: '2', value: '广州市' }] });
  made.choose('107', '2');
  await next({ zone: '广州市' });
  await next({ section: 14 });
  expect(made).toMatchObject({ city: '2', service_addr: '广州市', area: 14 });
  expect(open).toHaveLength(0);
});

it('waits for what is on its way and asks again for what has failed', async () => {
  const { made, told, next, open } = place();
  made.choose('105', 1);
  await next(CITIES);
  await next();
  expect(open).toHaveLength(0);

  const first = made.missing();
  expect(await next({ zone: '南京市' })).toBe('findzoneandarea');
  await next({ result: 0 });
  expect(await first).toBe('findarea失败');
  expect(told).toEqual([]);

  const second = made.missing();
  await next({ section: 13 });
  expect(await second).toBe('');
});

it('asks nobody for the zone of Shanghai', async () => {
  const { made, next } = place();
  made.choose('101', 350008726);
  await next({ city: [{ id: '350008726', value: '上海市' }] });
  expect(await next({ section: 11 })).toBe('findareaByCity');
  expect(made.service_addr).toBe('上海市');
});

import { TestBed } from '@angular/core/testing';
import { NativeService2 } from './native-service2';
import { PhonePose } from './phone';

async function setUp(answers: Record<string, unknown> = {}) {
  const pose: PhonePose = { answers: { 'files.folder': 'file:///app/', ...answers } };
  (window as { phonePose?: PhonePose }).phonePose = pose;
  const service = TestBed.inject(NativeService2);
  await new Promise((resolve) => setTimeout(resolve));
  const calls = () => pose.calls!.slice(1).map(({ name, args }) => [name, ...args.slice(0, 2)]);
  return { service, calls };
}

afterEach(() => delete (window as { phonePose?: PhonePose }).phonePose);

const names: [string, string, string][] = [
  ['userAvatar', '头像 1.jpg', 'file:///app/userAvatar/头像 1.jpg'],
  ['52_87', '../../a?b.pdf', 'file:///app/52_87/.._.._a_b.pdf'],
  ['..', '..', 'file:///app/_/_'],
  ['52_87', '发票+行程单.pdf', 'file:///app/52_87/发票_行程单.pdf'],
  ['52_87', `${'长'.repeat(90)}.pdf`, `file:///app/52_87/${'长'.repeat(76)}.pdf`],
];
it.each(names)('keeps the file of %s, %s in the app’s folder', async (folder, name, address) => {
  const { service } = await setUp();
  expect(service.getFileLocalUrl(folder, name)).toBe(address);
});

it('downloads web addresses only', async () => {
  const { service, calls } = await setUp({ 'transfer.download': undefined });
  await expect(service.downloadFiles('assets/a.png', 'f', 'a')).rejects.toThrow('not a true url');
  expect(await service.downloadFiles('https://erp.example/a b[1]', 'f', 'a')).toBe(
    'file:///app/f/a',
  );
  expect(calls()).toEqual([
    ['transfer.download', 'https://erp.example/a%20b%5B1%5D', 'file:///app/f/a'],
  ]);
});

it('copies over an earlier file, but never a file over itself', async () => {
  const { service, calls } = await setUp({
    'files.exists': true,
    'files.remove': undefined,
    'files.copy': undefined,
  });
  await service.copyFile('file:///app/f/a?17', 'a', 'f');
  expect(calls()).toEqual([]);
  await service.copyFile('file:///library/p.jpg?17', 'a', 'f');
  expect(calls()).toEqual([
    ['files.exists', 'file:///app/f/a'],
    ['files.remove', 'file:///app/f/a'],
    ['files.copy', 'file:///library/p.jpg', 'file:///app/f/a'],
  ]);
});

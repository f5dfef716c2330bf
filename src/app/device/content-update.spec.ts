import { isSigned } from './content-update';

it('takes only what the app’s key has signed', async () => {
  const algorithm = { name: 'ECDSA', namedCurve: 'P-256', hash: 'SHA-256' };
  const base64 = (buffer: ArrayBuffer) => btoa(String.fromCharCode(...new Uint8Array(buffer)));
  const pair = await crypto.subtle.generateKey(algorithm, true, ['sign', 'verify']);
  const publicKey = base64(await crypto.subtle.exportKey('spki', pair.publicKey));
  const text = new TextEncoder().encode('2022.09.06-09.46.50 1 c0ffee');
  const signature = base64(await crypto.subtle.sign(algorithm, pair.privateKey, text));
  const manifest = { bundle: 'content.zip', checksum: 'c0ffee', signature };

  expect(await isSigned('2022.09.06-09.46.50', '1', manifest, publicKey)).toBe(true);
  expect(await isSigned('2022.09.07-09.46.50', '1', manifest, publicKey)).toBe(false);
  expect(await isSigned('2022.09.06-09.46.50', '0', manifest, publicKey)).toBe(false);
  const other = { ...manifest, checksum: 'decaf' };
  expect(await isSigned('2022.09.06-09.46.50', '1', other, publicKey)).toBe(false);
  const unsigned = { ...manifest, signature: undefined };
  expect(await isSigned('2022.09.06-09.46.50', '1', unsigned, publicKey)).toBe(false);
  expect(await isSigned('2022.09.06-09.46.50', '1', manifest, '')).toBe(false);
});

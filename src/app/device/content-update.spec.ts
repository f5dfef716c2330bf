import { isSigned } from './content-update';

it('takes only content that the app’s key has signed', async () => {
  const algorithm = { name: 'ECDSA', namedCurve: 'P-256', hash: 'SHA-256' };
  const base64 = (buffer: ArrayBuffer) => btoa(String.fromCharCode(...new Uint8Array(buffer)));
  const pair = await crypto.subtle.generateKey(algorithm, true, ['sign', 'verify']);
  const publicKey = base64(await crypto.subtle.exportKey('spki', pair.publicKey));
  const manifest = '{"main.js":"digest"}';
  const signature = base64(
    await crypto.subtle.sign(algorithm, pair.privateKey, new TextEncoder().encode(manifest)),
  );
  expect(await isSigned({ manifest, signature }, publicKey)).toBe(true);
  expect(await isSigned({ manifest: manifest + ' ', signature }, publicKey)).toBe(false);
  expect(await isSigned({ manifest, signature: '' }, publicKey)).toBe(false);
  expect(await isSigned({ manifest, signature }, '')).toBe(false);
});

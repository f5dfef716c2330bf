// What installed apps fetch new screen content from: the folder that a company publishes as "mobile" on its ERP server.
import { createHash, createPrivateKey, createPublicKey, sign } from 'node:crypto';
import { mkdirSync, readdirSync, readFileSync, rmSync, statSync, writeFileSync } from 'node:fs';
import { join, sep } from 'node:path';
import { zipSync } from 'fflate';
import { giveUp } from './project.mjs';
import { PHONE_APP, SETTINGS } from './settings.mjs';

/**
 * Writes the release into the built screen content and packs both for publishing.
 * @param {string} content The folder of the built app.
 * @param {string} folder What is published.
 * @param {string} serverSet
 * @param {import('node:crypto').KeyObject} [key]
 */
export function publishScreenContent(content, folder, serverSet, key) {
  const { name, identifiers, minNativeInterface } = PHONE_APP;
  const [day, time] = new Date().toISOString().split('T');
  const descriptor = {
    name,
    ios_identifier: identifiers.ios,
    android_identifier: identifiers.android,
    update: 'resume',
    min_native_interface: `${minNativeInterface}`,
    content_url: `${SETTINGS.servers[serverSet].erp}/mobile/`,
    release: `${day.replaceAll('-', '.')}-${time.slice(0, 8).replaceAll(':', '.')}`,
  };
  writeFileSync(join(content, 'release.json'), JSON.stringify(descriptor, null, 2));

  const bundle = zip(content);
  const checksum = createHash('sha256').update(bundle).digest('hex');
  const signature = key && signatureOf(descriptor, checksum, key);
  rmSync(folder, { recursive: true, force: true });
  mkdirSync(folder, { recursive: true });
  writeFileSync(join(folder, `${descriptor.release}.zip`), bundle);
  const manifest = { bundle: `${descriptor.release}.zip`, checksum, signature };
  writeFileSync(join(folder, 'manifest.json'), JSON.stringify(manifest, null, 2));
  writeFileSync(join(folder, 'release.json'), JSON.stringify(descriptor, null, 2));
}

/**
 * What an installed app checks with `SETTINGS.contentPublicKey`.
 * @param {{ release: string; min_native_interface: string }} descriptor
 * @param {string} checksum
 * @param {import('node:crypto').KeyObject} key
 */
export function signatureOf({ release, min_native_interface }, checksum, key) {
  const signed = Buffer.from([release, min_native_interface, checksum].join(' '));
  return sign('sha256', signed, { key, dsaEncoding: 'ieee-p1363' }).toString('base64');
}

/** @param {string} folder */
function zip(folder) {
  /** @type {Record<string, Uint8Array>} */
  const files = {};
  for (const name of readdirSync(folder, { recursive: true }).map(String).sort()) {
    const file = join(folder, name);
    if (statSync(file).isFile()) files[name.split(sep).join('/')] = readFileSync(file);
  }
  return zipSync(files);
}

/** The company's private key, from the PEM file that CONTENT_KEY names. */
export function signingKey(file = process.env['CONTENT_KEY']) {
  if (!file) return undefined;
  const key = createPrivateKey(readFileSync(file));
  const spki = createPublicKey(key).export({ type: 'spki', format: 'der' }).toString('base64');
  if (spki !== SETTINGS.contentPublicKey) {
    giveUp(`Installed apps would refuse this key. Set contentPublicKey to '${spki}' first.`);
  }
  return key;
}

/*
 * Answers two version look-ups with fixed data: the table of releases, and a result with a
 * message. Nothing is stored and the request is not read, so the order and number of calls make no
 * difference.
 */
import { Hono } from 'hono';
import { PHONE_APP } from '../src/app/settings';

/** The releases of the installed app that the ERP announces. */
const APP_RELEASES = [
  { name: 'ios_version', description: PHONE_APP.version, value: '' },
  { name: 'android_version', description: PHONE_APP.version, value: '' },
  { name: 'ios_url', description: 'https://erp.zivarovu.example/app/ios', value: '' },
  { name: 'android_url', description: 'https://erp.zivarovu.example/app/erp-app.apk', value: '' },
  { name: 'must_update', description: '', value: '0' },
];

export function erpVersions(): Hono {
  return new Hono()
    .get('/user/version', (c) => c.json(APP_RELEASES))
    .get('/user/publish/version', (c) => c.json({ result: 1, message: '2022.09.06' }));
}

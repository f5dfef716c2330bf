/*
 * Takes in profile pictures and serves them from memory. Both apps share the avatars map of the
 * World: the upload stores type and bytes there under a new random name and notes that name on the
 * person, and the image route looks it up. The upload needs the account in the request context,
 * the image route doesn't.
 */
import { randomUUID } from 'node:crypto';
import { Hono } from 'hono';
import { bodyLimit } from 'hono/body-limit';
import { refuse } from './replies';
import type { ServerApp, ServerEnv } from './types';
import type { World } from './world';

const LARGEST = 10 * 1024 * 1024;

/** Pictures by their first bytes: phones send every file under the same name and type. */
const PICTURES = [
  { type: 'image/jpeg', ending: 'jpg', begins: /^\xff\xd8\xff/ },
  { type: 'image/png', ending: 'png', begins: /^\x89PNG/ },
  { type: 'image/gif', ending: 'gif', begins: /^GIF8/ },
  { type: 'image/webp', ending: 'webp', begins: /^RIFF[^]{4}WEBP/ },
];

export interface Avatar {
  type: string;
  data: ArrayBuffer;
}

/** Image views load avatars without a token. */
export function avatarImages({ avatars }: World): Hono {
  return new Hono().get('/user/img/:filename', (c) => {
    const avatar = avatars.get(c.req.param('filename'));
    return avatar ? c.body(avatar.data, 200, { 'Content-Type': avatar.type }) : c.notFound();
  });
}

export function avatarUpload({ avatars }: World): ServerApp {
  const app = new Hono<ServerEnv>();
  // Counts the whole request body, multipart wrapping included, and runs before the handler parses
  // it.
  const limit = bodyLimit({ maxSize: LARGEST, onError: (c) => refuse(c, '图片不能超过10MB') });

  app.post('/system/uploadHeadSculpture', limit, async (c) => {
    const { file } = await c.req.parseBody();
    // A missing field is undefined and a plain text field is a string; both are refused here.
    if (!(file instanceof File)) return refuse(c, '请选择图片');
    const data = await file.arrayBuffer();
    // Latin-1 turns each byte into one character, so the patterns can test raw bytes. Twelve are
    // enough for the longest: RIFF, four bytes of any value, WEBP.
    const beginning = Buffer.from(data.slice(0, 12)).toString('latin1');
    const picture = PICTURES.find(({ begins }) => begins.test(beginning));
    if (!picture) return refuse(c, '头像只能是JPG、PNG、GIF或WebP图片');

    // Earlier pictures stay: open pages still show them by their old names.
    const filename = `${randomUUID()}.${picture.ending}`;
    avatars.set(filename, { type: picture.type, data });
    c.get('account').person.filename = filename;
    return c.json({ result: 1, filename });
  });

  return app;
}

import { createHash } from 'node:crypto';
import type { Context } from 'hono';
import { isRecord } from './records';
import type { Fields } from './types';

/** Refusals are ordinary replies: the pages show their text. */
export function refuse(c: Context, message: string, more: Fields = {}): Response {
  return c.json({ result: 0, message, ...more });
}

/** The members of a JSON body; none when the body is no JSON object. */
export async function bodyOf(c: Context): Promise<Record<string, unknown>> {
  try {
    const body: unknown = await c.req.json();
    return isRecord(body) ? body : {};
  } catch {
    return {};
  }
}

/** A sent value as text: ids arrive as numbers from some pages and as texts from others. */
export function text(value: unknown): string {
  return typeof value === 'string' || typeof value === 'number' ? String(value) : '';
}

export function md5(value: string): string {
  return createHash('md5').update(value).digest('hex');
}

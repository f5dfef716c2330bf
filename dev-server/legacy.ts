/*
 * Gives a single page that checks a user name and an MD5 digest of the password from the query,
 * then shows who signed in or why not. Nothing is kept between requests.
 */
import { Hono } from 'hono';
import { html } from 'hono/html';
import { md5 } from './replies';
import type { World } from './world';

/** The legacy ERP web: only its entrance, which says who came in. */
export function legacyWeb({ accountNamed }: World): Hono {
  const page = (text: string) =>
    html`<!doctype html>
      <html lang="zh">
        <head>
          <meta charset="utf-8" />
          <meta name="viewport" content="width=device-width" />
          <title>ERP</title>
        </head>
        <body>
          <h1>ERP</h1>
          <p>${text}</p>
        </body>
      </html>`;

  return new Hono().get('/loginFromDive4.action', (c) => {
    const account = accountNamed(c.req.query('username') ?? '');
    // An unknown name, an account without a password or ERP access and a wrong digest all get the
    // same text. The password is tested first because `md5` needs one.
    if (!account?.password || !account.erp || md5(account.password) !== c.req.query('pwd')) {
      return c.html(page('用户名或密码不正确'), 403);
    }
    if (account.blocked) return c.html(page('账号已停用，请联系管理员'), 403);
    const { name, division_name, positionname } = account.person;
    return c.html(page(`已登录：${name}（${division_name} ${positionname}）`));
  });
}

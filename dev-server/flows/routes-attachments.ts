/*
 * Lists, stores, removes and hands out the files attached to flows. Listing and upload find an
 * attachment's place by the same three query values, which `keysOf` gathers, while deletion and
 * download go by the attachment's own id. The handlers of `attachmentRoutes` read the signed-in
 * account from the context, so it has to be set before they run. `downloadRoute` stands apart
 * because it also answers requests without one.
 */
import { Hono } from 'hono';
import { bearerOf, signedIn } from '../access';
import { entryOf } from '../records';
import { refuse } from '../replies';
import { ERP_CLIENT } from '../sign-on';
import type { ServerApp, ServerEnv } from '../types';
import type { World } from '../world';
import { listed, type AttachmentKeys } from './attachments';
import type { FlowEngine } from './engine';
import { toId } from './flow';

/** Types that a browser may show in place; all others are saved, so that none runs as a page. */
const SHOWN: Record<string, string> = {
  txt: 'text/plain; charset=utf-8',
  pdf: 'application/pdf',
  png: 'image/png',
  jpg: 'image/jpeg',
  jpeg: 'image/jpeg',
  gif: 'image/gif',
  webp: 'image/webp',
};

/**
 * Missing values become empty text here instead of failing, so each caller decides what an empty
 * key means: the upload refuses it, the listing just passes it on.
 */
const keysOf = (query: Record<string, string>): AttachmentKeys => ({
  definite: toId(query['w_flow_definite_id']),
  type: query['t_type'] ?? '',
  key: query['t_keyvalue'] ?? '',
});

export function attachmentRoutes(engine: FlowEngine): ServerApp {
  const { attachments } = engine;
  const app = new Hono<ServerEnv>();

  app.get('/query/inspectAttach', (c) => {
    // An id that matches no flow gives an empty list, not an error.
    const flow = engine.instances.get(toId(c.req.query('w_flow_instance_id')));
    return c.json(flow ? attachments.ofFlow(flow).map(listed) : []);
  });

  app.get('/query/inspectAttach2', (c) =>
    c.json(attachments.of(keysOf(c.req.query())).map(listed)),
  );

  app.post('/form/uploadFlowFile', async (c) => {
    const { file } = await c.req.parseBody();
    const keys = keysOf(c.req.query());
    if (!(file instanceof File)) return refuse(c, '请选择要上传的文件');
    if (!keys.key) return refuse(c, '请先保存，再上传附件');
    // Its result is ignored, so it can stop the upload only by throwing. It has to stay before
    // `attach`, so that nothing is stored for a person who is refused.
    attachments.refuseStranger(keys, c.get('account').person, engine.instances.values());
    const bytes = new Uint8Array(await file.arrayBuffer());
    const attachment = engine.attach(keys, file.name, bytes, c.get('account').person);
    return c.json({ result: 1, message: '上传成功', inspectAttachment: listed(attachment) });
  });

  app.delete('/form/deleteAttachment', (c) => {
    const id = c.req.query('n_inspect_attachment_id');
    attachments.remove(id, c.get('account').person, engine.instances.values());
    return c.json({ result: 1, message: '删除成功' });
  });

  return app;
}

/** Hosts save a file by its plain address, so downloads answer without a token, but not to one that has expired. */
export function downloadRoute(world: World): ServerApp {
  const signed = signedIn(world, ERP_CLIENT);
  const checked: typeof signed = async (c, next) => (bearerOf(c) ? signed(c, next) : next());
  return new Hono<ServerEnv>().get('/downloadAttachFile', checked, (c) => {
    const file = world.flows.attachments.get(c.req.query('id'));
    if (!file) return c.text('附件不存在或已被删除', 404);
    // "Plan.PDF" gives "pdf" and is shown in place. "notes.docx" finds no entry, so it goes out as
    // a plain byte stream to be saved. A name without a dot is looked up as a whole.
    const type = entryOf(SHOWN, file.filename.split('.').pop()?.toLowerCase());
    return c.body(file.bytes, 200, {
      'Content-Type': type ?? 'application/octet-stream',
      'Content-Disposition': `${type ? 'inline' : 'attachment'}; filename*=UTF-8''${encodeURIComponent(file.filename)}`,
      'X-Content-Type-Options': 'nosniff',
    });
  });
}

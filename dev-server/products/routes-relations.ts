/*
 * Answers what a product is related to, and takes the adding, editing, removing and reviewing of
 * relations. The lists look up the product and hand it to the row functions. Routes that write
 * pass `editors` first and leave most rules to `relations`, whose refusals end the request. The
 * type of a relation is looked up in `RELATION_KINDS`, which supplies both what is already held
 * and how to add to it.
 */
import { Hono } from 'hono';
import { holdersOf } from '../access';
import { textOf } from '../options';
import { page } from '../paging';
import { Refusal } from '../refusal';
import type { ServerApp, ServerContext, ServerEnv } from '../types';
import type { World } from '../world';
import { LINE_KINDS } from './codes';
import type { Review } from './records';
import { aliasRow, bomInfo, fatherRows, likenessRows, productRow } from './rows';
import { search } from './search';
import { RELATION_KINDS } from './tabs';

function kindOf(type = '') {
  // Only an own entry counts, so an inherited name such as "toString" is refused like any unknown
  // type.
  if (!Object.hasOwn(RELATION_KINDS, type)) throw new Refusal('产品关系类型不正确');
  return RELATION_KINDS[type];
}

/** What products have to do with each other, and who decides on it. */
export function relationRoutes({ products }: World): ServerApp {
  const { relations } = products;
  const app = new Hono<ServerEnv>();
  const editors = holdersOf('产品关系管理');
  const asked = (c: ServerContext) => products.get(c.req.query('id'));

  app.get('/bomInfoList', (c) => c.json(bomInfo(asked(c), relations)));
  app.get('/fatherBomProductList', (c) => c.json(fatherRows(asked(c), relations)));
  app.get('/equivalenceInfoList', (c) => c.json(likenessRows(asked(c), 'g', relations)));
  app.get('/substituteProductList', (c) => c.json(likenessRows(asked(c), 's', relations)));
  app.get('/originalList', (c) => c.json(relations.aliasesOf(asked(c)).map(aliasRow)));

  /** Without a father, as purchasing asks, any product may be chosen. */
  app.get('/popProductList', (c) => {
    const query = c.req.query();
    const father = products.find(query['parentid']);
    // The product itself and what it already holds in this kind of relation aren't offered. The
    // type is looked up only if there is a father, so a request without one needs no type.
    const left = father ? [father, ...kindOf(query['type']).held(products, father)] : [];
    // This has to be filtered before paging, so that the total and the page sizes count only what
    // is offered.
    const found = search(products.approved, query, products).filter((one) => !left.includes(one));
    const { rows, totalCount } = page(found, query);
    return c.json({ rows: rows.map(productRow), totalCount });
  });

  app.get('/listModifyKids', (c) => {
    // The group's id is enough, since the group knows its father.
    const group = relations.groupNamed(c.req.query('id'));
    const lines = relations.componentsOf(group.father).filter((line) => line.group === group);
    return c.json(lines.map(({ part }) => productRow(part)));
  });

  app.post('/popProductAdd', editors, (c) => {
    const { id, pid, type, group, m_bomalternative_id } = c.req.query();
    // The group's id counts only together with group=GROUP; otherwise it is ignored, as with the
    // "-1" sent for a component outside groups.
    const within = group === 'GROUP' ? relations.groupNamed(m_bomalternative_id) : undefined;
    // `pid` is the product being shown and `id` the one chosen for it. Which becomes the component
    // depends on the type: with "2" the chosen one receives the shown one.
    kindOf(type).add(products, products.get(pid), products.get(id), within);
    return c.json({ result: 1 });
  });

  app.post('/addBomGroup', editors, (c) => {
    const { m_product_id, groupid } = c.req.query();
    // Only digits pass, and "3" names the group "Group3". A missing number is tested as the empty
    // text and fails.
    if (!/^\d+$/.test(groupid ?? '')) throw new Refusal('组号不正确');
    relations.addGroup(products.get(m_product_id), `Group${groupid}`);
    return c.json({ result: 1 });
  });

  app.post('/modifyBomGroupName', editors, (c) => {
    const { m_bomalternative_id, name = '' } = c.req.query();
    relations.nameGroup(relations.groupNamed(m_bomalternative_id), name);
    return c.json({ result: 1 });
  });

  app.post('/modifyBom', editors, (c) => {
    const { m_bomproduct_id, bomproducttype = '', ...numbers } = c.req.query();
    const line = relations.find(relations.lines, m_bomproduct_id);
    // An approved line has to be rejected first before it can be edited, while a fixed one stays
    // closed whatever its review.
    if (line.review === 'Y') throw new Refusal('产品关系审核已通过,不可以修改!');
    if (line.fixed) throw new Refusal('该组件由厂商规定,不可以修改!');
    // The endings give bomqty, bomqtymin, bomqtymax and bomqtyinc. A missing number becomes NaN
    // and is refused below, but an empty text becomes 0 and passes.
    const [qty, min, max, step] = ['', 'min', 'max', 'inc'].map((end) =>
      Number(numbers[`bomqty${end}`]),
    );
    if (!textOf(LINE_KINDS, bomproducttype)) throw new Refusal('请选择类型');
    if (![qty, min, max, step].every((number) => Number.isFinite(number) && number >= 0))
      throw new Refusal('数量必须为不小于0的数字');
    // Assigned in one go after all the checks, so a refused request leaves the line as it was.
    Object.assign(line, { kind: bomproducttype, qty, min, max, step });
    return c.json({ result: 1 });
  });

  /** The product along with a line must be its father. */
  app.post('/deleteBom', editors, (c) => {
    const { pid, sid, group } = c.req.query();
    // `sid` is a group's id here and a line's id below. `removeGroup` compares the father itself,
    // whereas for a line that has to happen before `remove`, which knows nothing of fathers.
    if (group === 'GROUP') relations.removeGroup(sid, products.get(pid));
    else if (relations.find(relations.lines, sid).father !== products.get(pid))
      throw new Refusal('该产品关系不存在或已被删除');
    else relations.remove(relations.lines, sid);
    return c.json({ result: 1 });
  });
  app.post('/deleteEquivalence', editors, (c) => {
    // Equivalences and substitutes lie in the same array, so the id alone finds the entry,
    // whatever the parameter is called.
    relations.remove(relations.likenesses, c.req.query('m_equivalence_id'));
    return c.json({ result: 1 });
  });
  app.post('/deleteSubstitute', editors, (c) => {
    relations.remove(relations.likenesses, c.req.query('substitute_id'));
    return c.json({ result: 1 });
  });
  app.post('/deleteOriginal', editors, (c) => {
    relations.remove(relations.aliases, c.req.query('m_product_alias_id'));
    return c.json({ result: 1 });
  });

  /** Whoever says no says why. */
  const decide = (c: ServerContext, relation: { review: Review }) => {
    const { verifyId, description = '' } = c.req.query();
    // A missing `verifyId` counts as a no as well, and an opinion of nothing but blanks isn't
    // enough.
    if (verifyId !== 'Y' && !description.trim()) throw new Refusal('请输入审核意见！');
    // "Y" locks the relation against removal, and a line against editing too. A later "N" opens it
    // again.
    relation.review = verifyId === 'Y' ? 'Y' : 'N';
    return c.json({ result: 1 });
  };
  app.post('/verifyBom', editors, (c) =>
    decide(c, relations.find(relations.lines, c.req.query('id'))),
  );
  app.post('/verifyEquivalence', editors, (c) =>
    decide(c, relations.find(relations.likenesses, c.req.query('m_equivalence_id'))),
  );
  app.post('/verifySubstitute', editors, (c) =>
    decide(c, relations.find(relations.likenesses, c.req.query('substitute_id'))),
  );
  app.post('/verifyOriginal', editors, (c) => {
    const alias = relations.find(relations.aliases, c.req.query('m_product_alias_id'));
    // Aliases are decided by `status`, with "V" for yes, and need no opinion, which is why this
    // doesn't go through `decide`.
    alias.review = c.req.query('status') === 'V' ? 'Y' : 'N';
    return c.json({ result: 1 });
  });

  return app;
}

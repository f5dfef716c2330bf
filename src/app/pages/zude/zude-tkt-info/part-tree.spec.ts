import { TicketPart, partTree } from './part-tree';

const main: Partial<TicketPart> = {
  lgstcs_part_status: '100339',
  treeLevel: '1',
  username: 'lina',
};
const tracked = { TRACKING_NO: 'SF1' };

const offers: [string, Partial<TicketPart>, string[]][] = [
  ['that the user has taken', { ...main, engineer: 'lina' }, ['备件详情', '返件申请']],
  ['that another one has taken', { ...main, engineer: 'wang' }, ['备件详情', '备件交接']],
  [
    'in hand, when nobody knows whose',
    { ...main, username: '', engineer: 'wang' },
    ['备件详情', '备件交接', '返件申请'],
  ],
  ['that can be fetched', { ...main, lgstcs_part_status: 100085 }, ['备件详情', '领件']],
  ['inside another part', { ...main, treeLevel: '2' }, ['备件详情']],
  ['on its way', tracked, ['备件详情', '物流详情']],
  ['without a waybill', { TRACKING_NO: null as never }, ['备件详情']],
  ['of a ticket that is only read', { ...main, ...tracked, canDo: 'false' }, []],
];

it.each(offers)('a part %s', (_name, members, offered) => {
  const part = { zude_lgstcs_part_id: 1, TRACKING_NO: '', buy_tracking_no: '', ...members };
  const buttons = partTree.buttons!.filter(([, , condition]) => condition!(part));
  expect(buttons.map(([text]) => text)).toEqual(offered);
});

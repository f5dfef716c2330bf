/*
 * Takes a request for a mailbox through its approvals and lets the IT operator open, check and
 * close that mailbox. `application` answers with all that the form shows of the flow. `openEmail`
 * and `checkEmail` both start with `itTask`, which refuses unless the flow waits at one of the two
 * IT nodes and the call means this very request; only then is a mailbox touched or the flow moved
 * on. `refusing` wraps both, so that a refusal reaches the form as an ordinary answer.
 */
import { Refusal } from '../../../refusal';
import { APPROVE, type Fields, type FlowCall, type RecordFlow } from '../../definition';
import { isOpen, toId, type FlowView } from '../../flow';
import { header } from '../../header';
import { PAGE_APPLICANT, approval } from '../nodes';

const OPENING = 'IT开通邮箱账号';
const CLOSING = '关闭临时账号';

/** The flow's header as a list; the form reads it by position. */
const positional = ({ instance }: FlowView, head: Fields) =>
  Object.assign(Array<unknown>(46).fill(''), {
    1: instance.id || '',
    6: head['proposername'],
    19: head['division_name'],
    21: head['department_name'],
    32: instance.pid || '',
    45: head['company_name'],
  });

/**
 * Where there is no `pid` or entry yet, the answer has empty texts. Each entry becomes a row of
 * fixed positions; its eighth holds 0 while the entry is open and 2 once it is not.
 */
function application(call: FlowCall) {
  const view = viewOf(call);
  const { instance, entry } = view;
  const head = header(view);
  return {
    email: { ...instance.content.form, wFormEmailId: instance.pid || '' },
    workFlowBaseInfo: { ...head, taskid: entry?.id ?? '' },
    instanceInfo: positional(view, head),
    wFlowNoteoperStr: instance.entries.map((one) => [
      one.node,
      one.receiver.name,
      one.accepted,
      one.operation,
      one.reviewed,
      '',
      one.opinion,
      isOpen(one) ? 0 : 2,
      one.agent?.name ?? '',
    ]),
    department_id: head['department_id'],
  };
}

/**
 * Where query and body have a member of the same name, the query's wins.
 */
const viewOf = ({ world, account, query, body }: FlowCall) =>
  world.flows.view(account.person, { ...body, ...query }, () => emailAccount);

/** What the IT operator may do with a mailbox: only while the flow waits for exactly that. */
function itTask(call: FlowCall) {
  const { instance, node, actions } = viewOf(call);
  // All three must hold: the flow has an id, this account has something to do in it, and it stands
  // at an IT node. A repeated click after the flow has moved on ends here.
  if (!instance.id || !actions.length || ![OPENING, CLOSING].includes(node.name)) {
    throw new Refusal('该任务已经处理过，请刷新列表后再试');
  }
  // Keeps a call that names one request from acting on the flow of another.
  if (toId(call.body['emailId']) !== instance.pid) throw new Refusal('邮箱申请与流程不符');
  const address = String(instance.content.form['account']);
  return { node, address, isOpen: call.world.company.mailboxes.isOpen(address) };
}

/** Does the node's work on the mail server and moves the flow on. 0 stands for success here. */
function openEmail(call: FlowCall) {
  const { world, account, body } = call;
  // This `isOpen` is a boolean about the mailbox and hides the imported function of that name. An
  // open mailbox stops both nodes: at `OPENING` the address is in use already, and at `CLOSING`
  // `checkEmail` has to close it first.
  const { node, address, isOpen } = itTask(call);
  // The form shows the text of such a result alone.
  if (isOpen) return { result: '10', message: `邮箱${address}正在使用，请先验证邮箱` };
  // The flow moves first, so a submission that throws leaves no mailbox behind. `node` was read
  // before that and still names the step just done.
  world.flows.submit(account.person, { instance: body, oper: APPROVE });
  if (node.name === OPENING) world.company.mailboxes.open(address);
  return { result: 0, message: '提交成功' };
}

function checkEmail(call: FlowCall) {
  const { node, address, isOpen } = itTask(call);
  if (address !== call.body['account']) throw new Refusal('账号与邮箱申请不符');
  // At `OPENING` this only looks and changes nothing: 0 when the mailbox exists, 'err' when it
  // does not. At `CLOSING` it closes the mailbox if need be and answers 1 either way, so a second
  // call gives the same result.
  if (node.name === OPENING) return { result: isOpen ? 0 : 'err' };
  if (isOpen) call.world.company.mailboxes.close(address);
  return { result: 1 };
}

/** Where 0 stands for success, a refusal needs another answer. */
const refusing = (answer: (call: FlowCall) => Fields, refusal: Fields) => (call: FlowCall) => {
  try {
    return answer(call);
  } catch (error) {
    // The result given with `refusal` goes out with the message: 1 for `openEmail`, none for
    // `checkEmail`, whose own 1 means that the mailbox is closed. Other errors are passed on.
    if (error instanceof Refusal) return { ...refusal, message: error.message };
    throw error;
  }
};

/** Filled in at a desk; on the phone it is only approved and carried out. */
export const emailAccount: RecordFlow = {
  id: 15,
  key: 'emailApply',
  name: 'Email申请流程',
  menu: '行政流程',
  path: 'emailApply',
  keyField: 'wFormEmailId',
  columns: [],
  nodes: [
    PAGE_APPLICANT,
    approval('上级经理审批', 'manager'),
    approval('事业部平台总监', '总经办'),
    approval('IT总监审核', '信息部'),
    approval(OPENING, '信息部'),
    approval(CLOSING, '信息部', { when: ({ isIn }) => isIn === 'N' }),
  ],
  // The 'Y' leaves `CLOSING` out of the route until the applicant says otherwise.
  blank: ({ name, mobilephone }) => ({ isIn: 'Y', name, mobilephone }),
  subject: ({ name, account }) => [name, account],
  answers: {
    createOrUpdate: application,
    openEmail20181103: refusing(openEmail, { result: 1 }),
    invalidEmailAndAD20181103: refusing(checkEmail, {}),
  },
  // The first request has 'N' and so ends with the closing of its account; the second is done once
  // the mailbox is open.
  examples: (day) => [
    {
      form: {
        isIn: 'N',
        outCompany: '上海云帆信息技术有限公司',
        name: '刘明',
        gender: 'M',
        identificationNo: '310104198806121234',
        mobilephone: '13912345678',
        applyReason: '驻场实施备件系统接口，项目期间需要收发内部通知。',
        account: 'liuming.wb@zivarovu.example',
        effect: `${day(1)} 09:00:00`,
        invalid: `${day(90)} 18:00:00`,
      },
    },
    {
      form: {
        isIn: 'Y',
        employeeno: 'ZY1015',
        name: '郭欣',
        gender: 'F',
        identificationNo: '310101199205154321',
        mobilephone: '13800131015',
        applyReason: '新入职采购专员，需要与供应商往来邮件。',
        account: 'guoxin@zivarovu.example',
        effect: `${day(1)} 09:00:00`,
        invalid: '',
      },
    },
  ],
};

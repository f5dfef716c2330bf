/*
 * Pays for external trainings, each payment pointing at its training through wformExternaTrainId.
 * Approved trainings are looked up among the flow instances, where the payments already made for
 * one are found too. A form is checked against the applicant's approved trainings, and claiming a
 * second payment for the same training is refused. The examples may start and approve a training
 * of their own, so building them can change the world.
 */
import { amount, yuan } from '../../../money';
import { Refusal } from '../../../refusal';
import type { Person } from '../../../types';
import type { World } from '../../../world';
import { APPROVE, END, type RecordFlow } from '../../definition';
import { isClaimed, toId, type FlowInstance } from '../../flow';
import { flowTitle } from '../../inbox';
import { startFlow } from '../../start';
import { PAGE_APPLICANT, approval, filledLater } from '../nodes';
import { numberComplaint } from '../payments/record-number';
import { externalTraining } from './external-training';

/**
 * A training counts when it ended with END; one still running, or ended in another way, is left
 * out.
 */
const approvedTrainings = ({ flows }: World, { h_people_id }: Person): FlowInstance[] =>
  [...flows.instances.values()].filter(
    ({ definition, applicant, ended }) =>
      definition === externalTraining && applicant.h_people_id === h_people_id && ended === END,
  );

/**
 * Looks at payments by anyone, not just by one applicant. Both ids go through toId, so that a text
 * from a form and a number compare as equal.
 */
const paymentsOf = ({ flows }: World, training: unknown): FlowInstance[] =>
  [...flows.instances.values()].filter(
    (flow) =>
      flow.definition === trainingPayment &&
      isClaimed(flow) &&
      toId(flow.content.form['wformExternaTrainId']) === toId(training),
  );

/** A training is paid once. What was typed is kept all the same, under the flow that the refusal names. */
function claim(flow: FlowInstance, world: World): void {
  const { flows } = world;
  const [paid] = paymentsOf(world, flow.content.form['wformExternaTrainId']);
  if (!paid) return;
  // Has to happen before the throw, which ends the method. The key comes from what keep returns,
  // and that id then leads to this very object.
  flows.instances.set(flows.keep(flow).id, flow);
  throw new Refusal('该培训已申请付款，本次申请已保存在待处理中', { w_flow_instance_id: flow.id });
}

/** One that can still be paid; whoever has none goes to a course first. */
function trainingToPay(world: World, applicant: Person): FlowInstance {
  // Takes the first approved training without a claimed payment, so repeated examples don't run
  // into the refusal in claim.
  const open = approvedTrainings(world, applicant).find(
    ({ pid }) => !paymentsOf(world, pid).length,
  );
  if (open) return open;
  const training = startFlow(world, { definition: externalTraining, applicant });
  // Approves node after node until the flow has ended, since approvedTrainings finds nothing that
  // is still under way.
  while (!training.ended) world.flows.move(training, APPROVE, '同意');
  return training;
}

const NUMBER = 'RECORD_NUM';
/**
 * Column names, which are not always the form's members: blank has bankname and recordNum where
 * this list has BANKNAME and RECORD_NUM. The applicant may edit the whole list except NUMBER,
 * which is left to the finance node.
 */
const COLUMNS = [
  'wformExternaTrainId',
  'projectName',
  'servicePeriod',
  'pay',
  'payType',
  'selectPayAim',
  'BANKNAME',
  'BANKNO',
  'remark',
  NUMBER,
  'invoice_title',
];

/** Pays for a training that was approved. */
export const trainingPayment: RecordFlow = {
  id: 23,
  key: 'externaltrainpay',
  name: '外部培训付款',
  menu: '人事流程',
  path: 'trainpay',
  keyField: 'wformExternaTrainPayId',
  columns: COLUMNS,
  governs: { wformExternaTrainId: ['title'], selectPayAim: ['payaim'] },
  nodes: filledLater({ [NUMBER]: 'recordNum' }, [
    {
      ...PAGE_APPLICANT,
      editable: COLUMNS.filter((column) => column !== NUMBER),
    },
    approval('部门经理审批', 'manager'),
    approval('人力资源部审核', '人力资源部'),
    approval('财务部审核', '财务部', {
      actions: ['save', 'submit', 'back', 'zf'],
      editable: [NUMBER],
    }),
  ]),
  blank: () => ({
    title: '',
    wformExternaTrainId: '',
    projectName: '',
    servicePeriod: '',
    pay: '',
    invoice_title: '',
    payType: '',
    payaim: '',
    bankname: '',
    bankno: '',
    remark: '',
    recordNum: null,
  }),
  subject: ({ projectName, pay }) => [projectName, yuan(pay)],
  // The first two checks don't look at the node. The training is sought among those of the flow's
  // applicant, not of whoever is handling it, so an approver isn't told that it is unknown. An
  // amount of 0 is refused as well.
  complaint: (form, view, world) => {
    const { applicant } = view.instance;
    const known = approvedTrainings(world, applicant).some(
      ({ pid }) => pid === toId(form['wformExternaTrainId']),
    );
    if (!known) return '请填写外部培训申请关联!';
    if (!amount(form['pay']).gt(0)) return '培训金额应为大于0的数字';
    return numberComplaint(form, view, NUMBER);
  },
  claim,
  answers: {
    // Offers the trainings of the person signed in; the id sent along is the one that complaint
    // compares.
    getExternalTrainInfo: ({ world, account }) =>
      approvedTrainings(world, account.person).map((training) => ({
        TITLE: flowTitle(world, training),
        WFORM_EXTERNA_TRAIN_ID: training.pid,
      })),
  },
  settled: (_form, _day, { flows }) => ({ recordNum: flows.recordNumber(23) }),
  examples: (_day, world, applicant) => {
    const training = trainingToPay(world, applicant);
    // The organization that gave the training becomes payaim, the party to be paid.
    const { projectName, organization, pay } = training.content.form;
    return [
      {
        form: {
          title: flowTitle(world, training),
          wformExternaTrainId: training.pid,
          ...{ projectName, pay, servicePeriod: '两年', invoice_title: '0', payType: '1' },
          ...{ payaim: organization, bankname: '东海银行上海分行', bankno: '6222020011112222' },
          remark: '培训机构要求开课前付清',
        },
      },
    ];
  },
};

/*
 * Builds the form of a project from a sales opportunity, along with the option lists that go with
 * it. Nearly all money in the record is a fixed share of the opportunity's value, split over three
 * services whose prices are then summed for the net amount and the margin. For some customers a
 * comparison with an earlier project is added. The instalments and sales shares start out empty
 * and are supplied separately by salesPart.
 */
import Big from 'big.js';
import type { Opportunity } from '../../../company/opportunities';
import { isSubsidiary } from '../../../company/units';
import { cents, grouped, sum } from '../../../money';
import { choices } from '../../../options';
import { AREAS, areaOfCity } from '../../../service/areas';
import { dayText, daysAfter, now } from '../../../time';
import type { World } from '../../../world';
import type { Fields } from '../../definition';

export const SALE_AREAS = choices(['华东区', '华北区', '华南区', '渠道'], 1);
/**
 * The record's service_area is an id from the same areas, so it has an entry here.
 */
export const SERVICE_AREAS = AREAS.map(({ id: value, name: text }) => ({ value, text }));

/** What a project spends money on. */
export const COST_DESCRIPTIONS = choices(
  ['设备采购', '软件许可', '外包服务', '安装调试', '差旅费用', '其他'],
  1,
);

/**
 * What sets one service apart from the others; the remaining members of its line are worked out or
 * the same for all three.
 */
interface Service {
  category: string;
  name: string;
  division: string;
  business: string;
  unit: string;
  /** Of the project's value, in thousandths. */
  part: number;
}

/**
 * The parts add up to 1000 (620 + 230 + 150), so the services together make the contract's value.
 * Changing one means adjusting another. The order matters too: a project change extends the first
 * service.
 */
const SERVICES: Service[] = [
  {
    category: '31',
    name: '系统集成与设备供货',
    division: '3',
    business: 'IS系统集成',
    unit: 'IS事业部',
    part: 620,
  },
  {
    category: '21',
    name: '设备维保服务',
    division: '2',
    business: 'MA设备维保',
    unit: 'MA事业部',
    part: 230,
  },
  {
    category: '41',
    name: '专业技术服务',
    division: '4',
    business: 'PS专业服务',
    unit: 'PS部门',
    part: 150,
  },
];

export const BUSINESS_UNITS = choices(
  SERVICES.map(({ unit }) => unit),
  1,
);

/** What sales offers, and what it expects to spend on it. */
function serviceLine(
  { category, name, division, business, unit, part }: Service,
  { num, value, customer }: Opportunity,
  [start_date, end_date]: string[],
  world: World,
): Fields {
  // For a value of 1,000,000 the part of 230 gives 230,000. The shares below are taken from this
  // figure before rounding, so the rebate price becomes 216,200 and the list price 287,500.
  const money = value.times(part).div(1000);
  const of = (share: number) => cents(money.times(share));
  return {
    w_form_locationcode_id: world.nextId(),
    service_category: category,
    service_category_name: name,
    business_division_id: division,
    business_division_name: business,
    bu_name: unit,
    project_num: '',
    invoice_type: division === '3' ? '增值税专用发票13%' : '增值税专用发票6%',
    list_money: of(1.25),
    project_money: of(1),
    rebate_price: of(0.94),
    cost_price: of(0.72),
    dept_budget: of(0.7),
    sale_cost: '0.80',
    sales_manager_cost: '',
    final_cost: '',
    discount_reason: '老客户续签，参照上一期的价格水平',
    quotation_num: `BJ${num.slice(2)}-${division}`,
    service_require: '工作日8:30至18:00响应，关键设备全年无休',
    start_date,
    end_date,
    period: 24,
    final_customer_address: customer.address,
    parts_ref: '上海备件库常备，四小时到场',
    personnel_ref: '项目经理一名，驻场工程师两名',
    check_require: '每季度现场巡检一次，并提交巡检报告',
    train_require: '验收前培训客户管理员两天',
    deliverable: '实施方案、验收报告、巡检报告',
    ispartinfield: 1,
    promise_instruction: '核心交换机现场备机一台',
    database_service: '数据库健康检查，每半年一次',
    si_service: '与现有监控平台对接',
    other_ps_service: '无',
  };
}

/** The project that a sales person applies for: all that is known from the opportunity. */
export function projectRecord(opportunity: Opportunity, world: World): Fields {
  const { num, name, customer, sales, value } = opportunity;
  // Signing is 14 days from now, and the service runs from day 30 to day 760, that is 730 days.
  // The rest of the list becomes the pair of dates that serviceLine expects.
  const [sign_time, ...period] = [14, 30, 760].map((days) => dayText(daysAfter(now(), days)));
  const services = SERVICES.map((service) => serviceLine(service, opportunity, period, world));
  const part = (thousandths: number) => cents(value.times(thousandths).div(1000));
  // Summed from the service lines, not taken from the value again, so the totals agree with the
  // lines shown. A value of 1,000,000 gives 940,000 net, 720,000 in costs and a margin of 220,000.
  const net = sum(services.map(({ rebate_price }) => rebate_price));
  const costs = sum(services.map(({ cost_price }) => cost_price));
  const earlier = world.company.projects.find(({ customer: { id } }) => id === customer.id);
  // A renewal needs an earlier project for the customer and an odd opportunity id: '7' gives 1,
  // '8' gives 0. Spreading 0 or undefined below adds no members.
  const goesOn = earlier && Number(opportunity.id) % 2;
  // Numbers and customer are empty texts, so that giveNumbers can fill them later. Of a value of
  // 1,000,000 the three cost lines take 480,000, 130,000 and 12,000, due 45, 75 and 105 days from
  // now. The subcontractor is picked by the id's remainder, which needs at least five suppliers.
  // contractCostDeptList stays empty until the division, or adoptBudget in its place, fills it.
  return {
    funnel_id: num,
    funnel_name: name,
    priceSummaryList: ['A', 'B'].map((batch) => ({ summary_id: `YG${num.slice(2)}${batch}` })),
    tp_peoject_num: '',
    n_contract_name: `${name}合同`,
    final_customer_name: customer.name,
    final_customer_address: customer.address,
    sale_area: '1',
    service_area: areaOfCity(customer.city).id,
    is_new_bpartner: earlier ? 'N' : 'Y',
    price_type: '1',
    projectcontext: `${customer.short}现有系统已运行五年，容量和性能都到了上限。客户希望年内完成建设，并由我方继续维护。`,
    renewalinfo: goesOn ? '2' : '1',
    ...(goesOn && renewal(earlier.num, earlier.value, value, net, costs)),
    contract_subscriber: isSubsidiary(sales) ? '1' : '0',
    iscontract: '1',
    contract_money: cents(value),
    contract_clean_money: cents(net),
    gp_value: cents(net.minus(costs)),
    nokav_name: sales.companyname,
    issubcontract: '1',
    subcontract_name: world.company.suppliers[Number(opportunity.id) % 5].name,
    isendowment: 'N',
    sign_time,
    start_date: period[0],
    end_date: period[1],
    content: '到货验收后支付四成，终验后支付两成，其余按季度支付。',
    other_illustration: '无',
    service_sten_require: '客户要求合同签订前进场勘查',
    promise_instruction: '提供核心设备现场备机',
    n_contractinfo_code: '',
    n_contract_num: '',
    customer_code: '',
    customer_code_id: '',
    customer_name: '',
    wFormLocationcodeList: services,
    wFormContractPaymentList: [],
    contractCostSaleList: [
      ['1', 480, '到货验收后付款', '核心设备，三家比价'],
      ['3', 130, '按进度付款', '机房施工与布线'],
      ['5', 12, '据实报销', '实施差旅'],
    ].map(([type, thousandths, pay_terms, context], index) => ({
      w_form_contract_cost_id: world.nextId(),
      cost_time: dayText(daysAfter(now(), 45 + index * 30)),
      money: part(Number(thousandths)),
      pay_terms,
      cost_description: type,
      context,
    })),
    wFormContractSaleCostList: [
      {
        id: world.nextId(),
        salecost_date: sign_time,
        money: part(4),
        payment_condition: '据实报销',
        cost_type_name: '投标费用',
        cost_description: '标书制作与投标保证金手续费',
      },
    ],
    wFormContractBudgetList: services.map(({ service_category_name, dept_budget }) => ({
      service_category_name,
      money: dept_budget,
      pay_date: period[0],
      pay_terms: '按进度付款',
      pay_type_name: '项目成本',
      cost_description: '按报价单测算',
    })),
    contractCostDeptList: [],
    wFormContractSaleList: [],
    wFormProjectMemberList: [
      { person: sales, role: '销售负责人' },
      ...world.company.people.of('项目部').map((person) => ({ person, role: person.positionname })),
    ].map(({ person, role }) => ({
      h_people_name: person.name,
      phonenumber: person.mobilephone,
      project_role_name: role,
      description: '',
    })),
  };
}

/** The earlier contract beside the new one. */
function renewal(num: string, before: Big, after: Big, net: Big, costs: Big): Fields {
  const figures = (value: Big, clean: Big, spent: Big) => ({
    total: grouped(value),
    p_cost: grouped(spent),
    sale_cost: grouped(value.times(0.004)),
    net_amount: grouped(clean),
    discount_off: '20',
  });
  // Turns total into old_total or new_total, so that both sets of figures fit side by side in one
  // form.
  const prefixed = (prefix: string, values: Fields) =>
    Object.fromEntries(Object.entries(values).map(([name, value]) => [`${prefix}_${name}`, value]));
  // For the earlier project just the value is passed in, so net and costs are estimated: 1,000,000
  // gives 930,000 and 710,000, and the margin of 220,000 is their difference.
  return {
    contract_oldinfo: num,
    ...prefixed('old', figures(before, before.times(0.93), before.times(0.71))),
    ...prefixed('new', figures(after, net, costs)),
    old_gp_str: grouped(before.times(0.22)),
    new_gp: grouped(net.minus(costs)),
    old_assets_info: '服务器12台，交换机8台',
    new_assets_info: '服务器20台，交换机10台',
  };
}

/** What sales fills in: three instalments, and two people who share in the success. */
export function salesPart(day: (days: number) => string, { company, nextId }: World): Fields {
  // Must come to 100, or salesComplaint turns the form away. The length also decides how many
  // people are taken, so the sales department needs at least that many.
  const shares = [70, 30];
  // Days from now, sum and condition of each instalment. The sums are fixed and make 900,000
  // together.
  const terms: [number, number, string][] = [
    [30, 300000, '合同签订后十日内'],
    [150, 400000, '到货验收后'],
    [300, 200000, '终验后'],
  ];
  return {
    wFormContractPaymentList: terms.map(([days, pay_money, pay_requirement]) => ({
      w_form_contract_payment_id: nextId(),
      pay_time: day(days),
      pay_money,
      pay_requirement,
      pay_remake: '',
      is_pay: 0,
    })),
    wFormContractSaleList: company.people
      .of('销售部')
      .slice(0, shares.length)
      .map(({ h_people_id, name }, index) => ({
        w_form_contract_sale_id: nextId(),
        person_id: h_people_id,
        share_man: name,
        share_per: shares[index],
      })),
  };
}

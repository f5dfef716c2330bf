/** What the codes of the ticket server stand for. */
export const TICKET_TYPES: Record<string, string> = {
  100502: '现场诊断及故障处理',
  100503: '现场更换备件',
  102263: '远程技术支持',
  102264: '远程诊断',
  102265: '电话支持',
  102266: '日志分析',
  102269: '二线技术支持',
  102602: '远程值守',
  90001: '上门巡检',
};
/**
 * These three are keys of TICKET_TYPES, kept as texts because object keys are texts.
 */
export const REPAIR = '100502';
export const SUPPORT = '102263';
export const INSPECTION = '90001';

/** Fault events and inspections, by an event's `call_type`. */
export const FAULT_CALL = '1201';
export const INSPECTION_CALL = '1202';

/** How a device is covered, and the event style that this gives. */
export const EVENT_STYLES: Record<string, { style: string; name: string }> = {
  1201: { style: '1101', name: '保内服务' },
  102962: { style: '102963', name: '原厂服务' },
  1203: { style: '101243', name: 'PS保内服务' },
};

/**
 * A key of EVENT_STYLES, compared with a device's `cover`. It has the same text as FAULT_CALL but
 * belongs to another set of codes, so the two are not interchangeable.
 */
export const IN_WARRANTY = '1201';

export const ZONES: Record<string, string> = {
  101: '市区',
  102: '近郊',
  103: '远郊',
  104: '外地',
};

export const HARD_LEVELS: Record<string, string> = {
  201: '简单',
  202: '一般',
  203: '复杂',
  204: '疑难',
};

export const FEEDBACKS: Record<string, string> = {
  102801: '支持及时有效',
  102802: '支持一般',
  102803: '没有得到支持',
  102804: '未请求支持',
};

/** Operations that take a ticket on, in the order in which they come. */
export const STEPS = [10060, 10070, 10080, 10090, 10108];
/**
 * Names are given by position: ACCEPT is 10060 and FINISH is 10108. Reordering STEPS or inserting
 * a step would shift them, and with them the keys of OPERATION_NAMES and STATUSES.
 */
export const [ACCEPT, DEPART, ARRIVE, LEAVE, FINISH] = STEPS;
/**
 * UPDATE and APPEAL stay out of STEPS because they do not take a ticket on, although 10100 lies
 * between two steps.
 */
export const UPDATE = 10100;
export const APPEAL = 101362;

export const OPERATION_NAMES: Record<number, string> = {
  [ACCEPT]: '接单',
  [DEPART]: '出发',
  [ARRIVE]: '到场',
  [LEAVE]: '离场',
  [FINISH]: '结束处理',
  [UPDATE]: '更新',
  [APPEAL]: '派工单申诉',
};

interface Reason {
  /**
   * Given by hand in STATUSES, unlike `rcode`, which follows from the reason's place in its list.
   */
  rid: number;
  rcode: string;
  rcodedesc: string;
}

export interface Status {
  id: number;
  value: string;
  /**
   * May be empty: some statuses offer no reason.
   */
  rc: Reason[];
}

/**
 * Numbers the reasons from 1 and pads to two digits: with the letter F, reasons 83, 82 and 81 get
 * F01, F02 and F03. Moving a reason changes its `rcode` but not its `rid`. The default letter is
 * used only by statuses without reasons, so it never shows up in STATUSES.
 */
const status = (id: number, value: string, reasons: [number, string][], letter = 'R'): Status => ({
  id,
  value,
  // What is shown is not what is sent.
  rc: reasons.map(([rid, rcodedesc], index) => ({
    rid,
    rcode: `${letter}${String(index + 1).padStart(2, '0')}`,
    rcodedesc,
  })),
});

/** The statuses and reasons that each operation may give a ticket. */
export const STATUSES: Record<number, Status[]> = {
  [ACCEPT]: [
    status(
      100376,
      '已接单',
      [
        [31, '按预约上门'],
        [32, '需与客户重新预约'],
      ],
      'A',
    ),
  ],
  [DEPART]: [status(100377, '在途', [[41, '按时出发']], 'D')],
  [ARRIVE]: [
    status(
      100378,
      '已到场',
      [
        [51, '按时到场'],
        [52, '交通原因晚到'],
      ],
      'E',
    ),
  ],
  [LEAVE]: [
    status(
      100379,
      '已离场',
      [
        [61, '处理完毕离场'],
        [62, '等待备件离场'],
      ],
      'L',
    ),
  ],
  [FINISH]: [
    status(
      100383,
      '现场完成',
      [
        [83, '问题转其它工程师'],
        [82, '更换备件后待观察'],
        [81, '故障已解决'],
      ],
      'F',
    ),
    status(
      100384,
      '现场未完成',
      [
        [124, '备件不符'],
        [125, '客户原因需二次上门'],
        [126, '需要二线支持'],
      ],
      'G',
    ),
    status(
      100385,
      '远程完成',
      [
        [92, '故障已解决'],
        [93, '转现场处理'],
      ],
      'H',
    ),
    status(20108, '已开具后续派工单', [[201, '由后续派工单处理']], 'N'),
    status(100386, '客户取消', []),
  ],
  [UPDATE]: [
    status(
      100380,
      '处理中',
      [
        [71, '收集日志'],
        [72, '等待厂商答复'],
      ],
      'U',
    ),
    status(100381, '等待备件', [[73, '备件在途']], 'V'),
    status(100382, '等待客户', []),
  ],
  [APPEAL]: [
    status(
      101363,
      '申诉待审核',
      [
        [122, '上门次数有误'],
        [121, '派工单区域有误'],
        [120, '派工单类型有误'],
        [119, '难度级别有误'],
        [118, '其它'],
      ],
      'S',
    ),
  ],
};

/**
 * 100382 is also the id of a ticket status in STATUSES, so a code has a meaning only together with
 * its table.
 */
export const PART_STATES: Record<string, string> = {
  100084: '申请未审核',
  100085: '备件申请已确认',
  100382: '已有ETA',
  100339: '已领件',
  100341: '已预返件',
  100340: '返件申请中',
  100347: '已返件入库',
};
/**
 * The codes are written out again because their order matters here. Object keys that look like
 * integers come out in ascending order, so Object.keys(PART_STATES) would put 100339 before 100382
 * and give the names to the wrong codes.
 */
export const [APPLIED, CONFIRMED, ANNOUNCED, RECEIVED, PRE_RETURNED, RETURNING, RETURNED] = [
  '100084',
  '100085',
  '100382',
  '100339',
  '100341',
  '100340',
  '100347',
];

/**
 * For the same reason `dictionary` would list 102522 last, whatever its place here.
 */
export const APPLY_REASONS: Record<string, string> = {
  101582: '故障维修',
  102522: '备用件',
  101583: '诊断有误补发',
  101584: '到货即坏补发',
};
export const REPAIR_REASON = '101582';
export const STANDBY_REASON = '102522';

/**
 * The two lists below divide these types and overlap: 100342 is in both, 100346 only in
 * WHOLE_TYPES, 100345 only in WITH_PART, and 101022 in neither. A new type has to be considered
 * for each.
 */
export const RETURN_TYPES: Record<string, string> = {
  100342: '未使用返回',
  100343: '坏件返回',
  100344: '到货即坏',
  100345: '客户暂留',
  100346: '客户自留硬盘',
  100682: '错发返回',
  100683: '短期替换后损坏',
  101022: '无件可返',
};

/** Return types of parts with others inside them. */
export const WHOLE_TYPES = ['100342', '100343', '100344', '100346'];

/** Return types that tell which part comes back. */
export const WITH_PART = ['100342', '100343', '100344', '100345', '100682', '100683'];

/** As pages take choices of codes. */
export const dictionary = (codes: Record<string, string>) =>
  Object.entries(codes).map(([dictId, dictValue]) => ({ dictId, dictValue }));

/** What the work of a service request was about. */
export interface Factor {
  value: string;
  text: string;
}

/** The kind of work that a service request is for, with the factors that it may name. */
export interface RequestType extends Factor {
  factors: Factor[];
}

export const INTERNAL_SUPPORT = '102645';

const factors = (texts: Record<string, string>): Factor[] =>
  Object.entries(texts).map(([value, text]) => ({ value, text }));

const SUPPORT = factors({
  102646: '软件配置服务',
  102647: '集成相关服务',
  102648: '客户现场值守/驻场',
  102649: '技术支持/设备搬迁 ',
  102650: '会议交流/技术培训',
  102651: '分析/服务报告',
  102652: '其他服务',
});

export const REQUEST_TYPES: RequestType[] = [
  { value: '102642', text: '现场支持', factors: SUPPORT },
  { value: '102643', text: '非现场支持', factors: SUPPORT },
  {
    value: '102644',
    text: '售前支持',
    factors: factors({
      102657: '设备报价配置梳理',
      102658: '客户技术沟通',
      102659: '售前方案编制',
    }),
  },
  {
    value: INTERNAL_SUPPORT,
    text: '内部支持',
    factors: factors({
      102653: '设备测试/库房盘点',
      102654: '对内技术培训',
      102655: '人员面试',
      102656: '技术研发',
      102661: '知识库文档',
    }),
  },
];

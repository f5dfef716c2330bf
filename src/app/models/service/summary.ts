import { Code } from '../codes';
import { ServerReply } from '../server-reply';

/** Figures come as numbers or as texts, and are shown as they come. */
export type Figure = Code;

/** The figures of one service area in a report. */
export interface ZudeAreaSummary {
  id: Code;
  name: string;
  count?: Figure;
}

/** A report that has a row for each area. */
export interface AreaReport<Row = ZudeAreaSummary> extends ServerReply {
  count?: Figure;
  list?: Row[];
}

/** Engineers under their organisation's name, with the measures of a report. */
export interface EngineerRow {
  horgName: string;
  engineer_id: Code;
  engineer_name: string;
}

export interface ZudeEngineerSummary<Row = EngineerRow, Group = string> extends ServerReply {
  /** In the order in which they are shown. */
  horgName?: Group[];
  list?: Row[];
}

/** Customers and projects under warranty, by line of business. */
type Line = 'ma' | 'ps' | 'ms' | 'is';

export type DeliveryFigures = Partial<Record<`${Line}_${'cust' | 'project'}_num`, Figure>>;

export type DeliveryMonth = DeliveryFigures & { yearMM: string };

export interface DeliveryReport extends ServerReply {
  countInfo?: { cust_num?: Figure; project_num?: Figure };
  list?: DeliveryMonth[];
}

type Month = 1 | 2 | 3 | 4 | 5 | 6 | 7 | 8 | 9 | 10 | 11 | 12;

/** Parts sent out and dead on arrival, in a year and in each of its months. */
export type DoaRow = { area: string; doa_year?: Code } & Partial<
  Record<`part_${'send' | 'doa' | 'doa_rate'}${Month | ''}`, Figure>
>;

export interface DoaReport extends ServerReply {
  total?: DoaRow;
  area?: DoaRow[];
}

export interface Period {
  count?: Figure;
  list?: { name: string; count?: Figure }[];
}

/** Tickets opened, and the areas that the user may see. */
export interface OpenedReport extends ServerReply {
  day?: Period;
  month?: Period;
  year?: Period;
  areaList?: { area_id: Code; name: string }[];
}

/** Its columns MA, MS, PS and OT are `count4`, `count3`, `count2` and `count5`. */
export interface StaffRow extends ZudeAreaSummary {
  count2?: Figure;
  count3?: Figure;
  count4?: Figure;
  count5?: Figure;
}

export interface StaffReport extends AreaReport<StaffRow> {
  ma?: Figure;
  ms?: Figure;
  ps?: Figure;
}

export const GP_COSTS = {
  YXCOST: '一线人力成本',
  EXCOST: '二线人力成本',
  SHARECOST: '后台人力成本',
  AREACOST: '大区管理成本',
  KFMCOST: '库房管理成本',
  TRANDSUMMARY: '报销费用',
  SHAREMONEY: '后台费用',
  BJCOST: '备件消耗',
  SHAREBJZJ: '备件折旧',
  SHAREBSBY: '后台报损报溢',
  KFCOST: '库房费用',
};

/** The gross profit of an area's projects. */
export type GpRow = { AREA: string } & Record<
  'COUNT' | 'GP' | 'NSR' | 'COST' | keyof typeof GP_COSTS,
  number
>;

/** What one project earns and takes. */
export type GpProjectRow = Partial<
  Record<
    | 'PROJECTNUM'
    | 'PROJECTNAME'
    | 'CUSTOMERNAME'
    | 'SALES'
    | 'SALEOA'
    | 'AREA'
    | 'SALEAREA'
    | 'DEPTNAME'
    | 'SERVICENAME',
    string
  > &
    Record<'GP' | 'NSR' | 'COST' | keyof typeof GP_COSTS, number>
>;

/** Days until a fault is mended, for all and for VIP customers; percent mended within three days, and reported late. */
export interface Kpis {
  count?: Figure;
  count2?: Figure;
  count3?: Figure;
  count4?: Figure;
}

/** Rows of several years. */
export interface KpiAreaReport extends ServerReply {
  kpiReport?: (Kpis & { year: Code; id: Code; name: string })[];
}

/** Last year and this one. */
export interface KpiYearReport extends ServerReply {
  yearReport?: Kpis[];
}

/** Percent of service reports finished and uploaded. */
export interface ReportRates {
  finish_percent?: Figure;
  uploaded_percent?: Figure;
}

export interface ServiceReports extends ReportRates {
  year_finish_percent?: Figure;
  year_uploaded_percent?: Figure;
  finishcheck_percent?: Figure;
  uploadedcheck_percent?: Figure;
  /** Of event tickets, and of inspections. */
  list?: (ZudeAreaSummary & ReportRates)[];
  list_check?: (ZudeAreaSummary & ReportRates)[];
}

export interface InspectionRow extends ZudeAreaSummary {
  finish_percent?: Figure;
}

export interface InspectionReport extends AreaReport<InspectionRow> {
  finish_percent?: Figure;
}

/** Calls by how long they have been pending, and why. */
export interface PendingCalls {
  countDay3_7?: Figure;
  countDay7_14?: Figure;
  countDay14?: Figure;
  list3_7?: PendingReason[];
  list7_14?: PendingReason[];
  list14?: PendingReason[];
}

export interface PendingReason {
  id: Code;
  name: string;
  count: number;
}

/** Calls whose closing is questionable, and calls that are not finished. */
export interface PendingReport extends ServerReply {
  pendingCall?: PendingCalls[];
}

export interface PointFigures {
  point_count?: Figure;
  point_ma?: Figure;
  point_ps?: Figure;
  point_ms?: Figure;
  point_l15?: Figure;
  point_other?: Figure;
}

export type PointsRow = ZudeAreaSummary & PointFigures;

export interface PointsReport extends AreaReport<PointsRow> {
  countMa?: Figure;
  countPs?: Figure;
  countMs?: Figure;
  countL15?: Figure;
  point_other?: Figure;
}

/** Service requests in all, waiting for their review, sent back, and refused. */
export interface RequestFigures {
  count?: Figure;
  countWait?: Figure;
  countNg?: Figure;
  countNg2?: Figure;
}

export type RequestsRow = ZudeAreaSummary & RequestFigures;

export interface RequestsReport extends AreaReport<RequestsRow> {
  waitCount?: Figure;
  ngCount?: Figure;
}

/** Projects that wait for feedback (`count`), and those that have it. */
export interface FeedbackRow extends ZudeAreaSummary {
  count2?: Figure;
}

export interface FeedbackReport extends AreaReport<FeedbackRow> {
  count2?: Figure;
}

/** Up to a week, over a week, two weeks, a month, over a month. */
type Age = '7' | 'Gt7' | '14' | '30' | 'Gt30';

/** Spare parts in transit and what they are worth, in all and by age. */
export type TransitFigures = Partial<Record<`count${'Price' | ''}${Age}`, Figure>>;

export type TransitRow = ZudeAreaSummary & TransitFigures & { countPrice?: Figure };

export interface TransitReport extends ServerReply {
  partOnWay?: { list?: TransitRow[] };
}

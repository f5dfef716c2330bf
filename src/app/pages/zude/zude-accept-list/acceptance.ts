import { Code } from '../../../models/codes';
import { dateText } from '../../../models/local-time';

/** A project that its customer has not accepted yet, with one feedback a month. */
export interface ZudeAcceptList {
  accept_list_id: Code;
  project_num?: string;
  project_name?: string;
  division_name?: string;
  service_category?: string;
  accept_month?: string;
  start_date?: string;
  end_date?: string;
  sale_area?: string;
  cust_name?: string;
  cust_addr?: string;
  feedback?: string;
  updater?: string;
  updated?: string;
  last_month_feedback?: string;
  last_month_updater?: string;
  last_month_updated?: string;
  last_last_month_feedback?: string;
  last_last_month_updater?: string;
  last_last_month_updated?: string;
}

/** Blue: nobody has written anything this month; red: nor in the two months before. */
export function backgroudColor({
  feedback,
  last_month_feedback,
  last_last_month_feedback,
}: ZudeAcceptList): 'primary' | 'danger' | '' {
  if (feedback !== '') return '';
  return last_month_feedback !== '' || last_last_month_feedback !== '' ? 'primary' : 'danger';
}

/** The project should have been accepted by now. */
export function over3month(end_date?: string, now = new Date()) {
  const due = new Date(dateText(end_date).replaceAll('-', '/'));
  due.setMonth(due.getMonth() + 3);
  return due < now;
}

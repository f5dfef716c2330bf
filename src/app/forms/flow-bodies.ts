import { momentText } from '../models/local-time';
import { WorkFlowInstance } from '../models/workflow';

/** The company's time; only month and day are padded: 2019-01-05 9:5:3. */
export const nowText = () => momentText(new Date()).replace(/([ :])0/g, '$1');

export interface InstancePart {
  definite_name: string;
  w_flow_noteoper_id: number | string;
  pid: number | string;
}

/** The header of a flow as it is sent with its form. */
export function instancePart(instance: WorkFlowInstance, part: InstancePart): WorkFlowInstance {
  return {
    ...structuredClone(instance),
    ...part,
    loginDate: nowText(),
    taskid: '',
    emergency_level: 0,
    pro_department_id: instance.department_id,
    full_path_name: '',
  };
}

/** The servers take an empty text for everything that is not there, zeros included. */
export function blanked<Forms extends object>(forms: Forms): Record<string, unknown> {
  return Object.fromEntries(Object.entries(forms).map(([member, value]) => [member, value || '']));
}

/** "AD_CLIENT_ID", "ad_CLIENT_ID", or none at all. */
export type AuditNames = 'capitals' | 'small' | 'none';

/** What payment forms send along for the server to fill in. */
export function auditPart(names: AuditNames = 'capitals'): Record<string, string> {
  if (names === 'none') return {};
  const members = {
    ISACTIVE: 'Y',
    CREATEDBY: '',
    CREATED: '',
    UPDATEDBY: '',
    UPDATED: '',
    AD_CLIENT_ID: '',
    AD_ORG_ID: '',
  };
  const spelt = (name: string) =>
    names === 'small' ? name.replace(/^[A-Z]+/, (word) => word.toLowerCase()) : name;
  return {
    DIVISION: '',
    ...Object.fromEntries(Object.entries(members).map(([name, value]) => [spelt(name), value])),
  };
}

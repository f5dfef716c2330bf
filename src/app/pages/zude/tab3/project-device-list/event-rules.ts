import { Code } from '../../../../models/codes';
import { firstMissing } from '../../../../models/checks';

/** A device as the search for its number gives it. */
export interface ZudeAssetRow {
  id: Code;
  /** Of the project under which it is serviced. */
  n_locationcode_id: Code;
  project_num?: string;
  custname?: string;
  model?: string;
  sn?: string;
  make?: string;
  /** "保外": no longer in warranty. */
  baonei?: string;
  ser_start_date?: string;
  ser_end_date?: string;
  is_outsource?: string;
  service_level?: string;
}

/** Whether faults are repaired under a project. Where a B or a Z stands alone in its number, one of them needs a C. */
export function coversRepairs(project: string) {
  const letters = ['B', 'Z'].filter((letter) => project.includes(letter));
  const alone = letters.some((letter) => project.split(letter).length === 2);
  return !alone || letters.some((letter) => project[project.indexOf(letter) + 1] === 'C');
}

/** Why no event can be opened on a device; empty when one can. */
export function refusalOf(device: ZudeAssetRow) {
  const project_num = String(device.project_num ?? '');
  return firstMissing(device, [
    [({ is_outsource }) => is_outsource !== '是', '该设备为外包设备，只能外包服务开单'],
    [() => !/^P.*[WX]/.test(project_num), 'P****W,P****X 项目的设备不能开故障单'],
    [({ baonei }) => baonei !== '保外', '保外不能开单'],
    [
      () => coversRepairs(project_num),
      `该项目号为${project_num}，不允许开报修单，只能开非故障类报修！`,
    ],
  ]);
}

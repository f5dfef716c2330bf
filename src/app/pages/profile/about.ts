import { Component, inject } from '@angular/core';
import { DeviceInfo } from '../../device/device-info';
import { readable } from '../../navigation/messages';
import { PAGE_PARTS } from '../../navigation/page-parts';
import { WorkflowProvider } from '../../providers/workflow/workflow-provider';
import { ZudeProvider } from '../../providers/zude/zude-provider';
import { AppState } from '../../state';

const API_ZUDE_VERSION = '/api/v1/ticket/versionNo';
const API_ERP_VERSION = '/api/v1/user/publish/version';

/** Which versions of the app and of its servers the user works with. */
@Component({
  selector: 'page-about',
  imports: [PAGE_PARTS],
  templateUrl: './about.html',
  styleUrl: './about.scss',
})
export class AboutPage {
  /** Release date and build number of the screen content. */
  readonly version_no = AppState.PROP_VERSION_NO.split('_');
  /** Empty outside the installed app. */
  app_version = '';
  zude_version_no = '';
  dive4_version_no = '';

  constructor() {
    const zude = inject(ZudeProvider).getCommonUrlInfo<{ version_no: string }>(API_ZUDE_VERSION);
    const erp = inject(WorkflowProvider).getCommonUrlInfo<{ message: string }>(API_ERP_VERSION);
    const installed = inject(AppState).get(AppState.PROP_ISNATIVE);
    const app = installed ? inject(DeviceInfo).appVersion() : Promise.resolve('');
    const missing = (failure: unknown) => console.warn('version:', readable(failure));
    zude.then((reply) => (this.zude_version_no = reply?.version_no ?? '')).catch(missing);
    erp.then((reply) => (this.dive4_version_no = reply?.message ?? '')).catch(missing);
    app.then((version) => (this.app_version = version)).catch(missing);
  }
}

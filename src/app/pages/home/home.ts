import { Component, inject } from '@angular/core';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { addIcons } from 'ionicons';
import { bus, card, desktop, documentText, pulse, reader } from 'ionicons/icons';
import { StoredAccount } from '../../auth/stored-account';
import { BrowserWindow } from '../../device/browser-window';
import { DeviceInfo } from '../../device/device-info';
import { Screen } from '../../device/screen';
import { ServerReply, ok } from '../../models/server-reply';
import { LastTap } from '../../navigation/last-tap';
import { Messages, readable } from '../../navigation/messages';
import { PageActions } from '../../navigation/page-actions';
import { PAGE_PARTS } from '../../navigation/page-parts';
import { PageName, PageRegistry } from '../../navigation/page-registry';
import { PageStack } from '../../navigation/page-stack';
import { md5 } from '../../providers/session/digests';
import { WorkflowProvider } from '../../providers/workflow/workflow-provider';
import { AppState } from '../../state';

addIcons({ bus, card, desktop, 'document-text': documentText, pulse, reader });

const API_CHECK_BIND = '/api/v1/system/query/imeiBind';
const API_GET_ACCESS = '/api/v1/mproduct/searchAccess';

/** The ERP's menus that have a tile here, with their pages. */
const BEHIND: Record<string, PageName> = {
  产品管理: 'BomProductPage',
  MA分类价格管理: 'MaProductPage',
  库存查询: 'StoragePage',
  出库调度: 'OutPlanPage',
};

/** Where employees get their dynamic password and enter the ERP's other subsystems. */
@Component({
  selector: 'page-home',
  imports: [PAGE_PARTS, IonSpinner],
  providers: [PageActions],
  templateUrl: './home.html',
  styleUrl: './home.scss',
})
export class HomePage {
  private readonly stack = inject(PageStack);
  private readonly registry = inject(PageRegistry);
  private readonly erp = inject(WorkflowProvider);
  private readonly actions = inject(PageActions);
  private readonly messages = inject(Messages);
  private readonly lastTap = inject(LastTap);
  private readonly state = inject(AppState);
  private readonly account = inject(StoredAccount);
  private readonly device = inject(DeviceInfo);
  private readonly screen = inject(Screen);
  private readonly browser = inject(BrowserWindow);

  username = '';
  password_md5 = '';
  /** 1: this device is bound to the user. */
  bind_dev = 0;

  productShow = false;
  maPriceShow = false;
  storageShow = false;
  outPlanShow = false;

  /** The server is asked whether this device is bound. */
  checking = false;
  private erpOpen = false;
  private visible = false;

  ionViewWillEnter() {
    this.visible = true;
    void this.readAccount();
    void this.searchAccess();
  }

  ionViewWillLeave() {
    this.visible = false;
  }

  private async readAccount() {
    this.username = await this.account.text(AppState.KEY_USERNAME);
    this.password_md5 = await this.account.text(AppState.KEY_PASSWORD);
    this.bind_dev = Number(await this.account.get(AppState.KEY_BIND_DEV));
  }

  private async searchAccess() {
    const menuName = Object.keys(BEHIND).join();
    try {
      const menus = await this.erp.getCommonUrlInfo<{ name: string }[]>(API_GET_ACCESS, {
        menuName,
      });
      if (!Array.isArray(menus) || !menus.length) return;
      const granted = (menu: string) => menus.some(({ name }) => name === menu);
      this.productShow = granted('产品管理');
      this.maPriceShow = granted('MA分类价格管理');
      this.storageShow = granted('库存查询');
      this.outPlanShow = granted('出库调度');
      this.registry.prepare(...menus.map(({ name }) => BEHIND[name]));
    } catch (failure) {
      console.warn('searchAccess', readable(failure));
    }
  }

  async checkBind() {
    if (this.checking) return;
    this.checking = true;
    const tap = this.lastTap.next();
    try {
      await this.doSubmit(await this.device.id(), tap);
    } catch (failure) {
      console.warn('checkBind', readable(failure));
    } finally {
      this.checking = false;
    }
  }

  /** Without an answer the last one counts. */
  private async doSubmit(imei: string, tap: AbortSignal) {
    const { signIn } = this.account;
    try {
      const query = { imei, password: '' };
      const reply = await this.erp.getCommonUrlInfo<ServerReply>(API_CHECK_BIND, query);
      this.bind_dev = ok(reply) ? 1 : 0;
      await this.account.keep(signIn, { [AppState.KEY_BIND_DEV]: this.bind_dev });
    } catch (failure) {
      console.warn('imeiBind', readable(failure));
    }
    // Meanwhile the user may have left or tapped something else, or the server may have ended the sign-in.
    if (!this.visible || tap.aborted || signIn !== this.account.signIn) return;
    if (this.bind_dev) void this.gotoTokenDlg();
    else await this.messages.alert({ title: '非绑定设备，不能获取动态密码' });
  }

  private async gotoTokenDlg() {
    const input = { name: 'password', type: 'password', placeholder: '请输入登录密码' } as const;
    const typed = await this.actions.prompt('登录密码', [input]);
    if (!typed) return;
    if (md5(typed['password']) === this.password_md5) void this.stack.push('MyTokenPage');
    else this.erp.alertShow('密码不正确，请重新输入');
  }

  /** The legacy ERP web is made for wide screens. */
  async linkErp() {
    if (this.erpOpen) return;
    this.erpOpen = true;
    const [username, pwd] = [this.username, this.password_md5].map(encodeURIComponent);
    void this.screen.lock('landscape');
    try {
      const base = this.state.get<string>(AppState.PROP_RIZO3_URL);
      await this.browser.open(`${base}/loginFromDive4.action?username=${username}&pwd=${pwd}`);
    } catch (failure) {
      void this.messages.toast(failure);
    } finally {
      void this.screen.lock('portrait');
      // A browser's window counts as closed at once: the second of two quick taps must not open another.
      setTimeout(() => (this.erpOpen = false), 1000);
    }
  }

  gotoProduct() {
    void this.stack.push('BomProductPage', { inids: '' });
  }

  gotoMAProduct() {
    void this.stack.push('MaProductPage');
  }

  gotoStorage() {
    void this.stack.push('StoragePage');
  }

  gotoOutPlan() {
    void this.stack.push('OutPlanPage');
  }
}

import { AfterViewInit, Component, Injector, inject, viewChild } from '@angular/core';
import { IonApp } from '@ionic/angular/ion-app';
import { takenFromAddress } from './auth/page-address';
import { StoredAccount } from './auth/stored-account';
import { Transport } from './auth/transport';
import { ContentUpdate } from './device/content-update';
import { Files } from './device/files';
import { HostBridge } from './device/host-bridge';
import { Phone } from './device/phone';
import { Platform } from './device/platform';
import { Screen } from './device/screen';
import { KeyValueStorage } from './device/storage';
import { WeChat } from './device/wechat';
import { same } from './models/codes';
import { Events } from './navigation/events';
import { late } from './navigation/late';
import { MainTabs, WORKFLOW_TAB } from './navigation/main-tabs';
import { Messages, readable } from './navigation/messages';
import { ModalPages } from './navigation/modal-pages';
import { Overlays } from './navigation/overlays';
import { PageRegistry, pageNamed } from './navigation/page-registry';
import { PageStackOutlet } from './navigation/page-stack';
import { Notifications } from './notifications';
import { FIRST_ROWS } from './pages/workflow-list/workflow-list';
import type { AppUpgrade } from './providers/session/app-upgrade';
import { SessionProvider } from './providers/session/session-provider';
import { WorkflowProvider } from './providers/workflow/workflow-provider';
import { ZudeProvider } from './providers/zude/zude-provider';
import { MINI_APPS } from './settings';
import { AppState, MiniApp } from './state';

const EXIT_PAUSE = 2000;

/** Starts the app in its environment and answers what concerns all of it: resume, back key, end of the sign-in. */
@Component({
  selector: 'app-root',
  imports: [IonApp, PageStackOutlet],
  template: '<ion-app><page-stack [swipeBack]="false" /></ion-app>',
})
export class MyApp implements AfterViewInit {
  private readonly events = inject(Events);
  private readonly messages = inject(Messages);
  private readonly modals = inject(ModalPages);
  private readonly overlays = inject(Overlays);
  private readonly registry = inject(PageRegistry);
  private readonly tabs = inject(MainTabs);
  private readonly session = inject(SessionProvider);
  private readonly zude = inject(ZudeProvider);
  private readonly erp = inject(WorkflowProvider);
  private readonly state = inject(AppState);
  private readonly storage = inject(KeyValueStorage);
  private readonly account = inject(StoredAccount);
  private readonly transport = inject(Transport);
  private readonly platform = inject(Platform);
  private readonly screen = inject(Screen);
  private readonly notifications = inject(Notifications);
  private readonly update = inject(ContentUpdate);
  private readonly weChat = inject(WeChat);
  private readonly files = inject(Files);
  private readonly host = inject(HostBridge);
  private readonly outlet = viewChild.required(PageStackOutlet);

  private readonly injector = inject(Injector);
  /** Only installed apps need it. */
  private upgrade?: AppUpgrade;
  private backButtonPressed = false;
  private firstRows?: Promise<unknown>;
  private startingAnew = false;

  constructor() {
    this.events.subscribe('user:logout', (reason: unknown) => void this.signOut(reason));
    this.events.subscribe('app:startAnew', (why: string) => void this.startAnew(why));
    // A browser can load the page anew, or close it. It asks by itself.
    window.addEventListener('beforeunload', (leaving) => {
      if (!this.shownStack?.unsaved && !this.overlays.unsaved) return;
      leaving.preventDefault();
      // Browsers before autumn 2023 ask only then.
      leaving.returnValue = true;
    });
    // Only a posed phone says so: tests open a page without the way that leads to it.
    inject(Phone).on('openPage', ({ name, inputs }: { name: string; inputs?: object }) => {
      void this.shownStack?.push(pageNamed(name), inputs);
    });
  }

  ngAfterViewInit() {
    void this.initializeApp();
  }

  private get nav() {
    return this.outlet().stack;
  }

  private get native() {
    return !!this.state.get(AppState.PROP_ISNATIVE);
  }

  private async initializeApp() {
    await this.platform.ready();
    void this.screen.defaultStatusBar();
    void this.screen.hideSplash();
    this.account.adoptUrlSession();
    const miniApp = Object.entries(MINI_APPS).find(([id]) => id === this.zude.getPathName())?.[1];
    const unid = takenFromAddress('unid');
    if (unid) await this.startInWeChat(unid);
    else if (miniApp) await this.startInHost(miniApp);
    else await this.startPhoneApp();
    // Once the first page has got what it needs.
    await this.firstRows;
    this.messages.prepare();
    this.registry.prepare();
    this.registry.prepareAll();
  }

  private async startInWeChat(unid: string) {
    AppState.KEY_ENV = 'weChatApp';
    await this.acceptTerms();
    const signedIn = this.session.weChatAppSignIn(unid);
    try {
      await this.messages.during(signedIn.then(() => this.nav.setRoot('WorkflowListPage')));
      this.platform.onBackKey(() => this.goBack());
    } catch (failure) {
      const again = () => void this.startInWeChat(unid);
      // There is no page to go back to: the question stays until the user comes in.
      const choices = { buttons: [{ text: '重试', handler: again }], closable: false };
      const question = this.messages.alert({ title: readable(failure) }, choices);
      // Without the network it may not come either.
      await question.catch(() => (this.nav.again = again));
    }
  }

  private async startInHost({ environment, firstPage }: MiniApp) {
    AppState.KEY_ENV = environment;
    await this.acceptTerms();
    this.platform.onBackKey(() => this.goBack());
    if (firstPage === 'WorkflowListPage') await this.startInbox();
    else await this.nav.setRoot(firstPage);
  }

  /** The host hands over the flows that it wants opened. */
  private async startInbox() {
    const clientId = new URLSearchParams(location.search).get('clientid') ?? undefined;
    this.host.onFocus((focus) => {
      if (!same(focus.clientId, clientId)) return;
      AppState.JPUSH_MESSAGE = focus.args;
      void this.showWaitingFlow(focus.args);
    });
    await this.nav.setRoot('WorkflowListPage');
    this.host.fire('subapp.ready', { clientId });
    this.platform.onResume(() => {
      if (this.nav.top === 'WorkflowListPage') this.refreshInbox();
    });
  }

  /** The inbox opens it when it is shown. While the user signs in, or stays for what is not saved, it waits. */
  private async showWaitingFlow(waiting: string) {
    if (this.nav.root === 'PassportLoginPage') return;
    if (!(await this.overlays.leaveAll())) return;
    // What was being sent has led to the inbox, which has opened it.
    if (AppState.JPUSH_MESSAGE !== waiting) return;
    if (this.nav.depth > 1) await this.nav.popToRoot();
    else await this.nav.setRoot('WorkflowListPage');
  }

  private async startPhoneApp() {
    let agreed = (await this.storage.get(AppState.KEY_FIRST_RUN)) === 'agree';
    if (!agreed) void this.storage.forgetSecrets();
    while (!agreed) {
      const inputs = { showDetail: '0' };
      const answer = await this.modals.open<{ operation: string }>('PrivacyPage', inputs);
      if (!answer) {
        this.nav.again = () => void this.startPhoneApp();
        return;
      }
      agreed = answer.operation === 'agree';
      // Where an app cannot end itself, the question comes again.
      if (!agreed) await this.platform.quit().catch(() => undefined);
    }
    await this.acceptTerms();
    await this.initAppAfterPrivacy();
  }

  /** The embedded environments' hosts have asked for the consent already. */
  private async acceptTerms() {
    await this.session.setUuid();
    await this.storage.set(AppState.KEY_FIRST_RUN, 'agree');
  }

  private async initAppAfterPrivacy() {
    if (this.native) {
      void this.screen.lock('portrait');
      this.notifications.start(this.nav);
      void this.offerUpgrade();
    }
    this.platform.onResume(() => void this.resume());
    this.platform.onBackKey(() => this.goBack());
    const token = await this.account.get(AppState.KEY_SESSION_TOKEN);
    if (token) await this.showInbox();
    else await this.nav.setRoot('LoginPage');
    if (token && this.native) void this.notifications.followSignIn();
  }

  private async offerUpgrade() {
    const upgrade = await late(() => import('./providers/session/app-upgrade')).catch(
      () => undefined,
    );
    // Without its code the next start offers it.
    if (!upgrade) return;
    this.upgrade = this.injector.get(upgrade.AppUpgrade);
    await this.upgrade.offerUpgrade();
  }

  /** The rows are on their way while the pages are being made. */
  private async showInbox() {
    const firstRows = this.erp.getWorkflowList(FIRST_ROWS);
    // The inbox shows what went wrong, when it stands.
    this.firstRows = firstRows.catch(() => undefined);
    await this.nav.setRoot('NavPage', { firstRows });
  }

  private async resume() {
    const inbox = this.nav.top === 'NavPage' && this.tabs.selected === WORKFLOW_TAB;
    if (inbox && this.tabs.stack?.depth === 1) this.refreshInbox();
    if (this.native) {
      void this.screen.lock(this.screen.locked);
      void this.notifications.followSignIn();
    }
    console.log(await this.update.renew(() => this.atRest));
  }

  /** New screen content starts the app anew: nothing may be open or typed that would be lost. */
  private get atRest() {
    const fields = [
      ...document.querySelectorAll<HTMLInputElement>('input:not([type=hidden]), textarea'),
    ];
    const typed = fields.some(({ value }) => value);
    const told = this.overlays.any || document.querySelector('ion-alert, ion-action-sheet');
    const coming = this.registry.loading || AppState.JPUSH_MESSAGE;
    const signingIn = this.weChat.asked && this.nav.root === 'LoginPage';
    const busy = signingIn || this.transport.sending || this.upgrade?.downloading;
    const covered = this.screen.locked === 'landscape';
    return !typed && !told && !coming && !busy && !covered && !!this.shownStack?.atRest;
  }

  private refreshInbox() {
    this.events.publish('workflow:changeTab', 'refresh', Date.now());
  }

  /** The stack on the screen: the app's own, or the selected tab's. */
  private get shownStack() {
    return this.nav.top === 'NavPage' ? this.tabs.stack : this.nav;
  }

  /** The device's back key takes away what is uppermost; only then does it leave a page. False on the first page. */
  private goBack() {
    if (this.screen.keyboardOpen) void this.screen.closeKeyboard();
    else if (!this.overlays.leaveTop() && !this.shownStack?.leaveTop()) {
      if (this.nav.top) this.showExit();
      return false;
    }
    return true;
  }

  private showExit() {
    if (this.backButtonPressed) {
      void this.platform.quit();
      return;
    }
    void this.messages.toast('再按一次退出应用.....', EXIT_PAUSE);
    this.backButtonPressed = true;
    setTimeout(() => (this.backButtonPressed = false), EXIT_PAUSE);
  }

  /** Some code comes only with a new start. Nothing that is not saved goes with it unasked. */
  private async startAnew(why: string) {
    if (this.startingAnew) return;
    this.startingAnew = true;
    try {
      const agreed = await this.messages
        .agree(why, '重新打开')
        // Its own code may be what does not come. The browser asks about what is not saved.
        .catch(() => void (confirm(why) && location.reload()));
      if (!agreed || !(await this.overlays.leaveAll())) return;
      if ((await this.shownStack?.popToRoot()) !== false) location.reload();
    } finally {
      this.startingAnew = false;
    }
  }

  /** What the device keeps of the user, `StoredAccount` forgets by itself. */
  private async signOut(reason: unknown) {
    AppState.APP_BADGE = 0;
    AppState.PENDING_LIST = [];
    this.notifications.setBadge();
    if (this.native) {
      this.notifications.leave();
      void this.files.clear().catch((failure) => console.warn('opened files', failure));
    }
    void this.overlays.closeAll();
    await this.nav.setRoot(AppState.miniApp ? 'PassportLoginPage' : 'LoginPage');
    // The page that met the end of the sign-in may have told it, or be gone.
    if (reason && typeof reason === 'string') void this.messages.toast(reason, 2000);
  }
}

import { TestBed } from '@angular/core/testing';
import { Messages } from '../../navigation/messages';
import { PageStack } from '../../navigation/page-stack';
import { SessionProvider } from '../../providers/session/session-provider';
import { AppState, Environment } from '../../state';
import { PassportLoginPage } from './passport-login';

describe('PassportLoginPage', () => {
  const before = AppState.KEY_ENV;
  afterEach(() => (AppState.KEY_ENV = before));

  const startPages: [Environment, string][] = [
    ['Divoriv', 'WorkflowListPage'],
    ['Divoriv_ZUDE', 'ZudeTicketPage'],
  ];
  it.each(startPages)('leads a user of %s to %s', async (environment, start) => {
    AppState.KEY_ENV = environment;
    const setRoot = vi.fn();
    TestBed.configureTestingModule({
      providers: [
        PassportLoginPage,
        { provide: PageStack, useValue: { setRoot } },
        { provide: SessionProvider, useValue: { oauth2Login: () => Promise.resolve({}) } },
        { provide: Messages, useValue: { during: (work: Promise<unknown>) => work } },
      ],
    });
    const page = TestBed.inject(PassportLoginPage);
    Object.assign(page.login, { username: 'zhangwei', password: 'zivar123' });
    await page.onLogin();
    expect(setRoot).toHaveBeenCalledWith(start);
  });
});

import { describe, expect, it } from 'vitest';
import { BUZZ_TYPE_CODE } from '@/data/model/buzzTypes';
import en from '@/i18n/en.json';
import fr from '@/i18n/fr.json';
import type { RouteName } from '@/shell/routes';
import { otpCode } from '../service/otp';
import { createService, type Service } from '../service/service';
import { openClient } from './client';
import type { Device } from './device';
import { flawsOf } from './looks';
import type { Opening } from './phone';
import { textOf } from './views';

const settings = { password: 'Journey-only-1!', otpSecret: 'JOURNEYONLYXXXXX' };

const SECRET = /^[A-Z2-7]{16,}$/;

/** What is pressed, a field with what is typed into it, or a link. */
type Step = string | [field: string, text: string] | URL;
/** The steps, and what is read at their end. */
type Way = [...Step[], string];

const link = (path: string) => new URL(`corvanta://${path}`);
const linkIn = (outbox: Service['outbox']) => new URL(outbox.at(-1)!.link);
const user = ['Menu', 'Emma Hart'];
const colleague = ['Menu', 'Members', 'List', 'Clara Jensen'];

const fromHome = {
  homeRoute: ['Quayside Library'],
  // Its colour is a light one.
  projectRoute: ['Riverside School extension', 'Project actions', 'Settings'],
  taskRoute: ['Quayside Library', 'Who', 'What', 'When', 'Duration'],
  searchRoute: ['Menu', ['Search', 'des'], 'Search', 'Design the project pages'],
  dashboardRoute: [
    'Menu',
    'Dashboard',
    'Statistics',
    'Next period',
    'Filter',
    'Personal projects',
    'Statistics',
    'Late',
  ],
  personalDashboardWidgetRoute: ['Menu', 'Dashboard', 'Late', 'Test the cellar'],
  customizedDashboardWidgetRoute: ['Menu', 'Dashboard', 'Customized', 'Late at the library', 'Back'],
  teamRoute: ['Menu', 'Members', 'Invitations', 'Smart-tags', 'Architects'],
  teamMemberDetailRoute: [...colleague, 'Thanks!'],
  teamMemberAgendaRoute: [...colleague, 'See the agenda', 'Settings'],
  userRoute: [...user, 'Log out'],
  userProfileRoute: [...user, 'Profile', 'Badges', 'Information', 'First name'],
  userBuzzsRoute: ['Menu', 'Buzz, 11', 'Mark as read'],
  userAgendaRoute: [...user, 'Agenda', 'Settings'],
  userConnectorsRoute: [...user, 'Connectors', 'Outlook'],
  userArchivedProjectsRoute: [...user, 'Archives', 'Unarchive'],
  userNotificationsRoute: [...user, 'Debug', 'Push Notifications'],
  sponsorshipsRoute: [...user, 'Sponsorship', 'Sponsor now'],
  deleteAccountScreenRoute: [...user, 'Account deletion', 'Confirmation email'],
  notFoundRoute: [link('project/?projectId=gone'), en.notFound.label],
} satisfies Partial<Record<RouteName, Way>>;

const fromLogin = {
  loginRoute: ['Log in'],
  forgottenPasswordRoute: ['Forgot your password?', 'Send'],
  registerRoute: [link('register'), 'First name'],
  resetPasswordRoute: [link('reset-password/?uid=1&token=2'), 'New password'],
} satisfies Partial<Record<RouteName, Way>>;

/** These have journeys of their own below. A new route doesn't compile until it is visited. */
type Apart = 'needUpdateRoute' | 'deleteAccountRoute' | 'deleteAccountConfirmationRoute';
({ ...fromHome, ...fromLogin }) satisfies Record<Exclude<RouteName, Apart>, Way>;

/** All that an English text is called in another language. */
const translations = (english: unknown, other: unknown, text: string): string[] =>
  typeof english === 'string'
    ? english === text
      ? [other as string]
      : []
    : Object.entries(english ?? {}).flatMap(([key, inner]) => translations(inner, Object(other)[key], text));

const tablet = { width: 820, height: 1180, top: 24, bottom: 20 };
const onItsSide = { ...tablet, width: 1180, height: 820 };

describe.each([
  ['android', 'a phone', 'en', {}],
  ['ios', 'a phone', 'fr', {}],
  ['android', 'a tablet', 'fr', tablet],
  ['ios', 'a tablet on its side', 'en', onItsSide],
] as const)('on %s, on %s, in %s', (system, _, language, size) => {
  /** Opens the seed `team`, whose users are named as their addresses begin. Each step is looked at. */
  const open = async (name?: string, opening: Opening = {}) => {
    const world = createService({ settings }).state;
    for (const { preferences } of world.users.values()) preferences.uiLanguage = language;
    const prepare = (device: Device) => {
      Object.assign(device.screen, size);
      device.language = language;
      opening.prepare?.(device);
    };
    const user = [...world.users.values()].find(({ firstName }) => firstName === name);
    const phone = await openClient(system, { world }, { ...opening, user, prepare });

    const shown = (text: string) => {
      const words = [text, ...translations(en, { en, fr }[language], text)];
      return phone.names().find((name) => words.includes(name.replace(/\s/g, ' ')));
    };
    const take = (step: Step) => {
      if (step instanceof URL) return phone.tell('url', { url: step.href });
      if (Array.isArray(step)) return phone.type(shown(step[0]) ?? step[0], step[1]);
      return phone.touch(phone.find(shown(step) ?? step, ({ name }) => !name.includes('TextInput')));
    };
    const go = async (...way: Way) => {
      for (const step of way.slice(0, -1)) {
        await take(step);
        expect.soft(flawsOf(phone), `after ${step}`).toEqual([]);
      }
      const end = way.at(-1) as string;
      phone.find(shown(end) ?? end);
      expect.soft(flawsOf(phone), `at ${end}`).toEqual([]);
    };
    return { ...phone, shown, go };
  };

  it('opens each screen from the home', async () => {
    const { go, shown } = await open('Emma', { settings: { EXPO_PUBLIC_IS_STAGING: 'true' } });
    for (const way of Object.values<Way>(fromHome)) {
      await go(...way);
      while (shown('Back')) await go('Back', 'Menu');
      await go('Menu', 'Projects', 'Clients');
    }
  });

  it('opens each screen from the login', async () => {
    const { go } = await open();
    for (const way of Object.values<Way>(fromLogin)) await go(...way);
  });

  it('asks for the second factor', async () => {
    const { go, service } = await open();
    await go(
      ['Email address', 'priya.nair@tidewell.example'],
      ['Password', settings.password],
      'Log in',
      'Code',
    );
    await go(['Code', otpCode(settings.otpSecret, service.state.now())], 'Confirm', 'Projects');
  });

  it('sets up the second factor that an organisation demands', async () => {
    const { go, find, touch, shown, service } = await open('Sam');
    await go(['Device name', 'Phone'], 'Confirm', 'Code');
    const code = otpCode(textOf(find(SECRET)), service.state.now());
    await go(['Code', code], 'Confirm');
    await touch(
      find(shown('Confirm')!, ({ props }) => props.focusable && !props.accessibilityState?.disabled),
    );
    await go('Projects');
  });

  it('adds a second factor in the profile', async () => {
    const { go, find } = await open('Emma');
    await go(link('profile'), 'Multi-Factor Authentication', 'New authentication device', 'Device Name');
    await go(['Device Name', 'Phone'], 'Confirm', 'Close');
    find(SECRET);
  });

  it('takes the survey', async () => {
    const { go } = await open('Joe');
    await go('Association', 'From 6 to 10', 'Start', 'Projects');
  });

  it('holds back somebody whose address is not verified', async () => {
    const { go, service } = await open('Nina');
    await go('Send me a verification email', 'Validation of your account');
    await go(linkIn(service.outbox), 'Projects');
  });

  it('deletes an account by its link', async () => {
    const { go, service } = await open('Emma');
    await go(...user, 'Account deletion', 'Confirmation email', 'Menu');
    await go(linkIn(service.outbox), 'Go to login', 'Log in');
  });

  const switchedOff = { headers: { 'x-amz-meta-availabilitystatus': 'ko' } };
  it.each<[string, string, ResponseInit]>([
    ['Go to store', '/auth/', { status: 426 }],
    ['Try again', '/auth/', { status: 503 }],
    [en.unavailableMessage.heading, '/available.html', switchedOff],
  ])('says "%s" where %s answers with %j', async (text, path, answer) => {
    const { go } = await open('Emma', {
      through: async (request, pass) =>
        request.url.includes(path) ? Response.json({}, answer) : pass(request),
    });
    await go(text);
  });

  it('says that it starts without a connection', async () => {
    const { go } = await open('Emma', { prepare: (device) => Object.assign(device, { isOnline: false }) });
    await go(en.screen.disconnectedLabel);
  });

  it('plays a reward over its buzz', async () => {
    const { go, tell, wait, service } = await open('Emma');
    const { id } = service.state.users
      .get('user-1')!
      .buzzes.find(({ buzzType }) => buzzType === BUZZ_TYPE_CODE.RECEIVED_REWARD)!;
    await tell('url', { url: `corvanta://buzz/?buzzId=${id}` });
    // Until its title has dropped into place.
    await wait(2000);
    await go(en.rewardAnimation.thankyou);
    await go('Close', 'Back', 'Mark as read');
  });
});

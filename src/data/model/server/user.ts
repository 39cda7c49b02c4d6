import type { Organisation } from './account';
import type { Calendar, Color, Day, Id, Instant, OffPeriod, Picture } from './common';

export interface User {
  id: Id; email: string; firstName: string; lastName: string;
  accountId: Id;                                   // the user's own workspace, always among the answer of accounts/
  emailAddresses?: EmailAddress[];                 // exactly one is primary
  profile: Profile; preferences?: Preferences;
  calendar?: Calendar; offDays?: OffPeriod[];
  missingMfa: boolean;                             // an organisation demands a second factor and no device is verified
  showSurvey: boolean;                             // the onboarding survey is due
  isSocialRegister: boolean;
  tosList: { lastTos: Tos; lastUserTos: Tos | null };
  mySubscriptions?: Organisation[] | null;         // the first one is the current organisation
}
export interface SignedIn extends User { key: string }    // answers of login, registration and social sign-in; key = the token
export interface EmailAddress { id: Id; email: string; primary: boolean; verified: boolean; primaryEmail: boolean }
export interface Tos { date: Day; isLatest: boolean }
export interface Profile {
  description: string; company: string; homeTown: string; industry: string; position: string;
  languages: string[]; avatarUrl: Picture | null; sendBuzzEmails: boolean;
}
export interface Preferences {
  uiLanguage: 'en' | 'fr'; uiDateFormat: 'US' | 'GB' | 'CA' | 'FR' | 'BE';     // joined by "-" they name the locale
  allowMarketingCampaigns: boolean; allowSoundBuzzNotification: boolean; showTimelogPricing: boolean;
  projectColors: Color[];                          // the user's own colours, beside the ten presets
  emailPro: EmailAddress | null; emailPerso: EmailAddress | null;              // null = the primary address serves
  localStorageData?: LocalStorageData;
}
export type LocalStorageData = Record<string, Record<string, unknown>>;        // option name → project id → value
export interface MfaDevice { id: Id; name: string; dateJoined: Instant; lastSession: Instant | null; isVerified: boolean }
export interface NewMfaDevice { id: Id; uri: string }     // otpauth://totp/…?secret=BASE32&issuer=… ; the only place of the secret
export interface SocialLogin { id: Id; name: 'google' | 'outlook' | 'apple'; urlParam: string }
export interface WorkspaceCount { unseenBuzzCount: number; pendingMembershipsCount: number; itemsCount: number }
export interface Statistic {
  id: string;                                      // one of eight codes
  name: string;                                    // title, in the language of the request
  chartType: 'count' | 'progress';
  count: { pro: number; perso: number }; total: number | null;                 // total: what a "progress" counts against
  average: number; averagePro: number; averagePerso: number; memberCounts: null;
  periodicCounts: { pro: Record<string, number>; perso: Record<string, number> } | null;
}                                                  // keys: "2026-03-09" for days, "07" for weeks (ISO) and months; not nested under the period's name

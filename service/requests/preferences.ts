import { preferencesAnswer } from '../answers/user';
import { checkBuzzEmail, setBuzzEmail } from '../changes/emails';
import { anything, color, flag, oneOf, read, recordOf, text } from '../http/body';
import { found, malformed, wrong } from '../http/refusals';
import { type Signed, signed } from '../http/requests';
import { texts } from '../http/texts';
import { DEFAULT_COLOR } from '../make';
import type { Item, State, User } from '../state';

const plain = {
  uiLanguage: oneOf('en', 'fr'),
  uiDateFormat: oneOf('US', 'GB', 'CA', 'FR', 'BE'),
  allowMarketingCampaigns: flag,
  allowSoundBuzzNotification: flag,
  showTimelogPricing: flag,
};

/** Options of the views, each with a value for each project. */
const options = recordOf(recordOf(anything));

const itemsOfUser = (state: State, user: User): Item[] =>
  [...state.items.values()].filter((item) => item.user === user.id);

const recolor = ({ state, user, body }: Signed) => {
  const { colorToDelete, colorToAdd, project } = read(body, {
    colorToDelete: color,
    colorToAdd: color,
    project: text,
  });
  const items = itemsOfUser(state, user);
  const chosen = project === undefined ? undefined : found(items.find((item) => item.project === project));
  return () => {
    const { preferences } = user;
    const kept = preferences.projectColors.filter((kept) => kept !== colorToDelete && kept !== colorToAdd);
    preferences.projectColors = colorToAdd === undefined ? kept : [...kept, colorToAdd];
    const changed = items.filter((item) => item === chosen || item.color === colorToDelete);
    const newColor = colorToAdd ?? DEFAULT_COLOR;
    for (const item of changed) item.color = newColor;
    return changed.length > 0 ? { itemIds: changed.map((item) => item.id), newColor } : undefined;
  };
};

export const preferenceRequests = [
  signed('PATCH me/preferences/', (ask) => {
    const { user, body } = ask;
    const fields = read(body, plain);
    const { localStorageData } = read(body, { localStorageData: options });
    const { emailPro, emailPerso, password } = read(body, {
      emailPro: text,
      emailPerso: text,
      password: text,
    });
    const changesEmail = emailPro !== undefined || emailPerso !== undefined;
    if (changesEmail && password === undefined) throw malformed('password is missing');
    if (changesEmail && password !== user.password) throw wrong(texts.wrongPassword);
    checkBuzzEmail(emailPro);
    checkBuzzEmail(emailPerso);
    const changeColors = recolor(ask);

    Object.assign(user.preferences, fields);
    user.preferences.localStorageData = { ...user.preferences.localStorageData, ...localStorageData };
    if (emailPro !== undefined) setBuzzEmail(ask, user, 'emailPro', emailPro);
    if (emailPerso !== undefined) setBuzzEmail(ask, user, 'emailPerso', emailPerso);
    const impactedItems = changeColors();
    return { result: preferencesAnswer(user), ...(impactedItems && { impactedItems }) };
  }),
];

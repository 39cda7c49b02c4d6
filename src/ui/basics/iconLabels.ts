import { type TextKey, t } from '@/i18n';

const labels: Record<string, TextKey> = {
  add: 'accessibility.addLabel',
  'arrow-back': 'accessibility.backLabel',
  check: 'accessibility.confirmLabel',
  clear: 'accessibility.closeLabel',
  close: 'accessibility.closeLabel',
  create: 'accessibility.editLabel',
  dehaze: 'accessibility.menuLabel',
  edit: 'accessibility.editLabel',
  filter: 'accessibility.filterLabel',
  help: 'userScreen.helpLabel',
  menu: 'accessibility.menuLabel',
  'more-vert': 'accessibility.menuLabel',
  notifications: 'userScreen.buzzLabel',
  refresh: 'accessibility.refreshLabel',
  search: 'accessibility.searchLabel',
  send: 'accessibility.sendLabel',
  settings: 'accessibility.settingsLabel',
};

/** What a button that shows only this glyph is called, unless it has a name of its own. */
export const iconLabel = (glyph: string | undefined) => {
  const key = glyph && labels[glyph];
  return key ? t(key) : undefined;
};

interface Provider {
  name: string;
  ending: string;
  misspellings: readonly string[];
}

/** Providers with a single domain: another ending after their name is a mistake. */
const providers: readonly Provider[] = [
  { name: 'gmail', ending: 'com', misspellings: ['gmial', 'gamil', 'gmal', 'gmai', 'gnail'] },
  { name: 'icloud', ending: 'com', misspellings: ['iclou', 'icoud', 'iclould'] },
  { name: 'orange', ending: 'fr', misspellings: ['ornage', 'oragne', 'orage'] },
  { name: 'wanadoo', ending: 'fr', misspellings: ['wanado', 'wandoo', 'wannadoo'] },
  { name: 'free', ending: 'fr', misspellings: ['fre', 'feee', 'frre'] },
  { name: 'sfr', ending: 'fr', misspellings: ['srf', 'sfrr'] },
  { name: 'laposte', ending: 'net', misspellings: ['lapost', 'laposre'] },
];

const providerRules = providers.map(({ name, ending, misspellings }) => ({
  domain: `${name}.${ending}`,
  mistake: new RegExp(`@${name}\\.(?!${ending}$)[a-z0-9]+$|\\w@(?:${misspellings.join('|')})(?!\\w)`),
}));

const endingRules = [
  { ending: '.com', mistake: /\.(?:col|con|vom|ccom)$/ },
  { ending: '.fr', mistake: /\.(?:fe|ff|frr)$/ },
];

/** The address that a mistyped one most likely stands for, or `null`. */
export const suggestEmailFormat = (address: string) => {
  const provider = providerRules.find(({ mistake }) => mistake.test(address));
  if (provider) return `${address.split('@', 1)[0]}@${provider.domain}`;
  const rule = endingRules.find(({ mistake }) => mistake.test(address));
  return rule ? address.replace(rule.mistake, rule.ending) : null;
};

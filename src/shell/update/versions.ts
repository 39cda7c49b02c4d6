export type Version = readonly [major: number, minor: number];

/** What follows the minor number, and a "v" before the major, don't count. */
export const readVersion = (text: string): Version => {
  const [major = '', minor = ''] = text.replace(/^v/, '').split('.');
  return [Number.parseInt(major, 10) || 0, Number.parseInt(minor, 10) || 0];
};

export const isNewer = ([major, minor]: Version, [ownMajor, ownMinor]: Version) =>
  major > ownMajor || (major === ownMajor && minor > ownMinor);

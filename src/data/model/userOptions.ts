/**
 * Holds the fixed choices for an organization, a team's size, an acquaintance and an advertisement
 * as string literals that `as const` keeps exact, so that types can be derived from them.
 */
export const ORGANIZATION_TYPES = {
  ENTERPRISE: 'enterprise',
  ADMINISTRATION: 'administration',
  ASSOCIATION: 'association',
  EDUCATION: 'education',
} as const;

/** Sizes of a team. */
export const QUANTITIES = {
  NONE: '1',
  TO5: '1to5',
  TO10: '6to10',
  TO20: '11to20',
  TO50: '21to50',
  OVER50: '50+',
} as const;

export const ACQUAINTANCES_TYPES = {
  ACQUAINTANCE: 'acquaintance',
  SPONSORSHIP: 'sponsorship',
  COLLEAGUE: 'colleague',
} as const;
export const AD_TYPES = {
  INTERNET: 'internet',
  RADIO: 'radio',
  TELEVISION: 'television',
  GOOGLE: 'google',
  OTHER: 'other',
} as const;
export const MAX_OTHER_ORIGIN = 2000;

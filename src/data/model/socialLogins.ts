/** How an address names a provider, and how the service does. */
export const SOCIAL_LOGINS = [
  { urlParam: 'social-google', name: 'google' },
  { urlParam: 'social-microsoft', name: 'outlook' },
  { urlParam: 'social-facebook', name: 'facebook' },
  { urlParam: 'social-linkedin', name: 'linkedin' },
  { urlParam: 'social-apple', name: 'apple' },
  { urlParam: 'social-okta', name: 'okta' },
] as const;

/** Found in the address that a provider returns to, they mean that the user went back or refused. */
export const CANCEL_CODES = ['undefined', '=access_denied', '=consent_required'] as const;

/**
 * Whether the address belongs to an organisation whose people sign in through a provider only.
 * The domains are a setting of the build, each with its "@".
 */
export const hasExclusiveDomain = (email: string, exclusiveDomains: readonly string[]) =>
  exclusiveDomains.some((domain) => domain !== '' && email.includes(domain));

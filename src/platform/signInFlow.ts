// Each provider's file makes its flow from the ids of the build, or nothing where one is missing. A flow gives nothing,
// or fails, when the user goes back.

export interface GoogleIds {
  iosClientId?: string;
  webClientId?: string;
}
export interface GoogleFlow {
  getCode(): Promise<string | undefined>;
  /** Takes back what the user has allowed, so that the next one is asked for an account. */
  leave(): Promise<void>;
}

export interface MicrosoftIds {
  issuer?: string;
  clientId?: string;
  redirectUri?: string;
  authorizeUri?: string;
}
export interface MicrosoftFlow {
  getCode(): Promise<string | undefined>;
}

/** For phones that are not Apple's own. */
export interface AppleIds {
  clientId?: string;
  redirectUri?: string;
}
export interface AppleAnswer {
  code: string;
  idToken: string;
  user?: { email?: string; name?: { firstName?: string; lastName?: string } };
}
export interface AppleFlow {
  authorise(): Promise<AppleAnswer | undefined>;
}

/** In the browser the service at `serviceOrigin` plays the provider. */
export type MakeFlow<Ids, Flow> = (ids: Ids, serviceOrigin: string) => Flow | undefined;

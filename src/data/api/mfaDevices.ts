/*
 * Builds the requests for a user's multi-factor devices. Enrolment takes two steps:
 * `postMFADevice` creates a device from a name, then `patchMFADevice` sends a code for the
 * device's id.
 */
import { path, value } from '@/data/manager/path';
import type { RestClient } from '@/data/manager/RestClient';
import type * as Server from '@/data/model/server';

export const getMFADevices = (rest: RestClient) =>
  rest.request<Server.Envelope<Server.MfaDevice[]>>({ url: path('me', 'mfa-devices') });

/**
 * Answers with `NewMfaDevice`, a different type from the one the list and the verification give.
 */
export const postMFADevice = (rest: RestClient, { name }: { name: string }) =>
  rest.request<Server.Envelope<Server.NewMfaDevice>>({
    url: path('me', 'mfa-devices'),
    method: 'POST',
    body: { name },
  });

/** The first code that a device shows verifies it. */
export const patchMFADevice = (
  rest: RestClient,
  mfaDeviceId: Server.Id,
  { otpToken }: { otpToken: string },
) =>
  rest.request<Server.Envelope<Server.MfaDevice>>({
    url: path('me', 'mfa-devices', value(mfaDeviceId)),
    method: 'PATCH',
    body: { otpToken },
  });

export const deleteMFADevice = (rest: RestClient, mfaDeviceId: Server.Id) =>
  rest.request<void>({ url: path('me', 'mfa-devices', value(mfaDeviceId)), method: 'DELETE' });

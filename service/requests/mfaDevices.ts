import type * as Server from '@/data/model/server';
import { primaryEmail } from '../answers/user';
import { name, needed, read, text } from '../http/body';
import { found, refusedCode } from '../http/refusals';
import { signed } from '../http/requests';
import { isOtpCode, newOtpSecret } from '../otp';
import { instant, newId, type User } from '../state';

const deviceAnswer = ({ secret, ...device }: User['devices'][number]): Server.MfaDevice => device;

export const mfaDeviceRequests = [
  signed('GET me/mfa-devices/', ({ user }) => ({
    result: user.devices.filter((device) => device.isVerified).map(deviceAnswer),
  })),

  signed('POST me/mfa-devices/', ({ state, user, body }) => {
    const device = {
      id: newId(state, 'device'),
      name: needed(read(body, { name: name() }).name, 'name'),
      dateJoined: instant(state),
      lastSession: null,
      isVerified: false,
      secret: newOtpSecret(),
    };
    user.devices = [...user.devices.filter((known) => known.isVerified), device];
    const label = encodeURIComponent(`corvanta:${primaryEmail(user).email}`);
    const uri = `otpauth://totp/${label}?secret=${device.secret}&issuer=corvanta`;
    return { result: { id: device.id, uri } satisfies Server.NewMfaDevice };
  }),

  signed('PATCH me/mfa-devices/:device/', ({ state, user, path, body }) => {
    const device = found(user.devices.find(({ id }) => id === path.device));
    const otpToken = needed(read(body, { otpToken: text }).otpToken, 'otpToken');
    if (!isOtpCode(device.secret, otpToken, state.now())) throw refusedCode('OTP_TOKEN_NOT_VERIFIED');
    device.isVerified = true;
    return { result: deviceAnswer(device) };
  }),

  signed('DELETE me/mfa-devices/:device/', ({ user, path }) => {
    const device = found(user.devices.find(({ id }) => id === path.device));
    user.devices = user.devices.filter((known) => known !== device);
    return undefined;
  }),
];

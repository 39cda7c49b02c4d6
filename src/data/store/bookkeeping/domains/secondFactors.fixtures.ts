import { type App, otpCode } from '@/testing/signedIn';
import * as records from '../../accounts/mfaDevices.records';
import type { Domain } from '../histories.fixtures';

/** The clock of the service, by which the user's device counts too. */
const clocks = new WeakMap<App, () => Date>();

async function addDevice(app: App, name: string) {
  const { result } = await app.modify(records.createMfaDevice, { name });
  const otpToken = otpCode(new URL(result.uri).searchParams.get('secret')!, clocks.get(app)!());
  await app.modify(records.verifyMfaDevice, { mfaDeviceId: result.id, otpToken });
}

export const secondFactors: Domain = {
  furnish: (app, { service }) => {
    clocks.set(app, service.state.now);
    return addDevice(app, 'Phone');
  },
  load: (app) => app.fetch(records.fetchMfaDevices()),
  picture: (store) => records.getMfaDevices.select({ store, param: undefined }),
  changes: {
    addDevice: ({ app, name }) => addDevice(app, name()),
    deleteDevice: ({ app, modify, choose }) =>
      modify(records.deleteMfaDevice, {
        mfaDeviceId: choose(app.select(records.getMfaDevices()).mfaDevices).id,
      }),
  },
};

import { openAddress } from '../basics/openAddress';

/** Sends the user to a page that leads back by a link. Answers whether the device can. */
export const leaveFor = openAddress;

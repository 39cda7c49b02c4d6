import { provided } from '@/data/manager/provided';

interface NetInfo {
  /** A state that the phone cannot tell counts as offline. */
  isConnected: boolean;
}

export const [NetInfoContext, useNetInfo] = provided<NetInfo>('NetInfoContext');

import NetInfo, { type NetInfoState } from '@react-native-community/netinfo';

// Whether there is a connection is all that is asked: no outside address is tried for it.
NetInfo.configure({ reachabilityShouldRun: () => false });

/** A state that the phone can't tell counts as offline. */
const isConnected = (state: NetInfoState) => state.isConnected === true;

export const connection = {
  fetch: async () => isConnected(await NetInfo.fetch()),
  subscribe: (listener: (isConnected: boolean) => void) =>
    NetInfo.addEventListener((state) => listener(isConnected(state))),
};

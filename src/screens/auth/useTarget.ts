import { type Location, useLocation } from 'react-router';

/** Where a guest wanted to go before having to sign in. */
export const useTarget = () => {
  const state: { target?: Location } | null = useLocation().state;
  return state?.target;
};

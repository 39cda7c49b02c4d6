import type { State } from '../state';

/** Plans what the service does by itself after some seconds. It catches up with its plans before each request. */
export const later = (state: State, seconds: number, run: () => void) => {
  state.plans.push({ at: state.now().getTime() + seconds * 1000, run });
};

export const catchUp = (state: State) => {
  const now = state.now().getTime();
  const due = state.plans.filter((plan) => plan.at <= now);
  if (due.length === 0) return;
  state.plans = state.plans.filter((plan) => plan.at > now);
  for (const plan of due.sort((one, other) => one.at - other.at)) plan.run();
};

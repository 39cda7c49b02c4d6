import { type ReactNode, startTransition, useLayoutEffect, useState } from 'react';
import { Router } from 'react-router';
import type { History } from './history';
import { NavigateContext } from './navigation';

/** Gives the views below it the place that the history shows. */
export const HistoryRouter = ({ history, children }: { history: History; children: ReactNode }) => {
  const [location, setLocation] = useState(history.location);
  // As a transition, so that the present screen stays until the code of the next one is there.
  useLayoutEffect(
    () => history.subscribe(() => startTransition(() => setLocation(history.location()))),
    [history],
  );
  return (
    <NavigateContext value={history.navigate}>
      <Router location={location} navigator={history.navigator}>
        {children}
      </Router>
    </NavigateContext>
  );
};

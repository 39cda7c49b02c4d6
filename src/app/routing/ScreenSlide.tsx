import { type ReactNode, useState } from 'react';
import { Dimensions } from 'react-native';
import { useLocation } from 'react-router';
import { useFocusWhile } from '@/platform/focus';
import { type Navigate, useNavigate } from '@/shell/navigation';
import { projectRoute, routeAt, taskRoute } from '@/shell/routes';
import { Sliding } from '@/ui/basics/Sliding';

const DISTANCE = Dimensions.get('window').width / 4;

interface Place {
  route: ReturnType<typeof routeAt>;
  index: Navigate['index'];
}

/** A task takes the place of its project in the history, and the home is behind everything. */
const leadsBack = (from: Place, to: Place) =>
  to.index < from.index || to.route?.isRoot || (from.route === taskRoute && to.route === projectRoute);

/** A new screen comes in from the right, one that the user returns to from the left. It can be used at once. */
export const ScreenSlide = ({ children }: { children: ReactNode }) => {
  const place = { route: routeAt(useLocation().pathname), index: useNavigate().index };
  const [shown, setShown] = useState({ ...place, from: 0 });
  if (place.route !== shown.route)
    setShown({ ...place, from: leadsBack(shown, place) ? -DISTANCE : DISTANCE });
  return (
    <Arrival key={shown.route?.path} from={shown.from}>
      {children}
    </Arrival>
  );
};

const Arrival = ({ from, children }: { from: number; children: ReactNode }) => {
  const focus = useFocusWhile(from !== 0);
  return (
    <Sliding {...focus} axis="x" from={from} to={0}>
      {children}
    </Sliding>
  );
};

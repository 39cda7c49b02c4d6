import { useLocation, useParams } from 'react-router';
import { useNavigate } from './navigation';
import type { RouteParams } from './routeRecord';

/** Where the user is and how to go on. Naming the screen's route types the parameters. */
export const useRouter = <Path extends string = string>(_route?: { path: Path }) => ({
  location: useLocation(),
  navigate: useNavigate(),
  params: useParams() as RouteParams<Path>,
});

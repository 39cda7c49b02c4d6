import { provided } from '@/data/manager/provided';

/** Opens and closes the side bar. It keeps its identity. */
type OnDrawerChange = (isOpen: boolean) => void;

/** Only the screens of signed-in users have a side bar. */
export const [DrawerContext, useOnDrawerChange] = provided<OnDrawerChange>('DrawerContext');

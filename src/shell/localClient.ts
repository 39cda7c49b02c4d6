import type { LocalClient } from '@/data/manager/LocalClient';
import { provided } from '@/data/manager/provided';

/** For the view settings that stay on the device. */
export const [LocalClientContext, useLocalClient] = provided<LocalClient>('LocalClientContext');

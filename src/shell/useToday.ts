import { selector } from '@/data/manager/records';
import { formatDate } from '@/data/time';
import { useSelector } from './requests';

const getToday = selector(({ store }) => ({ today: formatDate(store.now) }));

/** The present day, which draws the view again after midnight. */
export const useToday = () => useSelector(getToday()).today;

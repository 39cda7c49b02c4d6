import { signed } from '../http/requests';

export const buzzRequests = [
  signed('GET me/notifications/filters/', ({ user }) => ({ result: user.buzzFilters })),
  signed('GET me/notifications/sent/filters/', ({ user }) => ({ result: user.sentBuzzFilters })),
];

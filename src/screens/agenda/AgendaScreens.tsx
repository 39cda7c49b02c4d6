import { Navigate } from 'react-router';
import { fetchAccountMembersCalendars } from '@/data/store/accounts/memberCalendars.records';
import { fetchUser } from '@/data/store/accounts/user.records';
import { t } from '@/i18n';
import { useApiData, useSelector } from '@/shell/requests';
import { useRouter } from '@/shell/router';
import { notFoundRoute, teamMemberAgendaRoute } from '@/shell/routes';
import { BackLayout } from '@/ui/header/BackLayout';
import { AgendaCalendar } from './AgendaCalendar';
import { getOwner } from './owner';

export const UserAgendaScreen = () => {
  // The user's time off is known since the start, and only brought up to date.
  const { data } = useApiData({ selectors: [getOwner({})], fetchers: [fetchUser()], isInBackground: true });
  const { owner } = data;
  if (!owner) return <BackLayout title={t('userScreen.agendaLabel')}>{null}</BackLayout>;
  return <AgendaCalendar key={owner.accountMemberId} owner={owner} />;
};

export const MemberAgendaScreen = () => {
  const { memberId } = useRouter(teamMemberAgendaRoute).params;
  const { owner, member } = useSelector(getOwner({ memberId }));
  const { load } = useApiData({
    fetchers: owner ? [fetchAccountMembersCalendars({ memberIds: [owner.memberId] })] : [],
  });
  if (!owner) return <Navigate replace to={notFoundRoute.getPathname()} />;
  return <AgendaCalendar key={memberId} owner={owner} member={member} calendarLoad={load} />;
};

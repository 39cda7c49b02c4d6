import { type ComponentProps, type ReactNode, useState } from 'react';
import { useLocation } from 'react-router';
import { t } from '@/i18n';
import { useLinkState } from '@/shell/linkState';
import { type Load, useSelectors } from '@/shell/requests';
import { useStored } from '@/shell/useStored';
import { ScrollView } from '@/ui/basics/ScrollView';
import { LoadingScreen } from '@/ui/pages/LoadingScreen';
import { WhenLoaded } from '@/ui/pages/WhenLoaded';
import { CollapsibleSection } from '@/ui/sections/CollapsibleSection';
import { SectionContent } from '@/ui/sections/Section';
import { CV_UI_COLORS } from '@/ui/theme';
import { Note } from '../Note';
import { ReceivedInvitationItem, RejectedInvitationItem, SentInvitationItem } from './InvitationItems';
import { getInvitations } from './sortInvitations';

interface SectionProps extends Omit<ComponentProps<typeof CollapsibleSection>, 'content' | 'count'> {
  emptyText: string;
  children: ReactNode[];
}

const Section = ({ emptyText, children: items, ...props }: SectionProps) => (
  <CollapsibleSection
    {...props}
    count={items.length}
    content={<SectionContent>{items.length > 0 ? items : <Note>{emptyText}</Note>}</SectionContent>}
  />
);

/** A link to an invitation opens the section for this visit, without a trace on the device. */
const useReceivedSection = () => {
  const { key } = useLocation();
  const { membershipId } = useLinkState();
  const [isKeptOpen, keepOpen, isRead] = useStored('INVITATIONS_RECEIVED_PENDING_IS_OPEN', false);
  const [overruledAt, setOverruledAt] = useState<string>();
  const isOpen = isKeptOpen || (membershipId !== undefined && overruledAt !== key);
  const setOpen = (opens: boolean) => {
    setOverruledAt(key);
    keepOpen(opens);
  };
  return [isOpen, setOpen, isRead] as const;
};

export const InvitationsScreen = ({ load }: { load: Load }) => {
  const { received, sent, rejected, areKnown } = useSelectors([getInvitations()]);
  const [isReceivedOpen, setReceivedOpen, isReceivedRead] = useReceivedSection();
  const [isSentOpen, setSentOpen, isSentRead] = useStored('INVITATIONS_SENT_PENDING_IS_OPEN', false);
  const [isRejectedOpen, setRejectedOpen, isRejectedRead] = useStored(
    'INVITATIONS_SENT_REJECTED_IS_OPEN',
    false,
  );

  if (!isReceivedRead || !isSentRead || !isRejectedRead) return <LoadingScreen />;
  return (
    <WhenLoaded load={load} isKnown={areKnown}>
      <ScrollView>
        <Section
          title={t('invitationsScreen.pendingReceivedInvitationsLabel')}
          labelColor={received.length > 0 ? CV_UI_COLORS.COMPLEMENTARY : undefined}
          emptyText={t('invitationsScreen.noPendingReceivedInvitation')}
          isOpen={isReceivedOpen}
          onPress={() => setReceivedOpen(!isReceivedOpen)}
        >
          {received.map((membership) => (
            <ReceivedInvitationItem key={membership.id} membership={membership} />
          ))}
        </Section>
        <Section
          title={t('invitationsScreen.pendingSentInvitationsLabel')}
          emptyText={t('invitationsScreen.noPendingSentInvitation')}
          isOpen={isSentOpen}
          onPress={() => setSentOpen(!isSentOpen)}
        >
          {sent.map(({ member, membership }) => (
            <SentInvitationItem key={member.id} member={member} membership={membership} />
          ))}
        </Section>
        <Section
          title={t('invitationsScreen.rejectedSentInvitationsLabel')}
          emptyText={t('invitationsScreen.noRejectedSentInvitation')}
          isOpen={isRejectedOpen}
          onPress={() => setRejectedOpen(!isRejectedOpen)}
          isLast
        >
          {rejected.map(({ member }) => (
            <RejectedInvitationItem key={member.id} member={member} />
          ))}
        </Section>
      </ScrollView>
    </WhenLoaded>
  );
};

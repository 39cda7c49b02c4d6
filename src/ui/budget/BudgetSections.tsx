import { StyleSheet, View } from 'react-native';
import type { Member } from '@/data/model';
import { getOwnMember } from '@/data/store/accounts/currentAccount.records';
import { modifyAccountMember } from '@/data/store/accounts/members.records';
import { t } from '@/i18n';
import { useApiData, useSelectors } from '@/shell/requests';
import { scaling } from '../theme';
import { BudgetField } from './BudgetField';

const amounts = [
  ['revenue', 'budget.revenueLabel'],
  ['fixedRevenue', 'budget.fixedRevenuePerTimelogLabel'],
  ['cost', 'budget.costLabel'],
  ['fixedCost', 'budget.fixedCostPerTimelogLabel'],
] as const;

type PricedMember = Pick<Member, 'id' | 'pricing' | 'relatedUser'>;

const BudgetFields = ({ member, disabled }: { member: PricedMember; disabled?: boolean }) => {
  const { run, isConnected } = useApiData({ modifiers: [modifyAccountMember] });
  return (
    <View style={styles.fields}>
      {amounts.map(([key, label]) => (
        <BudgetField
          key={key}
          label={t(label)}
          value={member.pricing?.[key]}
          keptAs={`${key} of member ${member.id}`}
          disabled={disabled || !isConnected}
          onUpdate={(amount) => run('modifyAccountMember', { member, pricing: { [key]: amount } })}
        />
      ))}
    </View>
  );
};

/** Whoever can sign in sets their own amounts. */
export const MemberBudgetSection = ({ member }: { member: PricedMember }) => (
  <BudgetFields member={member} disabled={member.relatedUser !== null} />
);

export const ProfileBudgetSection = () => {
  const { ownMember } = useSelectors([getOwnMember()]);
  return ownMember ? <BudgetFields member={ownMember} /> : null;
};

const styles = StyleSheet.create({
  fields: { gap: scaling.moderateScale(10) },
});

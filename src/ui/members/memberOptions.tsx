import { StyleSheet } from 'react-native';
import { getUserMemberIdIfExisting } from '@/data/manager/userMemberId';
import type { Member } from '@/data/model';
import type { Id } from '@/data/model/server';
import { t } from '@/i18n';
import { PersonRow } from '../avatars/PersonRow';
import { includesText, type SelectOption } from '../select/options';
import { CV_UI_COLORS } from '../theme';

export interface AvailableMember {
  member: Member;
  /** Draws a line under the member. */
  isSeparator?: boolean;
}

export interface MemberOption extends SelectOption<Id> {
  member: Member;
}

/** A member as a row of a list to choose from. Its value is the id that requests name. */
export const toMemberOption = ({ member, isSeparator }: AvailableMember): MemberOption => ({
  member,
  label: member.name,
  value: getUserMemberIdIfExisting(member),
  itemContainerStyle: isSeparator && styles.separator,
  renderOption: ({ isSelected }) => <PersonRow member={member} isSelected={isSelected} />,
});

export const hasNameOrEmail = (option: MemberOption, search: string) =>
  includesText(option, search) || includesText({ ...option, label: option.member.email ?? '' }, search);

/** For a list of members that offers to create the one whose name is typed. */
export const memberCreation = {
  creatable: true,
  getCreateLabel: (value: string) => t('switchableCombobox.createMemberLabel', { value }),
  renderCreatableOption: ({ option }: { option: SelectOption }) => (
    <PersonRow name={option.label} nameStyle={styles.creation} />
  ),
};

const styles = StyleSheet.create({
  separator: { borderBottomWidth: 1, borderBottomColor: CV_UI_COLORS.GREY_90 },
  creation: { color: CV_UI_COLORS.COMPLEMENTARY },
});

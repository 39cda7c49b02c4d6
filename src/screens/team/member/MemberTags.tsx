import { StyleSheet, View } from 'react-native';
import type { Member, Tag } from '@/data/model';
import type { Id } from '@/data/model/server';
import { getTags } from '@/data/store/accounts/currentAccount.records';
import { addTagOnMember, removeTagOnMember } from '@/data/store/accounts/tags.records';
import { t } from '@/i18n';
import { byName } from '@/i18n/alphabet';
import { useApiData, useModifiers } from '@/shell/requests';
import { Text } from '@/ui/basics/Text';
import { Chip } from '@/ui/buttons/Chip';
import { CustomSelect } from '@/ui/select/CustomSelect';
import type { SelectOption } from '@/ui/select/options';
import { CV_UI_COLORS, fontSizes, scaling } from '@/ui/theme';

const SmartTagChip = ({ smartTag, memberId }: { smartTag: Tag; memberId: Id }) => {
  const { run, modifying } = useModifiers([removeTagOnMember]);
  const remove = () => {
    if (!modifying.removeTagOnMember) run('removeTagOnMember', { memberId, tagId: smartTag.id });
  };
  return <Chip name={smartTag.name} needsConnection onRemove={remove} />;
};

export const MemberTags = ({ member: { id: memberId, tags } }: { member: Member }) => {
  const { data, run, modifying, isConnected } = useApiData({
    selectors: [getTags()],
    modifiers: [addTagOnMember],
  });
  const options = data.tags
    .filter((tag) => !tags.some(({ id }) => id === tag.id))
    .sort(byName)
    .map(({ id, name }): SelectOption<Id> => ({ value: id, label: name }));
  const add = ({ value, createOption }: SelectOption<Id>) =>
    run('addTagOnMember', { memberId, ...(createOption ? { tagName: value } : { tagId: value }) });
  const label = t('memberDetailModal.smartTags.addSmartTagLabel');

  return (
    <>
      <CustomSelect
        label={label}
        placeholder={label}
        searchPlaceholder={label}
        searchable
        creatable
        getCreateLabel={(value) => t('memberDetailModal.smartTags.createSmartTagLabel', { value })}
        renderCreatableOption={({ option }) => (
          <Text numberOfLines={1} style={styles.creation}>
            {option.label}
          </Text>
        )}
        fieldTextAlign="left"
        disabled={!isConnected || modifying.addTagOnMember}
        options={options}
        onOptionSelect={(option) => option && add(option)}
      />
      <View style={styles.chips}>
        {[...tags].sort(byName).map((tag) => (
          <SmartTagChip key={tag.id} smartTag={tag} memberId={memberId} />
        ))}
      </View>
    </>
  );
};

const styles = StyleSheet.create({
  creation: { fontSize: fontSizes.XLLX, color: CV_UI_COLORS.COMPLEMENTARY },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: scaling.moderateScale(8) },
});

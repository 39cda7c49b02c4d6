import { StyleSheet } from 'react-native';
import { getTags } from '@/data/store/accounts/currentAccount.records';
import { createTag } from '@/data/store/accounts/tags.records';
import { t } from '@/i18n';
import { byName } from '@/i18n/alphabet';
import { useApiData } from '@/shell/requests';
import { ScrollView } from '@/ui/basics/ScrollView';
import { SubmitBar } from '@/ui/forms/SubmitBar';
import { scaling } from '@/ui/theme';
import { SmartTagItem } from './SmartTagItem';

const { moderateScale } = scaling;

export const SmartTagsScreen = () => {
  const { data, run, isConnected } = useApiData({ selectors: [getTags()], modifiers: [createTag] });
  return (
    <>
      <SubmitBar
        placeholder={t('smartTagsScreen.createInputPlaceholder')}
        keptAs="new tag"
        acceptsBlanks
        disabled={!isConnected}
        onSubmit={(tagName) => run('createTag', { tagName })}
        style={styles.field}
      />
      <ScrollView contentContainerStyle={styles.tags}>
        {[...data.tags].sort(byName).map((tag) => (
          <SmartTagItem key={tag.id} smartTag={tag} />
        ))}
      </ScrollView>
    </>
  );
};

const styles = StyleSheet.create({
  field: {
    marginVertical: moderateScale(10),
    marginHorizontal: moderateScale(15),
    paddingHorizontal: moderateScale(10),
  },
  tags: { gap: moderateScale(10), paddingHorizontal: moderateScale(15), paddingBottom: moderateScale(15) },
});

import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { l, t } from '@/i18n';
import { useNetInfo } from '@/shell/connectivity';
import { Icon } from '@/ui/basics/Icon';
import { Text } from '@/ui/basics/Text';
import { ThemedButton } from '@/ui/buttons/ThemedButton';
import { SECTION_MARGIN } from '@/ui/sections/sectionStyles';
import { CustomSelect } from '@/ui/select/CustomSelect';
import type { SelectOption } from '@/ui/select/options';
import { CV_UI_COLORS, fontSizes, scaling, THEME_COLORS } from '@/ui/theme';
import { type CategoryProps, ConnectorCategory } from './ConnectorCategory';
import { type Board, useBoardImport } from './useBoardImport';

const { moderateScale } = scaling;

const describeProgress = (importProgress: number) => {
  if (importProgress === 0) return t('userScreen.connectors.importing');
  if (importProgress === 100) return t('userScreen.connectors.importCompleted');
  return t('userScreen.connectors.importProgress', { importProgress });
};

const describeLastImport = (date: Date) =>
  t('userScreen.connectors.lastImportDate', {
    lastImportDate: `${l('date.formats.shortDMY', date)} ${l('date.formats.hour', date)}`,
  });

const toOption = ({ id, name, createdAt }: Board): SelectOption<string> => ({
  value: id,
  label: name,
  renderOption: ({ isSelected }) => (
    <>
      <View style={styles.option}>
        <Text numberOfLines={1} style={[styles.name, isSelected && styles.chosen]}>
          {name}
        </Text>
        {isSelected && <Icon name="check" size={fontSizes.XXL} color={CV_UI_COLORS.EMPHASIS} />}
      </View>
      {createdAt && <Text style={styles.lastImport}>{describeLastImport(new Date(createdAt))}</Text>}
    </>
  ),
});

/** A provider whose boards become projects. An import goes on while the category is folded. */
export const BoardsCategory = (props: CategoryProps) => {
  const boards = props.connector?.externalResources ?? [];
  const { isConnected } = useNetInfo();
  const { importProgress, startImport } = useBoardImport(props.connector);
  const [chosenIds, setChosenIds] = useState(() => boards.map(({ id }) => id));
  const chosen = boards.filter(({ id }) => chosenIds.includes(id));
  const isImporting = importProgress !== undefined;

  return (
    <ConnectorCategory {...props}>
      <View style={styles.content}>
        <CustomSelect
          multi
          label={t('userScreen.connectors.selectTrelloProjects')}
          placeholder={t('userScreen.connectors.selectTrelloProjectsPlaceholder')}
          options={boards.map(toOption)}
          value={chosen.map(({ id }) => id)}
          fieldTextAlign="left"
          disabled={isImporting}
          onOptionSelect={(options) => setChosenIds(options.map(({ value }) => value))}
        />
        <ThemedButton
          title={t('userScreen.connectors.importSelectedProjects')}
          size="S"
          disabled={isImporting || chosen.length === 0 || !isConnected}
          onPress={() => startImport(chosen)}
        />
        {isImporting && (
          <Text role="status" aria-live="polite" style={styles.progress}>
            {describeProgress(importProgress)}
          </Text>
        )}
      </View>
    </ConnectorCategory>
  );
};

const styles = StyleSheet.create({
  content: { gap: moderateScale(15), paddingHorizontal: SECTION_MARGIN, paddingBottom: SECTION_MARGIN },
  option: { flexDirection: 'row', alignItems: 'center', gap: moderateScale(10) },
  name: { flexShrink: 1, fontSize: fontSizes.XXL },
  chosen: { color: CV_UI_COLORS.EMPHASIS },
  lastImport: { fontSize: fontSizes.LXXL, color: THEME_COLORS.TEXT_MUTED },
  progress: { fontSize: fontSizes.XL, textAlign: 'center' },
});

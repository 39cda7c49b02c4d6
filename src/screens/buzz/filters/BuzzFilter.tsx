import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Id } from '@/data/model/server';
import {
  createNotificationFilter,
  modifyNotificationFilter,
  selectNotificationFilters,
} from '@/data/store/accounts/buzzFilters.records';
import { t } from '@/i18n';
import { logError } from '@/shell/logError';
import { useApiData } from '@/shell/requests';
import { ScrollView } from '@/ui/basics/ScrollView';
import { ThemedButton } from '@/ui/buttons/ThemedButton';
import { ModalPage } from '@/ui/modals/ModalScreen';
import { ModalWindow } from '@/ui/modals/ModalWindow';
import { useOpenChange } from '@/ui/modals/useOpenChange';
import { LoadingOverlay } from '@/ui/pages/LoadingOverlay';
import { CV_UI_COLORS, scaling } from '@/ui/theme';
import { BuzzFilterSection } from './BuzzFilterSection';
import { filterSections, getSaving, getSelectedOptions } from './criteria';
import { FilterNamePage } from './FilterNamePage';

const { moderateScale } = scaling;

interface BuzzFilterProps {
  isVisible: boolean;
  /** Without it a new filter is made. */
  editedFilterId?: Id;
  /** The filter is saved. The owner closes. */
  onSelectBuzzFilter: (filterId: Id) => void;
  onClose: () => void;
}

/** Composes a filter. Its name is asked for in the same window, where it outlasts a refusal. */
export const BuzzFilter = ({ isVisible, editedFilterId, onSelectBuzzFilter, onClose }: BuzzFilterProps) => {
  const { data, modify, requesting, isConnected } = useApiData({
    selectors: [selectNotificationFilters()],
    modifiers: [createNotificationFilter, modifyNotificationFilter],
  });
  const filters = data.notificationFilters;
  const edited = filters.find(({ id }) => id === editedFilterId);
  const isNamed = !!edited && !edited.isDefault;

  const [selected, setSelected] = useState(() => getSelectedOptions(edited));
  const [isNaming, setIsNaming] = useState(false);
  useOpenChange(isVisible, (opens) => {
    if (!opens) return;
    setSelected(getSelectedOptions(edited));
    setIsNaming(false);
  });

  const canSave =
    isVisible && isConnected && !requesting && Object.values(selected).some(({ length }) => length > 0);
  const save = async (name?: string) => {
    if (!canSave) return;
    const saving = getSaving(filters, selected, { name, edited });
    try {
      const { result } = await ('filterId' in saving
        ? modify('modifyNotificationFilter', saving)
        : modify('createNotificationFilter', saving));
      onSelectBuzzFilter(result.id);
    } catch (error) {
      logError(error);
    }
  };
  const leave = () => (isNaming ? setIsNaming(false) : onClose());
  const title = t(`buzzListScreen.buzzFilter.${isNamed ? 'headerModifyLabel' : 'headerLabel'}`);

  return (
    <ModalWindow aria-label={title} animationType="slide" isVisible={isVisible} onRequestClose={leave}>
      <LoadingOverlay isLoading={requesting && isNaming}>
        {isNaming ? (
          <FilterNamePage
            value={edited?.name ?? ''}
            isModifying={isNamed}
            names={isNamed ? [] : filters.flatMap(({ name, isDefault }) => (!isDefault && name) || [])}
            onValid={save}
            onClose={leave}
          />
        ) : (
          <ModalPage title={title} scrolls={false} onClose={leave}>
            <ScrollView>
              {filterSections.map(({ field, ...section }) => (
                <BuzzFilterSection
                  key={field}
                  {...section}
                  opensAtFirst={!!edited || selected[field].length > 0}
                  values={selected[field]}
                  onChange={(values) => setSelected({ ...selected, [field]: values })}
                />
              ))}
            </ScrollView>
            <View style={styles.buttons}>
              <ThemedButton
                title={t('buzzListScreen.buttons.applyBtnLabel')}
                size="S"
                width="100%"
                withThrobber={requesting}
                disabled={!canSave}
                onPress={() => save()}
              />
              <ThemedButton
                title={t('buzzListScreen.buttons.applySaveBtnLabel')}
                theme="ACTION_REVERSED"
                size="S"
                width="100%"
                disabled={!canSave}
                onPress={() => setIsNaming(true)}
              />
            </View>
          </ModalPage>
        )}
      </LoadingOverlay>
    </ModalWindow>
  );
};

const styles = StyleSheet.create({
  buttons: {
    gap: moderateScale(10),
    padding: moderateScale(15),
    borderTopWidth: 1,
    borderTopColor: CV_UI_COLORS.GREY_90,
  },
});

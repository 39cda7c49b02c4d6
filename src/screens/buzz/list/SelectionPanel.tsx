import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { useNetInfo } from '@/shell/connectivity';
import { useFocusAfter } from '@/ui/basics/useFocusAfter';
import { ThemedButton } from '@/ui/buttons/ThemedButton';
import { ConfirmModal } from '@/ui/modals/ConfirmModal';
import { CV_UI_COLORS, scaling } from '@/ui/theme';
import { Checkbox } from '@/ui/toggles/Checkbox';
import type { Selection } from './useSelection';

const { moderateScale } = scaling;

export const SelectionPanel = ({ selection }: { selection: Selection }) => {
  const { isConnected } = useNetInfo();
  const [isAsking, setIsAsking] = useState(false);
  const button = { size: 'S', disabled: !selection.canChange || !isConnected, style: styles.button } as const;
  const panel = useFocusAfter(selection.canChange);
  return (
    <View ref={panel} collapsable={false} style={styles.panel}>
      <Checkbox
        theme="BLUE_SQUARE"
        label={t('buzzListScreen.selectAllBuzzsLabel')}
        selected={selection.areAllSelected}
        disabled={selection.isEmpty}
        onPress={selection.toggleAll}
      />
      <View style={styles.buttons}>
        <ThemedButton
          {...button}
          title={t('buzzListScreen.buttons.deleteLabel')}
          onPress={() => setIsAsking(true)}
        />
        <ThemedButton
          {...button}
          title={t('buzzListScreen.buttons.markAsReadLabel')}
          onPress={selection.markAsRead}
        />
      </View>
      <ConfirmModal
        isVisible={isAsking}
        setModalVisible={() => setIsAsking(false)}
        confirmLabel={t('buzzListScreen.confirmDeleteAllModal.title')}
        callbackAction={() => {
          setIsAsking(false);
          selection.deleteSelected();
        }}
      />
    </View>
  );
};

const styles = StyleSheet.create({
  panel: {
    padding: moderateScale(14),
    backgroundColor: CV_UI_COLORS.WHITE,
    borderBottomWidth: 1,
    borderBottomColor: CV_UI_COLORS.GREY_90,
  },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: moderateScale(10), marginTop: moderateScale(12) },
  button: { flexGrow: 1 },
});

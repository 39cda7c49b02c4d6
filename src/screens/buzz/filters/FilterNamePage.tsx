import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { t } from '@/i18n';
import { Text } from '@/ui/basics/Text';
import { Touchable } from '@/ui/basics/Touchable';
import { TextField } from '@/ui/forms/TextField';
import { ModalPage } from '@/ui/modals/ModalScreen';
import { fontSizes, scaling, TOUCH_SIZE } from '@/ui/theme';

interface FilterNamePageProps {
  value: string;
  /** The name may stay as it is. */
  isModifying: boolean;
  /** Of the filters that may be overwritten. */
  names: readonly string[];
  onValid: (name: string) => void;
  onClose: () => void;
}

export const FilterNamePage = ({ value, isModifying, names, onValid, onClose }: FilterNamePageProps) => {
  const [text, setText] = useState(value);
  const label = t('buzzListScreen.buzzFilter.filterNameLabel');
  const canConfirm = text !== '' && (isModifying || text !== value);
  const confirm = () => canConfirm && onValid(text);
  return (
    <ModalPage
      title={label}
      canConfirm={canConfirm}
      onConfirm={confirm}
      onClose={onClose}
      contentStyle={styles.content}
    >
      <TextField
        autoFocus
        placeholder={label}
        value={text}
        onChangeText={setText}
        onSubmitEditing={confirm}
      />
      {[...new Set(names)]
        .filter((name) => name.toLowerCase().includes(text.toLowerCase()))
        .map((name) => (
          <Touchable key={name} style={styles.row} onPress={() => setText(name)}>
            <Text style={styles.name}>{name}</Text>
          </Touchable>
        ))}
    </ModalPage>
  );
};

const styles = StyleSheet.create({
  content: { padding: scaling.moderateScale(18) },
  row: { minHeight: TOUCH_SIZE, justifyContent: 'center' },
  name: { fontSize: fontSizes.XL },
});

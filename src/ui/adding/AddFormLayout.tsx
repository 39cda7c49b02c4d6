import type { ReactNode } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { CV_UI_COLORS } from '@/data/model/colors';
import { t } from '@/i18n';
import { Text } from '../basics/Text';
import { TextField } from '../forms/TextField';
import { HeaderLayout } from '../header/HeaderLayout';
import { fontSizes, getPrimaryColor, getSecondaryItemColor, layoutSizes, scaling } from '../theme';
import type { Adding, Draft } from './useDraft';

/** The colours of a form that belongs to a project; those of the client where the project is not known. */
export const formColors = (projectColor: string | undefined) => ({
  mainColor: projectColor ? getPrimaryColor(projectColor) : CV_UI_COLORS.EMPHASIS,
  secondaryColor: projectColor ? getSecondaryItemColor(projectColor) : CV_UI_COLORS.WHITE,
});

interface AddFormLayoutProps {
  title: string;
  mainColor: string;
  secondaryColor: string;
  draft: Draft;
  /** Runs with the check icon, once there is a name. Missing while the form lacks something else. */
  onConfirm?: Adding;
  children: ReactNode;
}

export const AddFormLayout = ({ title, draft, onConfirm, children, ...colors }: AddFormLayoutProps) => (
  <HeaderLayout
    headerTitle={title}
    leftIconName="close"
    leftIconFontSize={fontSizes.XXXXL}
    onLeftPress={draft.discard}
    rightIconName="check"
    rightIconFontSize={fontSizes.XXXXL}
    onRightPress={() => draft.confirm(onConfirm)}
    {...colors}
  >
    <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.form}>
      {children}
    </ScrollView>
  </HeaderLayout>
);

export const NameField = ({ draft, ...props }: { draft: Draft; placeholder: string; maxLength: number }) => (
  <>
    <TextField
      {...draft.field}
      {...props}
      value={draft.name}
      onChangeText={draft.setName}
      containerStyle={styles.field}
    />
    {draft.isRejected && (
      <Text role="alert" style={styles.error}>
        {t('addModal.emptyFieldErrorMessage')}
      </Text>
    )}
  </>
);

const styles = StyleSheet.create({
  form: { alignItems: 'center', padding: scaling.moderateScale(15) },
  field: { width: layoutSizes.TEXT_INPUT_WIDTH },
  error: { width: layoutSizes.TEXT_INPUT_WIDTH, color: CV_UI_COLORS.RED_MSG, fontSize: fontSizes.LXL },
});

import { type ReactNode, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { WonBadge } from '@/data/model/server';
import { setAppIconBadge } from '@/platform/appIconBadge';
import { copyText } from '@/platform/clipboard';
import { showAlert } from '@/platform/showAlert';
import { useBadgePopup } from '@/shell/badgePopup';
import { logError } from '@/shell/logError';
import { pushMessaging, usePushNotifications } from '@/shell/push';
import { apiOrigin, getEnvVariable } from '@/shell/settings';
import { appVersion, fetchStoreVersion } from '@/shell/update/appStore';
import { ScrollView } from '@/ui/basics/ScrollView';
import { Text } from '@/ui/basics/Text';
import { ThemedButton } from '@/ui/buttons/ThemedButton';
import { TextField } from '@/ui/forms/TextField';
import { BackLayout } from '@/ui/header/BackLayout';
import { sectionStyles } from '@/ui/sections/sectionStyles';
import { fontFamilies, fontSizes, scaling } from '@/ui/theme';
import { MISSING, updateVerdict, writeFlag, writeJson } from './debugTexts';

const { moderateScale } = scaling;

const sampleBadge: WonBadge = {
  badgeId: 'ces_2019',
  progress: 1,
  unlockedLevel: 1,
  title: 'CES 2019',
  description: '',
  icon: `${apiOrigin}/images/badges/ces_2019-1.png`,
  nextLevelDescription: null,
};

interface ToolProps {
  title: string;
  button?: string;
  action?: () => unknown;
  children?: ReactNode;
}

const Tool = ({ title, button, action, children }: ToolProps) => (
  <View style={[sectionStyles.sectionContainerSeparator, styles.tool]}>
    <Text role="heading" style={styles.title}>
      {title}
    </Text>
    {children}
    {button && (
      <ThemedButton size="S" title={button} onPress={() => Promise.resolve(action?.()).catch(logError)} />
    )}
  </View>
);

const CopiedText = ({ title, text }: { title: string; text: string }) => (
  <Tool title={title} button="COPY" action={() => copyText(text)}>
    <Text selectable style={styles.text}>
      {text || MISSING}
    </Text>
  </Tool>
);

const Versions = () => {
  const [storeVersion, setStoreVersion] = useState<string>();
  useEffect(() => void fetchStoreVersion().then(setStoreVersion), []);
  return (
    <Tool title="Version">
      <Text style={styles.text}>storeVersion: {storeVersion || MISSING}</Text>
      <Text style={styles.text}>appVersion: {appVersion || MISSING}</Text>
      <Text style={styles.text}>IS_PROD: {writeFlag(getEnvVariable('IS_PROD') === 'true')}</Text>
      <Text style={styles.text}>
        La page de redirection vers les store doit être afficher: {updateVerdict(storeVersion, appVersion)}
      </Text>
    </Tool>
  );
};

/** For those who build and test the app, so its texts are not translated. */
export const PushNotificationsDebugScreen = () => {
  const { fcmToken, notificationOpen } = usePushNotifications();
  const badgePopup = useBadgePopup();
  const [badgeNumber, setBadgeNumber] = useState('0');
  return (
    <BackLayout title="Push Notifications">
      <ScrollView>
        <CopiedText title="TOKEN" text={fcmToken} />
        {notificationOpen && <CopiedText title="OPENED NOTIFICATION" text={writeJson(notificationOpen)} />}
        <Tool
          title="SET BADGE NUMBER"
          button="SET"
          action={() => setAppIconBadge(Number.parseInt(badgeNumber, 10) || 0)}
        >
          <TextField
            aria-label="Badge number"
            keyboardType="numeric"
            value={badgeNumber}
            onChangeText={setBadgeNumber}
          />
        </Tool>
        <Tool
          title="DISPLAY NEW CES BADGE"
          button="DISPLAY"
          action={() => badgePopup.display({ badgeIds: [sampleBadge] })}
        />
        <Tool
          title="REQUEST NOTIFICATION PERMISSION"
          button="PERMISSION"
          action={() => pushMessaging?.requestPermission()}
        />
        <Tool
          title="hasPermission"
          button="hasPermission"
          action={async () => showAlert((await pushMessaging?.getPermission()) ?? MISSING)}
        />
        <Tool
          title="isDeviceRegisteredForRemoteMessages"
          button="deviceRegistered"
          action={() => showAlert(String(pushMessaging?.isRegistered() ?? false))}
        />
        <Versions />
      </ScrollView>
    </BackLayout>
  );
};

const styles = StyleSheet.create({
  tool: { gap: moderateScale(10), paddingVertical: moderateScale(15), paddingHorizontal: moderateScale(20) },
  title: { fontFamily: fontFamilies.MAIN_BOLD, fontSize: fontSizes.XL },
  text: { fontSize: fontSizes.LXXXL },
});

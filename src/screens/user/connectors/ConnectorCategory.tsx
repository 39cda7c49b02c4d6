import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Connector } from '@/data/model/connectors';
import { removeSubscriptionToConnector } from '@/data/store/accounts/connectors.records';
import { t } from '@/i18n';
import { logError } from '@/shell/logError';
import type { ProviderName } from '@/shell/pendingAuthorisation';
import { useApiData } from '@/shell/requests';
import { Icon } from '@/ui/basics/Icon';
import { Text } from '@/ui/basics/Text';
import { Touchable } from '@/ui/basics/Touchable';
import { ThemedButton } from '@/ui/buttons/ThemedButton';
import { ProviderLogo } from '@/ui/connectors/ProviderLogo';
import { useConnector } from '@/ui/connectors/useConnector';
import { sectionStyles } from '@/ui/sections/sectionStyles';
import { fontSizes, scaling, THEME_COLORS } from '@/ui/theme';

const { moderateScale } = scaling;

export interface CategoryProps {
  connectorType: ProviderName;
  /** Missing where the service doesn't offer it. */
  connector: Connector | undefined;
  /** The user has just come back from authorising it. */
  providerHasBeenAuth: boolean;
}

export const providerLabel = (name: ProviderName) => t(`userScreen.connectors.${name}Label`);

/** One provider, with the button that connects it. What can be done with it unfolds below. */
export const ConnectorCategory = ({
  connectorType,
  connector,
  providerHasBeenAuth,
  children,
}: CategoryProps & { children: ReactNode }) => {
  const { run, modifying, isConnected } = useApiData({ modifiers: [removeSubscriptionToConnector] });
  const { authorise, isBusy } = useConnector();
  const [categoryIsOpen, setCategoryIsOpen] = useState(providerHasBeenAuth);
  const isAuthenticated = !!connector?.isAuthenticated;
  const isOpen = isAuthenticated && categoryIsOpen;
  const label = providerLabel(connectorType);

  const onConnectBtnPress = () => {
    if (!connector) return;
    if (isAuthenticated) run('removeSubscriptionToConnector', { connectorId: connector.id });
    else authorise(connector).catch(logError);
  };

  return (
    <View role="group" aria-label={label} style={sectionStyles.sectionContainerSeparator}>
      <View style={styles.header}>
        <Touchable
          aria-expanded={isOpen}
          disabled={!isAuthenticated}
          style={styles.line}
          onPress={() => setCategoryIsOpen(!isOpen)}
        >
          <Icon
            name={isOpen ? 'expand-less' : 'expand-more'}
            size={fontSizes.XXXL}
            color={isAuthenticated ? THEME_COLORS.TEXT_NORMAL : THEME_COLORS.TEXT_INACTIVE}
          />
          <ProviderLogo name={connectorType} />
          <Text style={styles.label}>{label}</Text>
        </Touchable>
        <ThemedButton
          title={t(
            isAuthenticated ? 'userScreen.connectors.logOutLabel' : 'userScreen.connectors.logInLabel',
          )}
          size="S"
          disabled={!connector || !isConnected || isBusy || modifying.removeSubscriptionToConnector}
          style={styles.button}
          onPress={onConnectBtnPress}
        />
      </View>
      {isOpen && children}
    </View>
  );
};

const styles = StyleSheet.create({
  // With large texts the button goes under the name.
  header: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'flex-end',
    paddingRight: moderateScale(15),
  },
  line: {
    flexGrow: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: moderateScale(10),
    paddingVertical: moderateScale(20),
    paddingHorizontal: moderateScale(10),
  },
  label: { flexShrink: 1, fontSize: fontSizes.XLX },
  button: { minWidth: moderateScale(110), marginVertical: moderateScale(10) },
});

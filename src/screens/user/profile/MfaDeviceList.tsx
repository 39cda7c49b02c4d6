import { useState } from 'react';
import { getMfaDevices } from '@/data/store/accounts/mfaDevices.records';
import { t } from '@/i18n';
import { type Load, useApiData } from '@/shell/requests';
import { IconButton } from '@/ui/buttons/IconButton';
import { WhenLoaded } from '@/ui/pages/WhenLoaded';
import { AddMfaDeviceModal } from './AddMfaDeviceModal';
import { MfaDeviceItem } from './MfaDeviceItem';

/** The devices that make codes for the user's sign-in. Its owner loads them. */
export const MfaDeviceList = ({ load }: { load: Load }) => {
  const { data, isConnected } = useApiData({ selectors: [getMfaDevices()] });
  const [isAdding, setIsAdding] = useState(false);
  return (
    <>
      <IconButton
        iconDef="add"
        size="XS"
        label={t('userScreen.profile.mfaDevices.addBtnLabel')}
        disabled={!isConnected}
        onPress={() => setIsAdding(true)}
      />
      <WhenLoaded load={load} isKnown={data.mfaDevices.length > 0} isInline>
        {data.mfaDevices.map((device) => (
          <MfaDeviceItem key={device.id} mfaDevice={device} />
        ))}
      </WhenLoaded>
      {isAdding && <AddMfaDeviceModal onClose={() => setIsAdding(false)} />}
    </>
  );
};

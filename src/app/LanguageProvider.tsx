import { type ReactNode, useCallback, useLayoutEffect } from 'react';
import type { RestClient } from '@/data/manager/RestClient';
import { useSelectors } from '@/data/manager/useSelectors';
import { getUser } from '@/data/store/accounts/user.records';
import { changeLanguage, getLanguage } from '@/i18n';
import { LanguageContext, type UpdateLanguage } from '@/shell/language';
import { logError } from '@/shell/logError';

interface Props {
  restClient: RestClient;
  children: ReactNode;
}

/** Keeps the texts and what the service answers in one language: the device's first, then the user's own. */
export const LanguageProvider = ({ restClient, children }: Props) => {
  const { user } = useSelectors([getUser()]);
  const preferred = user.preferences?.fullUiLanguage;

  const updateLanguage = useCallback<UpdateLanguage>(
    (language) => {
      restClient.setAcceptLanguage(language);
      changeLanguage(language).catch(logError);
    },
    [restClient],
  );

  useLayoutEffect(() => restClient.setAcceptLanguage(getLanguage()), [restClient]);
  // Before the effects of the views below, which ask the service for texts.
  useLayoutEffect(() => {
    if (preferred && preferred !== getLanguage()) updateLanguage(preferred);
  }, [preferred, updateLanguage]);

  return <LanguageContext value={updateLanguage}>{children}</LanguageContext>;
};

import { type TextKey, t } from '@/i18n';
import { useGlobalMessage } from '@/shell/globalMessage';
import { needsSocialLogin } from '@/shell/settings';
import { CV_UI_COLORS } from '@/ui/theme';

/** Gives a check that tells those who have no password here where to go instead, and whether it had to. */
export const useExclusiveDomainNotice = (notice: TextKey) => {
  const globalMessage = useGlobalMessage();
  return (email: string) => {
    if (!needsSocialLogin(email)) return false;
    globalMessage.display({ message: t(notice), backgroundColor: CV_UI_COLORS.COMPLEMENTARY });
    return true;
  };
};

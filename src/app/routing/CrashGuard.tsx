import { Component, type ReactNode, useEffect, useState } from 'react';
import { useLocation } from 'react-router';
import { t } from '@/i18n';
import { useOnDrawerChange } from '@/shell/drawer';
import { logError } from '@/shell/logError';
import { homeRoute } from '@/shell/routes';
import { BackLayout } from '@/ui/header/BackLayout';
import { HeaderLayout } from '@/ui/header/HeaderLayout';
import { TryAgain } from '@/ui/pages/TryAgain';

/** Nothing lies behind the home: from there the side bar leads on. */
const HomeLayout = ({ children }: { children: ReactNode }) => {
  const onDrawerChange = useOnDrawerChange();
  return (
    <HeaderLayout
      headerTitle={t('header.title.home')}
      leftIconName="dehaze"
      onLeftPress={() => onDrawerChange(true)}
    >
      {children}
    </HeaderLayout>
  );
};

const CrashedScreen = ({ retry }: { retry: () => void }) => {
  const { key, pathname } = useLocation();
  const [crashedKey] = useState(key);
  // The next place may be one of the same screen, such as another project.
  useEffect(() => {
    if (key !== crashedKey) retry();
  }, [key, crashedKey, retry]);

  const notice = <TryAgain message={t('failures.crash')} onPress={retry} />;
  if (pathname === homeRoute.getPathname()) return <HomeLayout>{notice}</HomeLayout>;
  return <BackLayout>{notice}</BackLayout>;
};

/** A screen that can't be drawn takes nothing else with it. */
export class CrashGuard extends Component<{ children: ReactNode }> {
  override state = { hasCrashed: false, tries: 0 };

  static getDerivedStateFromError() {
    return { hasCrashed: true };
  }

  override componentDidCatch(error: unknown) {
    logError(error);
  }

  retry = () => this.setState({ hasCrashed: false, tries: this.state.tries + 1 });

  override render() {
    const { hasCrashed, tries } = this.state;
    return hasCrashed ? <CrashedScreen key={tries} retry={this.retry} /> : this.props.children;
  }
}

import { BackHeader } from './BackHeader';

/** Stands in for a screen that is still to be built, so that every link leads somewhere and back. */
export const ScreenToCome = ({ title }: { title: string }) => <BackHeader title={title} />;

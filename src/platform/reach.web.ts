import type { ViewProps } from 'react-native';

// Browsers know no `hitSlop`, but a touch of this box counts for the element that it belongs to.
const RULE =
  '[data-reach]::before { content: ""; position: absolute; z-index: -1; inset: min(0px, 50% - 22px); }';
globalThis.document?.head.append(Object.assign(document.createElement('style'), { textContent: RULE }));

const reaching = { dataSet: { reach: '' } } as ViewProps;

export const useReach = (_onLayout: ViewProps['onLayout']): Pick<ViewProps, 'onLayout' | 'hitSlop'> =>
  reaching;

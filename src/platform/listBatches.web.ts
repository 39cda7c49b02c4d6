// @ts-expect-error Only the browser's version still has it.
import { InteractionManager } from 'react-native';

const FRAME = 16;

/** Without a deadline, a `FlatList` draws its next rows only when the browser is idle, which may take seconds. */
export const drawListsPromptly = (): void => InteractionManager.setDeadline(FRAME);

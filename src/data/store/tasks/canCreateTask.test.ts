import { expect, it } from 'vitest';
import { permissionLevel } from '@/data/model';
import { canCreateTask } from './canCreateTask';

const { limitedWrite, readOnly, limitedReadOnly, administrator } = permissionLevel;

/** The answers are those with the fallbacks false and true. */
it.each([
  [{ profileType: limitedWrite }, [true, true]],
  [{ profileType: readOnly, allowCreateTaskReadonly: true }, [true, true]],
  [{ profileType: readOnly, allowCreateTaskLimitedReadonly: true }, [false, false]],
  [{ profileType: limitedReadOnly, allowCreateTaskLimitedReadonly: true }, [true, true]],
  [{ profileType: administrator }, [false, true]],
])('%o gives %o', (project, expected) => {
  expect([false, true].map((fallback) => canCreateTask(project, fallback))).toEqual(expected);
});

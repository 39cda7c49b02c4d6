import { permissionLevel } from '@/data/model/permissions';
import type { Level } from '@/data/model/server';
import { type TextKey, t } from '@/i18n';

export const PERMISSION_LABEL_KEYS: Record<Level, TextKey> = {
  [permissionLevel.administrator]: 'permissions.administratorPermissionLabel',
  [permissionLevel.write]: 'permissions.writePermissionLabel',
  [permissionLevel.limitedWrite]: 'permissions.limitedWritePermissionLabel',
  [permissionLevel.readOnly]: 'permissions.readOnlyPermissionLabel',
  [permissionLevel.limitedReadOnly]: 'permissions.limitedReadOnlyPermissionLabel',
  [permissionLevel.disabled]: 'permissions.disabledPermissionLabel',
};

/** Empty for a level that the service has learnt since. */
export const permissionText = (level: Level) =>
  level in PERMISSION_LABEL_KEYS ? t(PERMISSION_LABEL_KEYS[level]) : '';

import { permissionLevel, permissionsEdit } from '@/data/model/permissions';
import type { Level } from '@/data/model/server';

/** Which fields of a task the user may change, beside its progress. */
export function getWhatRights(level: Level, completion: number, isConnected: boolean) {
  const canPrioritise = permissionsEdit.includes(level) && completion !== 100;
  return {
    canPrioritise,
    canHide: level === permissionLevel.administrator,
    canMove: canPrioritise && isConnected,
  };
}

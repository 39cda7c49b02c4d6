import { permissionLevel } from '@/data/model/permissions';
import type { Level } from '@/data/model/server';

const { administrator, write } = permissionLevel;

/** Whether somebody may add to a project, and not only work on the tasks that are there. */
export const canEditProject = (level: Level | undefined) => level === administrator || level === write;

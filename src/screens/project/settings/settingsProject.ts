import { permissionLevel } from '@/data/model/permissions';
import type { getProjectDef } from '@/data/store/projects/projects';

export type SettingsProject = NonNullable<ReturnType<typeof getProjectDef>>;

export interface SectionProps {
  project: SettingsProject;
}

export const isAdministrator = ({ profileType }: Pick<SettingsProject, 'profileType'>) =>
  profileType === permissionLevel.administrator;

/** A project is changed under the account that it belongs to, which need not be the user's. */
export const ofProject = ({ id, account }: SettingsProject) => ({ accountId: account, projectId: id });

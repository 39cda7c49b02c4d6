import { toHexColor } from '@/ui/avatars/ProjectAvatar';
import { Icon } from '@/ui/basics/Icon';
import { scaling } from '@/ui/theme';

export const MARK_SIZE = 20;

/** Whether a project is for work or private, in its colour. */
export const ProjectMark = ({ project }: { project: { isPro?: boolean; projectColor?: string | null } }) => (
  <Icon
    name={project.isPro ? 'work' : 'person'}
    size={scaling.moderateScale(MARK_SIZE)}
    color={toHexColor(project.projectColor)}
  />
);

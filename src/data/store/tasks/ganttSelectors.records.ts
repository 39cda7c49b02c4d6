import { selector } from '@/data/manager/records';
import type { Store } from '@/data/manager/storeTypes';
import type { Member, Project } from '@/data/model';
import type { Id } from '@/data/model/server';
import { getProjectAssignedMembers, getProjectMembers } from '../projects/projectMembers';
import { getProjectDef } from '../projects/projects';
import { getGanttTasks } from './taskDetail';

const readGantt = (store: Store, project: Project | undefined) => ({
  tasks: getGanttTasks(store, project),
  links: store.collections.get('links').getEntities(project?.linksIds),
  tasklists: store.collections.get('tasklists').getEntities(project?.tasklistsIds),
});

/** Takes the id of the project. */
export const getGantt = selector(({ store, param }: { store: Store; param: Id }) =>
  readGantt(store, store.collections.get('projects').getEntity(param)),
);

function getProjectsIn({ root, collections }: Store, parentItemId: Id | null | undefined) {
  const items = collections.get('items');
  const ids = parentItemId
    ? items.getEntities(items.getEntity(parentItemId)?.itemsIds).flatMap(({ project }) => project ?? [])
    : root.getEntity().projectsIds;
  return collections.get('projects').getEntities(ids);
}

/** Each person once, as the last project has them; those who can't sign in come first. */
function onceEach<Person extends Pick<Member, 'id' | 'relatedUser'>>(members: readonly Person[]) {
  const people = [
    ...new Map(members.map((member) => [member.relatedUser?.id ?? member.id, member])).values(),
  ];
  return [
    ...people.filter(({ relatedUser }) => !relatedUser),
    ...people.filter(({ relatedUser }) => relatedUser),
  ];
}

/** The projects of a folder, or all of the user's. */
export const getCrossProjectGantt = selector(
  ({ store, param }: { store: Store; param: { parentItemId?: Id | null } | undefined }) => {
    const projects = getProjectsIn(store, param?.parentItemId).map((project) => {
      const gantt = readGantt(store, project);
      return {
        ...getProjectDef(store, project)!,
        ...gantt,
        tasks: project.calendar?.workHours
          ? gantt.tasks
          : gantt.tasks.map((task) => ({ ...task, timelogs: [] })),
        projectMembers: getProjectMembers(store, project),
        assignedMembers: getProjectAssignedMembers(store, project),
      };
    });
    return {
      projects,
      projectsMembers: onceEach(
        projects.flatMap(({ id, projectMembers }) =>
          projectMembers.map(({ member }) => ({ ...member, firstProjectId: id })),
        ),
      ),
      projectsAssignedMembers: onceEach(
        projects.flatMap(({ assignedMembers }) => assignedMembers.map(({ member }) => member)),
      ),
    };
  },
);

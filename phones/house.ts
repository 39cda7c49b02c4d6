import { aProject, aTask, emma, world } from '../service/testing';

export const paint = aTask({ name: 'Paint', members: [emma], actions: ['Buy a brush'] });
const house = aProject({ name: 'House', tasks: [paint] });
export const taskLink = `corvanta://task/?projectId=${house.id}&taskId=${paint.id}`;

/** The service of most journeys: one folder, one project, one task. */
export const withHouse = () => ({ world: world({ folders: [{ name: 'Clients', projects: [house] }] }) });

/** For the journeys through the seed `team`. */
export const emmaOfTeam = { id: 'user-1' };

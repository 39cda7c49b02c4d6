import { addItem, addProject, addTask, addTasklist, addUser } from '../make';
import type { Seed } from '.';

const projects = {
  'Quayside Library': ['Read the brief', 'Measure the site', 'Draw the reading room'],
  'House move': ['Sort the books', 'Order the van'],
};

export const tiny: Seed = (state, { password }) => {
  const emma = addUser(state, {
    firstName: 'Emma',
    lastName: 'Hart',
    email: 'emma.hart@tidewell.example',
    password,
  });
  for (const [name, tasks] of Object.entries(projects)) {
    const project = addProject(state, emma, { name, timezone: 'Europe/London' });
    addItem(state, emma, { project: project.id });
    const tasklist = addTasklist(state, project, { name: 'To do' });
    for (const task of tasks) addTask(state, tasklist, { name: task, createdBy: emma.id });
  }
};

import type { Language, Text } from '../http/texts';
import { addItem, addProject, addTask, addTasklist } from '../make';
import type { State, User } from '../state';

const folder: Text = { en: 'Project examples', fr: 'Exemples de projets' };
const project: Text = { en: 'Plan an opening day', fr: "Organiser une journée d'inauguration" };
const lists: { name: Text; tasks: Text[] }[] = [
  {
    name: { en: 'Before', fr: 'Avant' },
    tasks: [
      { en: 'Choose a date', fr: 'Choisir une date' },
      { en: 'Invite the guests', fr: 'Inviter les invités' },
      { en: 'Order the food', fr: 'Commander le buffet' },
    ],
  },
  {
    name: { en: 'On the day', fr: 'Le jour même' },
    tasks: [
      { en: 'Put up the signs', fr: 'Installer les panneaux' },
      { en: 'Open the doors', fr: 'Ouvrir les portes' },
    ],
  },
];

/** What somebody new finds: a folder with a small project to try things on. */
export const addExamples = (state: State, user: User, language: Language) => {
  const parent = addItem(state, user, { name: folder[language] });
  const example = addProject(state, user, { name: project[language] });
  addItem(state, user, { project: example.id, parent: parent.id });
  for (const { name, tasks } of lists) {
    const tasklist = addTasklist(state, example, { name: name[language] });
    for (const task of tasks) addTask(state, tasklist, { name: task[language], createdBy: user.id });
  }
};

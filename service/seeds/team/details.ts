/*
 * Dresses up a finished project with labels, comments, actions, attachments, flags and reminders.
 * For the first four and for confidentiality, a separate random share of the tasks is drawn, so
 * one task can get several kinds and another none. The tasks need their completion, members and
 * plan beforehand, since these decide which actions are done, who carries them out and what
 * becomes a milestone or gets a reminder. Times are counted back from today, and the random
 * choices come from the shared dice in the order of the code.
 */
import type * as Server from '@/data/model/server';
import { addAction, addAttachment, addComment } from '../../make';
import { newId, type Project, type State, type Task, type User } from '../../state';
import { daysOf } from '../days';
import { aFile } from '../files';
import type { World } from './projects';

/**
 * Leaving out the third item means the label is visible. `addDetails` fills in that default and
 * hands out visible labels only.
 */
const LABELS: [name: string, color: Server.Color, isVisible?: boolean][] = [
  ['Urgent', 'EA006B'],
  ['Waiting for the client', 'FFCA00'],
  ['Heritage', 'A1705E'],
  ['Fire safety', 'FF6A00'],
  ['Energy', '00E38F'],
  ['Cost', '0056FF'],
  ['Site visit', '33CCFF'],
  ['', 'B900FF'],
  ['Phase 1', 'B6B1AF', false],
];

/**
 * There are exactly 25 texts, as many as the first commented task receives, and no text is used
 * twice on a task. With one text fewer, the last draw for that task would have nothing to pick
 * from.
 */
const COMMENTS = [
  'The client likes the second version best. Shall we go on with that one?',
  'I have put the new measurements into the drawing. The niche is 4 cm narrower than we thought.',
  'Can we do this after the site visit on Thursday?',
  'The glass supplier needs six weeks. We should order before the end of the month.',
  'Looks good to me.',
  'The façade has to stay as it is: heritage office, see their letter.',
  'Two bids are in, the third one comes tomorrow.',
  'Please check the fire door. It opens the wrong way.',
  'Done, except for the north side. It was raining.',
  'Who has the key to the cellar?',
  "I'd keep the old handrail and only repaint it.",
  'The engineer says the beam holds.',
  'See https://tidewell.example/standards and https://tidewell.example/details for both ways to do it.',
  'Let us talk about this on Monday, it is quicker than writing.',
  'The price went up by 3%. Still within the budget.',
  'The samples have come. They are on the table by the window.',
  'The neighbours have been told about the noise.',
  'We still need the fire officer to sign this.',
  'I can take this over from Wednesday on.',
  'The scaffolding stays for two more weeks.',
  'Is the drawing in the folder the latest one?',
  'The electrician would like to start a day earlier.',
  'Oak is out of stock. Would ash do?',
  'Photos of the roof follow tonight.',
  'Thanks, that settles it.',
];

const ACTIONS = [
  'Call the supplier',
  'Ask for a second price',
  'Update the drawing',
  'Send it to the client',
  'Check the glass thickness',
  'Take photographs',
  'Book a meeting room',
  'Print two copies',
  'Ask Priya about the load',
  'File the answer',
];

const FILES = [
  'Floor plan.pdf',
  'Façade north.png',
  'Glass samples.csv',
  'Meeting notes.txt',
  'Site photograph.png',
  'Price list.csv',
  'Letter from the heritage office.pdf',
];

/**
 * A formatted comment, stored as JSON in the text of an ordinary one. The bold range covers the 12
 * characters of "Three things", so it has to be adapted when the sentence changes.
 */
const MEMO = {
  blocks: [
    {
      text: 'Three things before we order:',
      data: {},
      depth: 0,
      inlineStyleRanges: [{ offset: 0, length: 12, style: 'BOLD' }],
      entityRanges: [],
    },
    {
      text: 'colour, thickness and delivery time.',
      data: {},
      depth: 0,
      inlineStyleRanges: [],
      entityRanges: [],
    },
  ],
};

/**
 * Matches on the user's own member id. Project members who have no user drop out, so they never
 * become authors.
 */
const usersOf = (state: State, project: Project): User[] =>
  [...state.users.values()].filter((user) => project.members.some(({ id }) => id === user.member));

/** What people leave on tasks: comments, actions, files and labels. Newer than what some of them have seen. */
export const addDetails = ({ state, dice, users }: World, project: Project) => {
  const { ago } = daysOf(state);
  const tasks = project.gantt.map((id) => state.tasks.get(id)!);
  const authors = usersOf(state, project);
  // Rounds up, so even a small project gets at least one task of each share: 0.02 of 30 tasks is
  // 0.6 and becomes 1.
  const someTasks = (share: number) => dice.some(tasks, Math.ceil(tasks.length * share));

  project.labels = LABELS.map(([name, color, isVisible = true]) => ({
    id: newId(state, 'label'),
    name,
    color,
    isVisible,
  }));
  const labels = project.labels.filter((label) => label.isVisible).map(({ id }) => id);
  // The first task drawn asks for as many labels as there are visible ones, to show a full row;
  // the others get one to three.
  for (const [index, task] of someTasks(0.22).entries()) {
    task.labels = dice.some(labels, index === 0 ? labels.length : dice.between(1, 3));
  }

  const comment = (task: Task, count: number) => {
    // Counts down so that the oldest comment is added first. The random part is at most 0.8 days
    // and the step 0.9, so the order never flips: with three comments the ages are 2.7 to 3.5, 1.8
    // to 2.6 and 0.9 to 1.7 days. The last round leaves the newest time in `lastModifiedComments`.
    for (let left = count; left > 0; left--) {
      const createdAt = ago(left * 0.9 + dice.between(0, 8) / 10);
      const unsaid = COMMENTS.filter((text) => task.comments.every((said) => said.text !== text));
      addComment(state, task, { text: dice.pick(unsaid), createdBy: dice.pick(authors).id, createdAt });
      task.lastModifiedComments = createdAt;
    }
  };
  for (const [index, task] of someTasks(0.125).entries()) {
    comment(task, index === 0 ? 25 : dice.between(1, 3));
    // This and the next special case depend on the size of the project: the share yields a second
    // task from 9 tasks on and a third from 17.
    if (index === 1) task.comments[0]!.text = JSON.stringify(MEMO);
    if (index === 2) {
      const [latest] = task.comments;
      latest!.isPinned = true;
      latest!.isDescription = true;
      // The description is a copy of the pinned comment's text, so the two have to be changed
      // together.
      task.description = latest!.text;
    }
    for (const user of authors) {
      // Comments newer than this time are unread for the user. Whoever is not lucky gets no entry
      // at all.
      if (dice.isLucky(0.6)) task.lastSeen[user.id] = { comments: ago(dice.between(0, 4)) };
    }
  }

  for (const task of someTasks(0.14)) {
    const people = task.members.map(({ id }) => id);
    for (const name of dice.some(ACTIONS, dice.between(2, 6))) {
      const done = task.completion === 100 || dice.isLucky(0.33);
      // The null lets an action belong to nobody and also keeps the list from being empty when the
      // task has no members.
      addAction(state, task, { name, done, member: dice.pick([...people, null]), createdAt: ago(25) });
    }
    task.lastModifiedActions = ago(dice.between(1, 20));
  }

  for (const task of someTasks(0.06)) {
    const uploadedAt = ago(dice.between(1, 40));
    addAttachment(state, task, aFile(dice.pick(FILES)), { uploadedBy: dice.pick(authors).id, uploadedAt });
    task.lastModifiedAttachments = uploadedAt;
  }

  for (const task of someTasks(0.02)) task.isConfidential = task.completion < 100;
  // The first three tasks with the planning mode `f`, in the order of `gantt`, become milestones;
  // the flag is set to false on the rest of them.
  for (const [index, task] of tasks.filter((planned) => planned.planningMode === 'f').entries()) {
    task.isMilestone = index < 3;
  }
  // The two draws are independent: a task can have a reminder of its own, one for Emma, both or
  // neither.
  for (const task of tasks.filter((planned) => planned.start && planned.completion < 100)) {
    if (dice.isLucky(0.1)) task.reminderOffset = dice.pick([-96, -4, 0, 4, 1000, 2000]);
    if (dice.isLucky(0.1)) task.reminders[users.emma.id] = { offset: dice.pick([-96, -4, 0]), date: null };
  }
};

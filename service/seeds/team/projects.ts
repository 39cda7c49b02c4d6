/*
 * Turns the plan of a project into a project with people, task lists and tasks. `buildProject`
 * creates it, has `fillProject` add the lists and then puts an item into the side bars; archiving
 * comes at the end. Within a list the done tasks are made first and the open ones after them, and
 * `planner` gives them their times. The days off of the creator's account are copied into the
 * project, so they must be set beforehand.
 */
import { permissionLevel } from '@/data/model/permissions';
import type * as Server from '@/data/model/server';
import { siblingsOf, takeOut } from '../../changes/items';
import { addItem, addProject, addTask, addTasklist } from '../../make';
import type { Project, State, Tasklist } from '../../state';
import { daysOf, TIMEZONE } from '../days';
import type { Dice } from '../dice';
import { addPicture } from '../files';
import type { Users } from '../users';
import { planner, type Stage, stagesFor } from './plans';
import type { ProjectPlan, TasklistPlan } from './table';
import type { Work } from './titles';

export interface World {
  state: State;
  users: Users;
  dice: Dice;
}

const { disabled, readOnly } = permissionLevel;

/**
 * Titles come either as a fixed list, kept in its order, or as each step combined with each thing
 * and shuffled: 4 steps and 5 things make 20 titles. A list cannot get more tasks than it has
 * titles.
 */
const titlesOf = (dice: Dice, work: Work | readonly string[]): readonly string[] =>
  'steps' in work
    ? dice.shuffled(work.steps.flatMap((step) => work.things.map((thing) => `${step} ${thing}`)))
    : work;

/** Who is on a task: mostly one or two of those who work on the project, sometimes nobody. */
const crew = (dice: Dice, project: Project, isEmmas: boolean | null, emma: Server.Id) => {
  // With null, Emma is drawn like the others. With true or false she is left out of the draw, and
  // true puts her in front, so she is never on a task twice.
  const workers = project.members
    .filter(({ id, level }) => level !== disabled && level !== readOnly && (isEmmas === null || id !== emma))
    .map(({ id }) => id);
  // The repeated numbers are weights: three of the seven entries ask for one person, two for two
  // people.
  const chosen = dice.some(workers, dice.pick([0, 1, 1, 1, 2, 2, 3]));
  return [...(isEmmas ? [emma] : []), ...chosen].map((id) => ({ id, unit: null, pricing: null }));
};

const fillProject = ({ state, users, dice }: World, project: Project, given: ProjectPlan) => {
  const { ago } = daysOf(state);
  const { plan, planDone } = planner(state, dice, project, given.pace ?? {});
  const emma = users.emma.member;
  const authors = Object.keys(given.members).map((key) => users[key as keyof Users].id);
  const total = given.tasklists.reduce((sum, { done, open }) => sum + done + open, 0);
  let ofEmma = given.ofEmma ?? 0;

  const add = (tasklist: Tasklist, name: string, stage: Stage | 'done', completedAt?: Server.Instant) => {
    // Counts down on open tasks only, as the check for `done` stops before the subtraction. With
    // `ofEmma` at 2, the first two open tasks are hers and later ones are not.
    const isEmmas = given.ofEmma === undefined ? null : stage !== 'done' && ofEmma-- > 0;
    // The age falls from 200 days towards 120 as the task numbers rise. Done tasks were completed
    // less than 112 days ago, so none is finished before it was created.
    const createdAt = ago(200 - (80 * project.lastNumber) / total);
    const task = addTask(state, tasklist, {
      name,
      createdBy: dice.pick(authors.slice(0, 4)),
      createdAt,
      lastModified: completedAt ?? createdAt,
      members: crew(dice, project, isEmmas, emma),
      isImportant: stage !== 'done' && project.isPro && dice.isLucky(0.06),
      ...(completedAt && { completion: 100, completedAt, lastModifiedCompletion: completedAt }),
    });
    if (stage === 'done') return planDone(task);
    task.completion = dice.isLucky(0.2) ? dice.between(1, 9) * 10 : 0;
    plan(task, stage);
  };

  const fill = ({ name, work, done, open }: TasklistPlan) => {
    const tasklist = addTasklist(state, project, { name });
    const titles = titlesOf(dice, work);
    // Later titles were finished longer ago: with ten done tasks the first is 2 to 11.9 days back
    // and the last 101 to 110.9.
    titles.slice(0, done).forEach((title, index) => {
      add(tasklist, title, 'done', ago(2 + (110 * (index + dice.between(0, 9) / 10)) / done));
    });
    const stages = stagesFor(dice, open);
    titles.slice(done, done + open).forEach((title, index) => {
      add(tasklist, title, stages[index]!);
    });
  };
  given.tasklists.forEach(fill);
};

/** A project with its people and its tasks, in the side bar of everybody who sees it. */
export const buildProject = (world: World, given: ProjectPlan, folderOfEmma: Server.Id | null): Project => {
  const { state, users } = world;
  const { ago } = daysOf(state);
  const people = Object.entries(given.members).map(([key, level]) => ({
    user: users[key as keyof Users],
    level,
  }));
  // The first key in `members` is the creator, so the order in the plan matters and it cannot be
  // empty.
  const creator = people[0]!.user;
  const project = addProject(state, creator, {
    name: given.name,
    color: given.color,
    timezone: TIMEZONE,
    offDays: [...state.accounts.get(creator.account)!.offDays],
    members: people.map(({ user, level }) => ({ id: user.member, level, assignedByDefault: false })),
    ...(given.hasPicture && {
      iconUrl: addPicture(state, `front-${state.projects.size + 1}`, 'front', given.color),
      displayIcon: true,
    }),
    ...given.settings,
  });
  fillProject(world, project, given);
  for (const { user, level } of people) {
    // Disabled people stay members of the project but get no item in their side bar.
    if (level === disabled) continue;
    const parent = user === users.emma ? folderOfEmma : null;
    const item = addItem(state, user, { project: project.id, color: given.color, parent });
    // The item is created first and then taken out of the list of its siblings, which removes it
    // from the side bar order.
    if (given.isArchived) takeOut(siblingsOf(state, item), item.id);
  }
  if (given.isArchived) {
    // The number of lists varies the date: a project with three lists was archived 63 days ago.
    project.archivedAt = ago(60 + project.tasklists.length);
    project.archivedBy = creator.id;
  }
  return project;
};

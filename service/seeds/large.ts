import type * as Server from '@/data/model/server';
import { timeUnitsKeys } from '@/data/time';
import { sendBuzz } from '../changes/buzzes';
import { derived, type Planned, workHoursOf } from '../changes/plans';
import {
  addAction,
  addAttachment,
  addComment,
  addItem,
  addMember,
  addProject,
  addTask,
  addTasklist,
  addTimelog,
  aLink,
} from '../make';
import { named, newId, type Project, type State, type Task, type User } from '../state';
import { daysOf } from './days';
import { aFile } from './files';
import type { Seed } from './seed';
import { addUsers } from './users';

/** What it holds follows from counters: the same size everywhere, and quick to make. */
const MEMBERS = 250;
const BUZZES = 5000;
const FOLDERS = 12;
const PROJECTS = 180;
const WORK = ['Check', 'Repair', 'Replace', 'Order', 'Measure', 'Clean', 'Report on'];
const THINGS = ['pump', 'valve', 'culvert', 'kerb', 'lamp post', 'guard rail', 'drain', 'joint', 'sign'];
const COLORS = ['0056FF', '00E38F', 'FF6A00', 'FFCA00', '89AFC0', 'B900FF', 'EA006B'];

const at = <Item>(list: readonly Item[], index: number): Item => list[index % list.length]!;
const nameOf = (index: number) => `${at(WORK, index)} ${at(THINGS, index * 5 + 1)} ${index + 1}`;

/** One plan for each day on which a task can begin, made once and shared by all tasks that begin then. */
const plansOf = (state: State, project: Project, days: number[]): Planned[] => {
  const workHours = workHoursOf(project);
  const { inDays, ago } = daysOf(state);
  const unit = timeUnitsKeys.days;
  return days.map((day) => {
    const asked = { date: inDays(day), offset: 0, unit };
    const start = { ...workHours.getCurrentOrNextWorkedTimeslot(asked, false), lastModified: ago(9) };
    const length = 1 + (Math.abs(day) % 4);
    return derived(state, workHours, {
      planningMode: 'sl',
      isAnytime: false,
      length,
      unit,
      start,
      finish: null,
    });
  });
};

const addNotes = (state: State, task: Task, owner: User) => {
  addAction(state, task, { name: 'Grease the pump' });
  addComment(state, task, { text: 'The pump is louder than last week.', createdBy: owner.id });
  addAttachment(state, task, aFile('Pump manual.txt'), { uploadedBy: owner.id });
};

interface Size {
  tasks: number;
  tasklists: number;
  isTimed?: boolean;
}

const fill = (state: State, project: Project, owner: User, { tasks, tasklists, isTimed }: Size) => {
  const { ago, inDays } = daysOf(state);
  const people = project.members.map(({ id }) => id);
  const days = Array.from({ length: 300 }, (_, index) => index - 60);
  const plans = plansOf(state, project, days);
  const lists = Array.from({ length: tasklists }, (_, index) =>
    addTasklist(state, project, { name: `Pumps ${index + 1}` }),
  );
  const createdAt = ago(90);
  const completedAt = ago(10);
  for (let index = 0; index < tasks; index++) {
    // A quarter of all tasks stands in the first list.
    const tasklist = index % 4 === 0 ? lists[0]! : at(lists, index);
    const isDone = index % 25 < 6;
    const memberId = at(people, index);
    const task = addTask(state, tasklist, {
      name: nameOf(index),
      createdBy: owner.id,
      createdAt,
      lastModified: createdAt,
      members: [{ id: memberId, unit: isTimed ? 'h' : null, pricing: null }],
      ...(index % 3 > 0 && at(plans, index * 7)),
      ...(isDone && { completion: 100, completedAt }),
    });
    if (!isTimed) continue;
    if (index % 60 === 0) addNotes(state, task, owner);
    for (let day = 0; day < 5; day++) {
      const periodDate = inDays((index % 60) - 30 + day);
      addTimelog(state, task, { memberId, periodDate, estimated: 4, startOffset: 36, finishOffset: 40 });
    }
    addTimelog(state, task, { memberId });
  }
};

/** Ties each planned task to the next one that begins after it. */
const addLinks = (state: State, project: Project, count: number) => {
  const planned = project.gantt.map((id) => state.tasks.get(id)!).filter((task) => task.start);
  planned.sort((one, other) => one.start!.date.localeCompare(other.start!.date));
  const step = Math.floor(planned.length / 6);
  for (const [index, task] of planned.slice(0, planned.length - step).entries()) {
    if (project.links.length === count) return;
    const next = planned[index + step]!;
    if (next.start!.date < task.finish!.date) continue;
    project.links.push(aLink(newId(state, 'link'), task, next));
  }
};

const addPeople = (state: State, emma: User): Server.Id[] => {
  const account = state.accounts.get(emma.account)!;
  return Array.from({ length: MEMBERS - 1 }, (_, index) => {
    const name = `Pump crew ${index + 1}`;
    return addMember(state, account, { name, email: `crew.${index + 1}@ringroad.example` }).id;
  });
};

/** Far more than a team has: for measuring, and for screens that must stay quick. */
export const large: Seed = (state, settings) => {
  const { emma, tom } = addUsers(state, settings);
  const people = addPeople(state, emma);
  const membersOf = (count: number, first: number): Project['members'] => [
    { id: emma.member, level: 4, assignedByDefault: false },
    { id: tom.member, level: 2, assignedByDefault: false },
    ...Array.from({ length: count - 2 }, (_, index) => ({
      id: at(people, first + index),
      level: 2 as const,
      assignedByDefault: false,
    })),
  ];

  const road = addProject(state, emma, { name: 'Ring Road Section B', members: membersOf(40, 0) });
  for (const user of [emma, tom]) addItem(state, user, { project: road.id, color: at(COLORS, 0) });
  fill(state, road, emma, { tasks: 5000, tasklists: 20, isTimed: true });
  addLinks(state, road, 1500);

  const folders = Array.from({ length: FOLDERS }, (_, index) =>
    addItem(state, emma, { name: `Region ${index + 1}` }),
  );
  for (let index = 0; index < PROJECTS; index++) {
    const project = addProject(state, emma, {
      name: `Pump station ${index + 1}`,
      members: membersOf(6, index),
    });
    addItem(state, emma, { project: project.id, color: at(COLORS, index), parent: at(folders, index).id });
    fill(state, project, emma, { tasks: 10 + ((index * index * 89) % 480), tasklists: 4 });
  }

  const { ago } = daysOf(state);
  for (let left = BUZZES; left > 0; left--) {
    const task = state.tasks.get(at(road.gantt, left))!;
    sendBuzz(state, [emma.id], {
      buzzType: 'ctp',
      fromUser: tom.id,
      createdAt: ago(left / 100),
      seen: left > 50,
      project: named(road),
      task: named(task),
    });
  }
};

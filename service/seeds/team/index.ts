/*
 * Builds the whole workspace by running the steps of the seed on one state, in an order that
 * matters. Users and their days off come first, then Emma's members, then the projects, which copy
 * days off from their creators, and at last what refers to finished projects. One dice goes
 * through the steps, so a draw added early changes the results of later ones.
 */
import { addExamples } from '../../changes/examples';
import { addItem } from '../../make';
import { daysOf, holidaysOf } from '../days';
import { dice } from '../dice';
import type { Seed } from '../seed';
import { addUsers } from '../users';
import { addBuzzes } from './buzzes';
import { addAbsences, addColleagues } from './colleagues';
import { addCustomFields } from './customFields';
import { addDetails } from './details';
import { addOddNames, addWeeklyMeeting } from './oddities';
import { addOptions } from './options';
import { buildProject, type World } from './projects';
import { folders, projectPlans } from './table';
import { addTimelogs } from './timelogs';

/** The workspace of an architects' studio in the middle of its work. */
export const team: Seed = (state, settings) => {
  const users = addUsers(state, settings);
  const world: World = { state, users, dice: dice(19) };
  const year = Number(daysOf(state).today.slice(0, 4));
  // Two years, because plans can reach past New Year. Below, each account gets an array of its
  // own, so a change to one leaves the others alone.
  const holidays = [...holidaysOf(year), ...holidaysOf(year + 1)];
  for (const user of Object.values(users)) state.accounts.get(user.account)!.offDays = [...holidays];

  addColleagues(state, users);
  addAbsences(state, users);
  addCustomFields(state, world.dice, users);

  const folderIds = new Map(folders.map((name) => [name, addItem(state, users.emma, { name }).id]));
  for (const plan of projectPlans) {
    const project = buildProject(world, plan, folderIds.get(plan.folder ?? '') ?? null);
    if (plan.name === 'Quayside Library') addOddNames(state, project);
    if (plan.name === 'Studio operations') addWeeklyMeeting(state, project, users.emma);
    // Comes after the weekly meeting, so its tasks can be drawn for comments and labels too.
    addDetails(world, project);
  }
  addExamples(state, users.joe, 'en');
  addTimelogs(world);
  addBuzzes(world);
  addOptions(world);
};

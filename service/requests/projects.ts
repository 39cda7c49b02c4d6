import { ITEMS_INPUTS_LENGTHS } from '@/data/model/items';
import { REMINDER_VALUES } from '@/data/model/tasks';
import { changeMetadata } from '@/data/rules/metadata';
import { projectAnswer } from '../answers/projects';
import { rowsFor } from '../answers/tasks';
import { withCustomValue } from '../changes/customValues';
import { moveProject } from '../changes/moveProject';
import { copyDisplayOptions, copyProject, createProject } from '../changes/newProjects';
import { planAnytime } from '../changes/plans';
import { archiveProject, deleteProject, restoreProject } from '../changes/projects';
import {
  color,
  flag,
  list,
  name,
  needed,
  oneOf,
  orNull,
  read,
  record,
  text,
  values,
  wholeNumber,
} from '../http/body';
import { forbidden, malformed, notFound, wrong } from '../http/refusals';
import { type Signed, signed } from '../http/requests';
import { texts } from '../http/texts';
import { isAdministrator, ownProject, readProject } from '../rights';
import { instant } from '../state';
import { ownAccount } from './accounts';

const projectName = name(ITEMS_INPUTS_LENGTHS.ADD_PROJECT_INPUT_LENGTH);
const unit = oneOf('d', 'h');
const reminder = orNull(oneOf(...REMINDER_VALUES));

const timezone = (value: unknown, key: string): string => {
  const zone = text(value, key);
  try {
    new Intl.DateTimeFormat('en', { timeZone: zone });
    return zone;
  } catch {
    throw wrong(texts.unknownZone);
  }
};

const settings = {
  name: projectName,
  isPro: flag,
  timezone,
  assignTaskCreator: flag,
  defaultUnit: orNull(unit),
  defaultPlanToday: flag,
  defaultTimelogUnit: unit,
  defaultReminderOffset: reminder,
  defaultUserReminderOffset: reminder,
  taskCustomFields: list(text),
  timelogCustomFields: list(text),
  iconUrl: orNull(text),
  displayIcon: flag,
  allowCreateTaskReadonly: flag,
  allowCreateTaskLimitedReadonly: flag,
};
const others = {
  isActive: flag,
  isSchedulingLocked: flag,
  customField: text,
  customValues: values,
  isVisible: flag,
  metadata: record({ newField: text, oldField: text, deletedField: text, field: text, value: text }),
};

/** A project that the user administers, asked for under the account that it belongs to. */
export const projectOfAccount = (ask: Signed<'account' | 'project'>) => {
  const project = ownProject(ask, ask.path.project);
  if (project.account !== ask.path.account) throw notFound();
  return project;
};

export const projectRequests = [
  signed('GET projects/:project/', (ask) => ({
    result: projectAnswer(ask, readProject(ask, ask.path.project)),
  })),

  signed('POST accounts/:account/projects/', (ask) => {
    const { state, user, language } = ask;
    ownAccount(ask, ask.path.account);
    const body = read(ask.body, {
      name: projectName,
      timezone,
      isPro: flag,
      color,
      id: text,
      template: text,
    });
    const { id, template, ...fields } = body;
    const given = { ...fields, name: needed(fields.name, 'name') };
    if (template !== undefined) throw notFound();
    if (id === undefined) {
      const project = createProject(state, user, given, texts.firstTasklist[language]);
      return { result: projectAnswer(ask, project) };
    }
    const copy = copyProject(state, user, ownProject(ask, id), given);
    const localStorageData = copyDisplayOptions(user, id, copy.id);
    return { result: projectAnswer(ask, copy), extraData: { localStorageData } };
  }),

  signed('PATCH accounts/:account/projects/:project/', (ask) => {
    const { state, user, body } = ask;
    const project = projectOfAccount(ask);
    const { isActive, isSchedulingLocked, customField, customValues, isVisible, metadata } = read(
      body,
      others,
    );
    const fields = read(body, settings);
    if (customField === undefined && (customValues || isVisible !== undefined))
      throw malformed('customField is missing');
    const { subscriptionCustomValues } = project;
    const changedValues =
      customField && customValues
        ? withCustomValue(state, subscriptionCustomValues, customField, customValues)
        : subscriptionCustomValues;

    if (fields.isPro === false && project.isPro) planAnytime(state, project);
    Object.assign(project, fields);
    if (metadata) project.metadata = changeMetadata(project.metadata, metadata);
    project.subscriptionCustomValues = changedValues.map((value) =>
      value.customField === customField && isVisible !== undefined ? { ...value, isVisible } : value,
    );
    if (isSchedulingLocked !== undefined) {
      Object.assign(project, {
        isSchedulingLocked,
        schedulingLockedBy: isSchedulingLocked ? user.id : null,
        schedulingLockedAt: isSchedulingLocked ? instant(state) : null,
      });
    }
    if (isActive === false) archiveProject(state, user, project);
    if (isActive === true) restoreProject(state, user, project);
    return { result: projectAnswer(ask, project) };
  }),

  signed('PATCH projects/:project/gantt/', (ask) => {
    const project = ownProject(ask, ask.path.project);
    const { daysCount } = read(ask.body, { daysCount: wholeNumber });
    if (project.isSchedulingLocked || project.archivedAt !== null) throw forbidden();
    const tasks = moveProject(ask.state, project, needed(daysCount, 'daysCount'));
    return { result: { tasks: tasks.map(rowsFor(ask)) } };
  }),

  signed('DELETE accounts/:account/projects/:project/', (ask) => {
    deleteProject(ask.state, ask.user, projectOfAccount(ask));
    return undefined;
  }),

  signed('GET me/archived-projects/', (ask) => {
    const archived = [...ask.state.projects.values()].filter(
      (project) => project.archivedAt !== null && isAdministrator(ask.user, project),
    );
    archived.sort((one, other) => other.archivedAt!.localeCompare(one.archivedAt!));
    return { result: archived.map((project) => projectAnswer(ask, project)) };
  }),
];

import { pick } from '@/data/api/body';
import * as projectsApi from '@/data/api/projects';
import { modifier, type RequestContext } from '@/data/manager/records';
import type { Id, MetadataChange, Project, Receipt, Project as ServerProject } from '@/data/model/server';
import { changeMetadata } from '@/data/rules/metadata';
import { type CustomValueChange, sentCustomValue, withCustomValue } from '../customValues';
import { given } from '../given';
import { changeProject, setProject } from './projects';

interface OfProject {
  /** The account that the project belongs to. */
  accountId: Id;
  projectId: Id;
}
type Setting = keyof projectsApi.ProjectPatchFields & Exclude<keyof Project, 'metadata'>;
type Change<Fields> = RequestContext<OfProject & Fields>;

const patch = ({ clients, param }: RequestContext<OfProject>, fields: projectsApi.ProjectPatchFields) =>
  projectsApi.patchProject(clients.restClient, param.accountId, param.projectId, fields);

/**
 * Settings that show with the answer. That is the whole project, but only they are taken from it: the rest may be older
 * than other changes under way.
 */
const answeredSetting = <const Name extends string, Field extends Setting>(
  requestName: Name,
  ...fields: Field[]
) =>
  modifier({
    requestName,
    modify: (context: Change<Pick<Project, Field>>) => patch(context, pick(context.param, fields)),
    onSuccess: ({ store, response, param }) => {
      if (response) changeProject(store, param.projectId, () => pick(response.result, fields));
    },
  });

/** A setting that shows at once. */
const instantSetting = <const Name extends string, Field extends Setting>(requestName: Name, field: Field) =>
  modifier({
    requestName,
    isOptimistic: true,
    modify: (context: Change<Pick<Project, Field>>) => patch(context, pick(context.param, [field])),
    onSuccess: ({ store, param }) => changeProject(store, param.projectId, () => pick(param, [field])),
  });

/** In a project that becomes personal the service plans all tasks anytime, and sends none of them. */
export const updateProjectType = modifier({
  ...answeredSetting('updateProjectType', 'isPro'),
  outdatesLoads: ({ param }) => !param.isPro,
});
export const updateProjectIcon = answeredSetting('updateProjectIcon', 'iconUrl', 'displayIcon');
export const updateProjectAssignTaskCreatorByDefault = answeredSetting(
  'updateProjectAssignTaskCreatorByDefault',
  'assignTaskCreator',
);
export const updateProjectDefaultReminder = answeredSetting(
  'updateProjectDefaultReminder',
  'defaultReminderOffset',
);
export const updateProjectDefaultUserReminder = answeredSetting(
  'updateProjectDefaultUserReminder',
  'defaultUserReminderOffset',
);

export const updateProjectTimezone = instantSetting('updateProjectTimezone', 'timezone');
export const updateProjectDefaultUnit = instantSetting('updateProjectDefaultUnit', 'defaultUnit');
export const updateProjectDefaultPlanToday = instantSetting(
  'updateProjectDefaultPlanToday',
  'defaultPlanToday',
);
export const updateProjectDefaultTimelogUnit = instantSetting(
  'updateProjectDefaultTimelogUnit',
  'defaultTimelogUnit',
);

export const renameProject = modifier({
  requestName: 'renameProject',
  isOptimistic: true,
  modify: (context: Change<{ editedProjectName: string }>) =>
    patch(context, pick(context.param, ['editedProjectName'])),
  onSuccess: ({ store, param }) =>
    changeProject(store, param.projectId, () => ({ name: param.editedProjectName })),
});

const optionNames = ['allowCreateTaskReadonly', 'allowCreateTaskLimitedReadonly'] as const;
type Options = Partial<Pick<Project, (typeof optionNames)[number]>>;

export const updateProjectOptions = modifier({
  requestName: 'updateProjectOptions',
  isOptimistic: true,
  modify: (context: Change<{ options: Options }>) => patch(context, pick(context.param.options, optionNames)),
  onSuccess: ({ store, param: { projectId, options } }) => {
    changeProject(store, projectId, () => given(pick(options, optionNames)));
  },
});

const lockFields = ['isSchedulingLocked', 'schedulingLockedBy', 'schedulingLockedAt'] as const;
type Lock = Pick<Project, 'isSchedulingLocked'> & Partial<Pick<Project, (typeof lockFields)[number]>>;

export const lockSchedulingProject = modifier({
  requestName: 'lockSchedulingProject',
  isOptimistic: true,
  modify: (context: Change<{ newObject: Lock }>): Promise<Receipt<ServerProject>> =>
    patch(context, pick(context.param.newObject, ['isSchedulingLocked'])),
  onSuccess: ({ store, response, param }) =>
    store.collections.get('projects').includes(param.projectId) &&
    setProject(store, {
      id: param.projectId,
      ...param.newObject,
      ...(response?.result && given(pick(response.result, lockFields))),
    }),
});

export const modifyProjectMetadata = modifier({
  requestName: 'modifyProjectMetadata',
  isOptimistic: true,
  modify: (context: Change<{ metadata: MetadataChange }>): Promise<Receipt<ServerProject>> =>
    patch(context, pick(context.param, ['metadata'])),
  onSuccess: ({ store, response, param }) =>
    changeProject(store, param.projectId, ({ metadata }) => ({
      // A key can't be renamed twice, and a load may have brought the new one already.
      metadata: response?.result?.metadata ?? changeMetadata(metadata, param.metadata),
    })),
});

export const modifyProjectSubscriptionCustomValue = modifier({
  requestName: 'modifyProjectSubscriptionCustomValue',
  isOptimistic: true,
  modify: (context: Change<CustomValueChange & { isVisible?: boolean }>) =>
    patch(context, { ...sentCustomValue(context.param), isVisible: context.param.isVisible }),
  onSuccess: ({ store, param }) =>
    changeProject(store, param.projectId, ({ subscriptionCustomValues }) => {
      const { customField, isVisible } = param;
      // A new value is visible, whatever was asked for.
      const values = subscriptionCustomValues.map((value) =>
        value.customField === customField ? { ...value, isVisible: isVisible ?? value.isVisible } : value,
      );
      return { subscriptionCustomValues: withCustomValue(store, values, param) };
    }),
});

/** Which of the organisation's custom fields the tasks or the timelogs carry. */
const customFieldList = <const Name extends string>(
  requestName: Name,
  list: 'taskCustomFields' | 'timelogCustomFields',
) =>
  modifier({
    requestName,
    modify: (context: Change<{ customFieldIds: Id[] }>) =>
      patch(context, { [list]: context.param.customFieldIds }),
    onSuccess: ({ store, response, param }) => {
      if (response) changeProject(store, param.projectId, () => pick(response.result, [list]));
    },
  });

export const updateProjectTaskCustomFields = customFieldList(
  'updateProjectTaskCustomFields',
  'taskCustomFields',
);
export const updateProjectTimelogCustomFields = customFieldList(
  'updateProjectTimelogCustomFields',
  'timelogCustomFields',
);

/*
 * Defines the collections of workflows and their versions, and the strings that name the types of
 * states and actions. Actions are listed apart for states and for transitions, then joined, and
 * the joined list gives the type that keys the table of configurable fields.
 */
import { defineCollection } from './collection';
import type * as Server from './server';

export type Workflow = Server.Workflow;
export const workflowsDef = defineCollection<Workflow>()({ key: 'workflows', idKey: 'id' });

export type WorkflowVersion = Server.WorkflowVersion;
export const workflowVersionsDef = defineCollection<WorkflowVersion>()({
  key: 'workflowVersions',
  idKey: 'id',
});

export const INPUT_STATE_TYPE = 'input';
export const DEFAULT_STATE_TYPE = 'default';
export const OUTPUT_STATE_TYPE = 'output';
export const BIDIRECTIONAL_STATE_TYPE = 'bidirectional';
export const STATE_TYPE_CHOICES = [
  INPUT_STATE_TYPE,
  DEFAULT_STATE_TYPE,
  OUTPUT_STATE_TYPE,
  BIDIRECTIONAL_STATE_TYPE,
] as const;

export const TASK_COMMENT_ENTRY_TYPE = 'task_comment_entry';
export const TASK_TIME_ENTRY_TYPE = 'task_time_entry';
export const TASK_CUSTOMFIELD_ENTRY_TYPE = 'task_customfield_entry';
export const TASK_ATTACHMENT_UPLOAD_TYPE = 'task_attachment_upload';
export const MOVE_TO_TASKLIST_TYPE = 'move_to_tasklist';
export const TASK_MEMBER_NOTIFICATION_TYPE = 'task_member_notification';
export const ACTION_STATE_TYPE_CHOICES = [
  TASK_COMMENT_ENTRY_TYPE,
  TASK_TIME_ENTRY_TYPE,
  TASK_CUSTOMFIELD_ENTRY_TYPE,
  TASK_ATTACHMENT_UPLOAD_TYPE,
  MOVE_TO_TASKLIST_TYPE,
] as const;
/**
 * A list even for a single type, so that it spreads into the joined one below just as the other
 * does.
 */
export const ACTION_TRANSITION_TYPE_CHOICES = [TASK_MEMBER_NOTIFICATION_TYPE] as const;
export const ACTION_TYPE_CHOICES = [...ACTION_STATE_TYPE_CHOICES, ...ACTION_TRANSITION_TYPE_CHOICES] as const;
/**
 * A union of six literals. A type added to either list above becomes a valid key of the table
 * below, but leaving it out there raises no error, as the table is partial.
 */
type WorkflowActionType = (typeof ACTION_TYPE_CHOICES)[number];

export const ACTION_CONFIGURATION_MANDATORY_FIELD = 'mandatory';
export const ACTION_CONFIGURATION_DESCRIPTION_FIELD = 'description';
/**
 * Five entries of the table share this one object, so a change to it would show in all five; `as
 * const` makes it readonly to the compiler alone.
 */
const mandatoryAndDescription = {
  [ACTION_CONFIGURATION_MANDATORY_FIELD]: true,
  [ACTION_CONFIGURATION_DESCRIPTION_FIELD]: true,
} as const;

/** The fields that an action offers; a move to a list has none. */
export const ACTION_TYPE_CONFIGURATIONS: Partial<Record<WorkflowActionType, typeof mandatoryAndDescription>> =
  {
    [TASK_COMMENT_ENTRY_TYPE]: mandatoryAndDescription,
    [TASK_TIME_ENTRY_TYPE]: mandatoryAndDescription,
    [TASK_CUSTOMFIELD_ENTRY_TYPE]: mandatoryAndDescription,
    [TASK_ATTACHMENT_UPLOAD_TYPE]: mandatoryAndDescription,
    [TASK_MEMBER_NOTIFICATION_TYPE]: mandatoryAndDescription,
  };

export const NODE_LABEL_INPUT_LENGTH = 50;
export const EDGE_LABEL_INPUT_LENGTH = 50;
export const ACTION_DESCRIPTION_INPUT_LENGTH = 150;
export const WORKFLOW_INPUTS_LENGTHS = {
  EDIT_WIDGET_INPUT_LENGTH: 50,
  EDIT_WIDGET_TEXT_LENGTH: 140,
} as const;

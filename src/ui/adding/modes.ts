/** What the add modal creates. */
export const MODAL_MODE = { NONE: -1, TASK: 0, TASK_LIST: 1, PROJECT: 2 } as const;
export type ModalMode = (typeof MODAL_MODE)[keyof typeof MODAL_MODE];

/** The keys with which a link to a task names the tab and the member to show. */
export const queryName = 'task_view';
export const queryMemberName = 'selected_member';
export const queryTimelogMemberName = 'selected_timelogs_member';
export const queryViews = { WHAT: 'what', WHEN: 'when', WHO: 'who' } as const;

type Query = Record<string, string>;

export const getQueryFromSearch = (search: string): Query => Object.fromEntries(new URLSearchParams(search));

/** The new values win. The result has no leading "?". */
export const addQueryToSearch = (search: string, query: Query) =>
  new URLSearchParams({ ...getQueryFromSearch(search), ...query }).toString();

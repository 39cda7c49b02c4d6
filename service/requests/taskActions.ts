/*
 * Adds, changes and deletes the actions of a task. Adding and deleting need the right to write,
 * while a change opens the task first and then decides, since members may tick off their own
 * actions. Each handler ends its work with markChanged, after the task has its new content.
 */
import { actionAnswer } from '../answers/tasks';
import { chooseForTask } from '../changes/choosePerson';
import { markChanged } from '../changes/news';
import { flag, name, needed, orNull, place, read, text } from '../http/body';
import { forbidden, found } from '../http/refusals';
import { type Signed, signed } from '../http/requests';
import { addAction } from '../make';
import { mayWrite, openTask, writeTask } from '../rights';
import { type EffectiveId, instant, type Project, type Task } from '../state';

/** An action may be nobody's. */
const chooseMember = (ask: Signed, project: Project, task: Task): (() => EffectiveId | null | undefined) => {
  // Three cases must stay apart: undefined means the body does not speak of a member, null means
  // nobody, and an id is left to chooseForTask. The result is a function in each case, so callers
  // treat them alike.
  const { member } = read(ask.body, { member: orNull(text) });
  return member ? chooseForTask(ask, project, task) : () => member;
};

export const taskActionRequests = [
  signed('POST projects/:project/tasks/:task/actions/', (ask) => {
    const { state, user, body } = ask;
    const { project, task } = writeTask(ask, ask.path);
    const given = needed(read(body, { name: name() }).name, 'name');
    // A new action without a member is stored as nobody's, so undefined becomes null.
    const member = chooseMember(ask, project, task)() ?? null;
    const action = addAction(state, task, { name: given, member });
    markChanged(state, user, task, 'actions');
    return { result: actionAnswer(state, task, action) };
  }),

  signed('PATCH projects/:project/tasks/:task/actions/:action/', (ask) => {
    const { state, user, path, body } = ask;
    const { project, task } = openTask(ask, path);
    const action = found(task.actions.find(({ id }) => id === path.action));
    const { position, ...fields } = read(body, { name: name(), done: flag, position: place });
    // The keys of the raw body are examined, not the fields read from it, so a request that sends
    // anything besides done needs the right to write.
    const isOwnTick = action.member === user.member && Object.keys(body ?? {}).every((key) => key === 'done');
    if (!isOwnTick && !mayWrite(user, project)) throw forbidden();
    // Settled before the first change, so a refused member leaves the action as it was.
    const member = chooseMember(ask, project, task)();

    Object.assign(action, fields, { lastModified: instant(state) });
    // Null passes this test and takes the member away; undefined leaves the present one.
    if (member !== undefined) action.member = member;
    if (position !== undefined) {
      // The action is taken out first, so the position counts in the list without it: in A, B, C,
      // moving A to 2 gives B, C, A. A position past the end puts it last.
      task.actions = task.actions.filter((other) => other !== action);
      task.actions.splice(position, 0, action);
    }
    markChanged(state, user, task, 'actions');
    return { result: actionAnswer(state, task, action) };
  }),

  signed('DELETE projects/:project/tasks/:task/actions/:action/', (ask) => {
    const { state, user, path } = ask;
    const { task } = writeTask(ask, path);
    const action = found(task.actions.find(({ id }) => id === path.action));
    // The filter makes a new list, so the old array is not changed in place.
    task.actions = task.actions.filter((other) => other !== action);
    markChanged(state, user, task, 'actions');
    return undefined;
  }),
];

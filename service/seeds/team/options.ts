/*
 * Gives Emma her personal settings, filters, badges, connectors and widgets, and then sends buzzes
 * from her to three colleagues. It runs on a filled state: the projects, her members, her tags and
 * her personal widgets are looked up, not created. Several places take the first project of the
 * state, so the order in which projects were added decides which one they show.
 */
import { BUZZ_TYPE_CODE } from '@/data/model/buzzTypes';
import { TASK_FILTERS_FIELDS, TASK_FILTERS_MODES, TASK_FILTERS_STATES } from '@/data/model/filterGrammar';
import type * as Server from '@/data/model/server';
import { sentBuzz } from '../../changes/sentBuzzes';
import { aConnector } from '../../make';
import { named, newId, type State, type User } from '../../state';
import { daysOf } from '../days';
import type { World } from './projects';

const OWN_COLOR = '3F7D6E';

/**
 * One condition with a list of states joined by "or": a filter given two states finds tasks that
 * are in either of them.
 */
const taskFilter = (state: State, name: string, states: string[]): Server.TaskFilter => ({
  id: newId(state, 'taskfilter'),
  name,
  isDefault: false,
  projectId: null,
  folderId: null,
  filter: { and: [{ ...TASK_FILTERS_FIELDS.states, mode: TASK_FILTERS_MODES.in.or, value: states }] },
});

/**
 * The date also decides the status: a board with a date has finished its sync, one without has not
 * begun and gets null.
 */
const board = (state: State, name: string, createdAt: Server.Instant | null = null) => ({
  id: newId(state, 'board'),
  name,
  createdAt,
  syncStatus: createdAt === null ? null : ('finished' as const),
  externalCalendarId: null,
});

const connect = (state: State, user: User) => {
  const { ago } = daysOf(state);
  // A map keeps the order of insertion, so these are the two projects created first.
  const exported = [...state.projects.keys()].slice(0, 2);
  user.connectors = {
    outlook: aConnector({
      projects: exported.map((projectId) => ({ projectId, syncStatus: 'finished' })),
    }),
    trello: aConnector({
      externalResources: [
        board(state, 'Website ideas', ago(50)),
        board(state, 'Christmas party'),
        board(state, 'Workshop tools'),
        board(state, 'Reading list'),
      ],
    }),
  };
};

/** Four widgets of her own choice. */
const addWidgets = (state: State, emma: User, colleague: User) => {
  const [library] = state.projects.values();
  const { members, tags } = state.accounts.get(emma.account)!;
  // The widget needs the record of the colleague in Emma's account, whose id differs from
  // `colleague.member`, so it is searched by user id.
  const member = members.find((id) => state.members.get(id)!.user === colleague.id)!;
  // Builds on Emma's personal widget of the same kind, which must exist, and takes over its id and
  // colour. `of` is spread last so that it replaces one of the three nulls; with an empty `of` the
  // widget has no restriction.
  const custom = (name: string, kind: string, of: Partial<User['customWidgets'][number]>) => {
    const { id: widget, color } = emma.personalWidgets.find((widget) => widget.kind === kind)!;
    return {
      ...{ id: newId(state, 'customwidget'), name, color, size: 50, widget },
      ...{ project: null, member: null, tag: null },
      ...of,
    };
  };
  // `tags[1]` is Engineers only because the tags were added in that order; another tag put before
  // it would change what this widget shows.
  emma.customWidgets = [
    custom("Tom's week", 'thisWeek', { member }),
    custom('Late at the library', 'late', { project: library!.id }),
    custom('Important for engineers', 'important', { tag: tags[1]!.id }),
    custom('Everything to plan', 'toPlan', {}),
  ];
};

/** What Emma has set up and collected over the years, beside her projects. */
export const addOptions = ({ state, users, dice }: World) => {
  const { emma, tom, luc, priya } = users;
  const [library] = state.projects.values();
  const { ago } = daysOf(state);
  emma.preferences.projectColors = [OWN_COLOR];
  emma.preferences.localStorageData = { PROJECT_DISPLAY_TASK_NUMBER_KEY: { [library!.id]: true } };
  state.accounts.get(emma.account)!.taskFilters = [
    taskFilter(state, 'Late', [TASK_FILTERS_STATES.late]),
    taskFilter(state, 'Planned and open', [TASK_FILTERS_STATES.inTime, TASK_FILTERS_STATES.toCome]),
  ];
  emma.badges = { expert: 8, finisher: 130, planner: 60, founder: 7, teamPlayer: 14 };
  tom.badges = { finisher: 12, planner: 14 };
  connect(state, emma);
  addWidgets(state, emma, tom);

  // Counts down so that the buzzes are created from old to new, the first 28.8 days back and the
  // last 1.2.
  for (let left = 24; left > 0; left--) {
    const task = state.tasks.get(dice.pick(library!.gantt))!;
    sentBuzz(state, emma, dice.some([tom, luc, priya], dice.between(1, 3)), {
      buzzType: BUZZ_TYPE_CODE.USER_TO_USERS,
      createdAt: ago(left * 1.2),
      description: dice.pick(['Please have a look.', 'This one is urgent.', 'Can you take over?']),
      project: named(library!),
      task: named(task),
    });
  }
};

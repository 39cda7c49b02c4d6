import { addOffDay, changeWeekday, removeOffDay } from '../changes/calendars';
import { replanAll } from '../changes/schedule';
import { signed } from '../http/requests';
import { ownProject } from '../rights';
import { projectOfAccount } from './projects';

export const projectCalendarRequests = [
  signed('PATCH projects/:project/calendar/:weekday/', (ask) => {
    const project = ownProject(ask, ask.path.project);
    const changed = changeWeekday(project, ask.path.weekday, ask.body);
    replanAll(ask.state, project);
    return { result: changed };
  }),

  signed('POST accounts/:account/projects/:project/offdays/', (ask) => {
    const project = projectOfAccount(ask);
    addOffDay(project, ask.body);
    replanAll(ask.state, project);
    return undefined;
  }),

  signed('DELETE accounts/:account/projects/:project/offdays/:date/', (ask) => {
    const project = projectOfAccount(ask);
    removeOffDay(project, ask.path.date);
    replanAll(ask.state, project);
    return undefined;
  }),
];

import { replanAll } from '../changes/schedule';
import { day, list, needed, read, whole, wholeNumber } from '../http/body';
import { found } from '../http/refusals';
import { signed } from '../http/requests';
import { ownProject } from '../rights';
import { projectOfAccount } from './projects';

const timeblocks = list(whole({ offset: wholeNumber, length: wholeNumber }));

export const projectCalendarRequests = [
  signed('PATCH projects/:project/calendar/:weekday/', (ask) => {
    const project = ownProject(ask, ask.path.project);
    const { days } = project.calendar;
    const old = found(days.find(({ weekday }) => String(weekday) === ask.path.weekday));
    const changed = { ...old, timeblocks: needed(read(ask.body, { timeblocks }).timeblocks, 'timeblocks') };
    project.calendar = { ...project.calendar, days: days.map((other) => (other === old ? changed : other)) };
    replanAll(ask.state, project);
    return { result: changed };
  }),

  signed('POST accounts/:account/projects/:project/offdays/', (ask) => {
    const project = projectOfAccount(ask);
    const date = needed(read(ask.body, { date: day }).date, 'date');
    project.offDays = [...new Set([...project.offDays, date])];
    replanAll(ask.state, project);
    return undefined;
  }),

  signed('DELETE accounts/:account/projects/:project/offdays/:date/', (ask) => {
    const project = projectOfAccount(ask);
    const date = found(project.offDays.find((offDay) => offDay === ask.path.date));
    project.offDays = project.offDays.filter((offDay) => offDay !== date);
    replanAll(ask.state, project);
    return undefined;
  }),
];

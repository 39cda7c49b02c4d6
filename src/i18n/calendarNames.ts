import english from './en.json';
import french from './fr-BE.json';

type Names = Pick<typeof french, 'date' | 'utils'>;

const calendarNames = ({ date, utils }: Names, today: string) => ({
  monthNames: date.month_names.slice(1),
  monthNamesShort: Object.values(utils.time),
  dayNames: date.day_names,
  dayNamesShort: date.abbr_day_names,
  amDesignator: date.meridian[0],
  pmDesignator: date.meridian[1],
  today,
});

/** What a calendar widget wants to know of a language. */
export const xdateEn = calendarNames(english, 'Today');
export const xdateFr = calendarNames(french, "Aujourd'hui");

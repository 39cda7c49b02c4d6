import { customWidgetAnswer, personalWidgetAnswer } from '../answers/dashboards';
import { found } from '../http/refusals';
import { signed } from '../http/requests';

export const dashboardRequests = [
  signed('GET dashboard/personal/', (ask) => {
    const { size } = ask.query;
    const query = size === undefined ? {} : { size };
    return {
      result: { widgets: ask.user.personalWidgets.map((widget) => personalWidgetAnswer(ask, widget, query)) },
    };
  }),

  signed('GET dashboard/personal/:item/', (ask) => {
    const widget = found(ask.user.personalWidgets.find(({ id }) => id === ask.path.item));
    return { result: personalWidgetAnswer(ask, widget, ask.query) };
  }),

  signed('GET dashboard/custom/', (ask) => ({
    result: ask.user.customWidgets.map((widget) => customWidgetAnswer(ask, widget)),
  })),

  signed('GET dashboard/custom/:item/', (ask) => {
    const widget = found(ask.user.customWidgets.find(({ id }) => id === ask.path.item));
    return { result: customWidgetAnswer(ask, widget, ask.query) };
  }),
];

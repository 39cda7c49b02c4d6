import { projectAnswer } from '../answers/projects';
import { signed } from '../http/requests';
import { readProject } from '../rights';

export const projectRequests = [
  signed('GET projects/:project/', (ask) => ({
    result: projectAnswer(ask, readProject(ask, ask.path.project)),
  })),
];

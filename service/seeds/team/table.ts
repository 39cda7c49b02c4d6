import type * as Server from '@/data/model/server';
import type { Project } from '../../state';
import type { Users } from '../users';
import type { Pace } from './plans';
import * as work from './titles';

export interface TasklistPlan {
  name: string;
  work: work.Work | readonly string[]; // a list of names is taken as it is
  done: number;
  open: number;
}

export interface ProjectPlan {
  name: string;
  folder?: string; // in Emma's side bar
  color: Server.Color;
  members: Partial<Record<keyof Users, Server.Level>>; // the first one is the creator
  tasklists: TasklistPlan[];
  ofEmma?: number; // open tasks that she is on, where she sees only those
  hasPicture?: boolean;
  isArchived?: boolean;
  pace?: Pace;
  settings?: Partial<Project>;
}

const list = (name: string, work: TasklistPlan['work'], done: number, open: number): TasklistPlan => ({
  name,
  work,
  done,
  open,
});

const clients: ProjectPlan[] = [
  {
    name: 'Quayside Library',
    folder: 'Clients',
    color: '0056FF',
    hasPicture: true,
    members: {
      ...{ emma: 4, tom: 4, luc: 2, priya: 2, grace: 2, elodie: 2 },
      ...{ marcus: 2, hannah: 6, sam: 1, oliver: 5, jonas: 0 },
    },
    tasklists: [
      list('Brief', work.brief, 26, 8),
      list('Survey', work.survey, 44, 4),
      list('Design', work.design, 38, 58),
      list('Permits', work.permits, 12, 30),
      list('Tender', work.tender, 2, 36),
      list('Site', work.site, 0, 62),
      list('Hand-over', [], 0, 0),
    ],
  },
  {
    name: 'Harbour Trust offices',
    folder: 'Clients',
    color: '00E38F',
    members: { emma: 4, tom: 2, grace: 2, elodie: 2, sam: 1 },
    tasklists: [
      list('Brief', work.brief, 9, 5),
      list('Design', work.design, 15, 27),
      list('Tender', work.tender, 2, 26),
    ],
  },
  {
    name: 'Orchard Lane housing',
    folder: 'Clients',
    color: 'FF6A00',
    members: { tom: 4, emma: 2, luc: 2, hannah: 2, yusuf: 2 },
    tasklists: [
      list('Survey', work.survey, 14, 4),
      list('Design', work.design, 6, 22),
      list('Permits', work.permits, 0, 15),
    ],
  },
  {
    name: 'Riverside School extension',
    folder: 'Clients',
    color: 'FFCA00',
    members: { priya: 4, emma: 1, marcus: 2, yusuf: 2 },
    settings: { allowCreateTaskReadonly: true },
    tasklists: [list('Survey', work.survey, 10, 5), list('Permits', work.permits, 2, 30)],
  },
];

const studio: ProjectPlan[] = [
  {
    name: 'Studio operations',
    folder: 'Studio',
    color: '89AFC0',
    members: { emma: 4, clara: 4, tom: 2, oliver: 2 },
    tasklists: [list('Office', work.office, 15, 17)],
  },
  {
    name: 'Website relaunch',
    folder: 'Studio',
    color: 'B900FF',
    members: { sofia: 4, emma: 5, elodie: 2, clara: 2 },
    ofEmma: 6,
    tasklists: [list('Pages', work.website, 9, 17)],
  },
  {
    name: 'Materials library',
    folder: 'Studio',
    color: '3F7D6E',
    members: { jonas: 4, emma: 6, elodie: 2, oliver: 2 },
    ofEmma: 8,
    tasklists: [
      list('Wood and stone', { ...work.samples, things: work.samples.things.slice(0, 4) }, 7, 10),
      list('Glass', { ...work.samples, things: ['clear glass', 'wired glass', 'glass bricks'] }, 4, 4),
      list('Everything soft', { ...work.samples, things: work.samples.things.slice(5, 8) }, 0, 8),
    ],
  },
];

const MOVE = [
  'Measure the new kitchen',
  'Choose a removal firm',
  'Sort the books',
  'Give notice to the landlord',
  'Order forty boxes',
  'Paint the hall',
  'Cancel the old internet contract',
  'Find the spare keys',
  'Clean the cellar',
  'Sell the blue sofa',
  'Pack the winter clothes',
  'Reserve a parking space for the van',
  'Redirect the post',
  'Tell the bank',
  'Take the lamps down',
  'Defrost the freezer',
  'Pack the kitchen',
  'Read the meters',
  'Hand the keys back',
  'Build the shelves',
  'Hang the pictures',
  'Invite the new neighbours',
  'Register with the doctor',
  'Throw a party 🎉',
];

const GARDEN = [
  'Cut back the roses',
  'Turn the compost',
  'Mend the gate',
  'Sow the broad beans',
  'Clean the greenhouse glass',
  'Order seed potatoes',
  'Sharpen the shears',
  'Feed the lawn',
  'Build a frame for the raspberries',
];

const OPENING_DAY = [
  'Choose a date',
  'Write the guest list',
  'Reserve the hall',
  'Send the invitations',
  'Order food and drinks',
  'Ask the band',
  'Print the programme',
  'Plan the guided tours',
  'Rehearse the speech',
  'Put up the signs',
  'Take photographs',
  'Thank the helpers',
];

const others: ProjectPlan[] = [
  {
    name: 'Competition: Market Hall',
    color: 'EA006B',
    hasPicture: true,
    members: { emma: 4, tom: 2, hannah: 2, oliver: 2, luc: 2 },
    pace: { lastDay: 12, inHours: 0.7 },
    tasklists: [
      list('Concept', work.competition, 4, 21),
      list('Sheets', { ...work.competition, steps: ['Draw', 'Print', 'Check', 'Caption'] }, 0, 30),
    ],
  },
  {
    name: 'House move',
    color: 'A7D163',
    members: { emma: 4 },
    settings: { isPro: false },
    pace: { lastDay: 40, inHours: 0.5 },
    tasklists: [list('Before', MOVE.slice(0, 16), 10, 6), list('After', MOVE.slice(16), 0, 8)],
  },
  {
    name: 'Garden and glasshouse',
    color: '002348',
    members: { emma: 4 },
    settings: { isPro: false },
    tasklists: [list('This season', GARDEN, 0, 9), list('One day', [], 0, 0)],
  },
  {
    name: 'Plan an opening day',
    folder: 'Project examples',
    color: 'E5CD87',
    members: { emma: 4 },
    tasklists: [list('To do', OPENING_DAY, 3, 9)],
  },
  {
    name: 'Jardin partagé',
    color: '00E38F',
    members: { luc: 4, elodie: 2 },
    tasklists: [
      list(
        'À faire',
        [
          'Dessiner les allées',
          'Choisir les arbres fruitiers',
          'Demander un devis pour la clôture',
          'Réserver la salle pour la réunion des voisins',
          'Commander la terre végétale',
          "Préparer l'inauguration",
        ],
        1,
        5,
      ),
    ],
  },
];

const archived: ProjectPlan[] = [
  {
    name: 'Glass pavilion',
    color: '89AFC0',
    isArchived: true,
    members: { emma: 4, tom: 2, priya: 2 },
    tasklists: [list('Site', work.site, 31, 0)],
  },
  {
    name: 'Town hall refit',
    color: 'FF4BD0',
    isArchived: true,
    members: { emma: 4, grace: 2 },
    tasklists: [list('Design', work.design, 20, 4)],
  },
];

/** Emma's folders, in the order of her side bar. */
export const folders = ['Clients', 'Studio', 'Ideas', 'Project examples'];
export const projectPlans = [...clients, ...studio, ...others, ...archived];

/** What is done to what: together they name the tasks of a list. */
export interface Work {
  steps: string[];
  things: string[];
}

const rooms = [
  'the reading room',
  'the main staircase',
  "the children's corner",
  'the café',
  'the lecture hall',
  'the staff rooms',
  'the cloakroom',
  'the archive',
  'the loading bay',
  'the roof terrace',
];

export const brief: Work = {
  steps: ['Agree on', 'Write up', 'Collect wishes for', 'Confirm', 'Present'],
  things: [
    'the opening hours',
    'the room list',
    'the budget',
    'the accessibility needs',
    'the book storage',
    'the site rules',
    'the project calendar',
    'the energy targets',
    ...rooms.slice(2, 6),
  ],
};

export const survey: Work = {
  steps: ['Measure', 'Photograph', 'Inspect', 'Test', 'Report on'],
  things: [
    'the roof trusses',
    'the cellar',
    'the quay wall',
    'the drains',
    'the timber floor',
    'the window frames',
    'the ground water',
    'the old lift shaft',
    'the chimney',
    'the north façade',
    'the boiler',
    'the neighbouring trees',
  ],
};

export const design: Work = {
  steps: ['Sketch', 'Draw', 'Detail', 'Price', 'Review', 'Build a model of'],
  things: [
    ...rooms,
    'the glass façade',
    'the entrance doors',
    'the book lift',
    'the ceiling panels',
    'the lighting plan',
    'the handrails',
    'the ventilation',
    'the signs',
    'the courtyard',
    'the bicycle shelter',
  ],
};

export const permits: Work = {
  steps: ['Prepare', 'Submit', 'Correct', 'Discuss', 'Chase up'],
  things: [
    'the planning application',
    'the fire strategy',
    'the heritage statement',
    'the flood assessment',
    'the noise report',
    'the parking plan',
    'the energy statement',
    'the tree permit',
    'the road closure',
    'the party wall notice',
  ],
};

export const tender: Work = {
  steps: ['Write', 'Check', 'Send out', 'Compare bids for', 'Award'],
  things: [
    'the concrete package',
    'the steel package',
    'the glazing package',
    'the electrical package',
    'the joinery package',
    'the roofing package',
    'the plumbing package',
    'the landscape package',
    'the furniture package',
  ],
};

export const site: Work = {
  steps: ['Order', 'Receive', 'Install', 'Check', 'Protect', 'Clean'],
  things: [
    'the stair treads',
    'the window frames',
    'the lift doors',
    'the floor tiles',
    'the handrails',
    'the ceiling lights',
    'the book shelves',
    'the heating pipes',
    'the roof slates',
    'the glass panels',
    'the entrance doors',
    'the door signs',
  ],
};

export const office: Work = {
  steps: ['Renew', 'Review', 'Order', 'Update', 'Tidy up'],
  things: [
    'the software licences',
    'the insurance',
    'the holiday calendar',
    'the plotter paper',
    'the first-aid kit',
    'the printer contract',
    'the kitchen supplies',
    'the phone list',
    'the backup disks',
    'the welcome folder',
  ],
};

export const website: Work = {
  steps: ['Write', 'Design', 'Translate', 'Proofread', 'Publish'],
  things: [
    'the project pages',
    'the team page',
    'the contact form',
    'the news section',
    'the job offers',
    'the photo credits',
    'the privacy notice',
  ],
};

export const samples: Work = {
  steps: ['Order samples of', 'Label', 'Photograph', 'Weather-test', 'Compare prices of'],
  things: [
    'oak panels',
    'larch boards',
    'slate tiles',
    'limestone slabs',
    'laminated glass',
    'wool felt',
    'cork flooring',
    'clay plaster',
    'recycled brick',
  ],
};

export const competition: Work = {
  steps: ['Sketch', 'Model', 'Render', 'Write about', 'Lay out'],
  things: [
    'the market stalls',
    'the hall roof',
    'the fish counter',
    'the delivery yard',
    'the evening lighting',
    'the rain water garden',
    'the flower steps',
    'the tram stop',
    'the first floor gallery',
    'the structure',
    'the site plan',
    'the cost estimate',
  ],
};

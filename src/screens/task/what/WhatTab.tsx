import { TaskAttachmentsSection } from '../attachments/TaskAttachmentsSection';
import { TaskCommentsSection } from '../comments/TaskCommentsSection';
import { SeenMark } from '../SeenMark';
import { CreatedAtLabel } from './CreatedAtLabel';
import { TaskFields } from './TaskFields';
import { WholeName } from './WholeName';

const above = (
  <>
    <WholeName />
    <TaskFields />
  </>
);
const below = (
  <>
    <TaskAttachmentsSection />
    <CreatedAtLabel />
  </>
);

/** One page that scrolls. It is the list of the comments, which alone can be many. */
export const WhatTab = () => (
  <>
    <TaskCommentsSection above={above} below={below} />
    <SeenMark sectionNames={['completion', 'comments']} />
  </>
);

import { useEffect } from 'react';
import { updateSeenTask } from '@/data/store/tasks/fields.records';
import { useApiData } from '@/shell/requests';
import { TaskAttachmentsSection } from '../attachments/TaskAttachmentsSection';
import { TaskCommentsSection } from '../comments/TaskCommentsSection';
import { useTaskFrame } from '../openTask';
import { CreatedAtLabel } from './CreatedAtLabel';
import { TaskFields } from './TaskFields';

const above = <TaskFields />;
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
    <SeenMark />
  </>
);

/** Tells the service that the user has had the news of the task before their eyes. */
const SeenMark = () => {
  const { ofTask, load } = useTaskFrame();
  const { run, isConnected } = useApiData({ modifiers: [updateSeenTask], isInBackground: true });
  const canTell = isConnected && load.status === 'there';
  useEffect(() => {
    if (canTell) run('updateSeenTask', { ...ofTask, sectionNames: ['completion', 'comments'] });
  }, [canTell, run, ofTask]);
  return null;
};

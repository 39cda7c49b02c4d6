import { useEffect, useEffectEvent } from 'react';
import type { Section } from '@/data/model/server';
import { updateSeenTask } from '@/data/store/tasks/fields.records';
import { useApiData } from '@/shell/requests';
import { useTaskFrame } from './openTask';

/** Tells the service that the user has had the news of some parts of the task before their eyes. */
export const SeenMark = ({ sectionNames }: { sectionNames: readonly Section[] }) => {
  const { ofTask, load } = useTaskFrame();
  const { run, isConnected } = useApiData({ modifiers: [updateSeenTask], isInBackground: true });
  const canTell = isConnected && load.status === 'there';
  const tell = useEffectEvent(() => run('updateSeenTask', { ...ofTask, sectionNames }));
  useEffect(() => {
    if (canTell) tell();
  }, [canTell]);
  return null;
};

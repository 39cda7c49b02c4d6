import { WhenLoaded } from '@/ui/pages/WhenLoaded';
import { useTaskFrame } from '../openTask';
import { SeenMark } from '../SeenMark';
import { TaskMembersList } from './TaskMembersList';

/** Who works on the task, on what, and for how long. */
export const WhoTab = () => {
  const { load } = useTaskFrame();
  return (
    <WhenLoaded load={load}>
      <TaskMembersList />
      <SeenMark sectionNames={['actions']} />
    </WhenLoaded>
  );
};

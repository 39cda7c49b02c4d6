import { StyleSheet, View } from 'react-native';
import { CV_UI_COLORS } from '@/data/model/colors';
import { t } from '@/i18n';
import { Icon } from '@/ui/basics/Icon';
import { Text } from '@/ui/basics/Text';
import { fontFamilies, fontSizes, scaling } from '@/ui/theme';
import type { DisplayTaskDate } from '../../filters';
import { DueDateBadge, describeDueDate } from './DueDateBadge';
import type { ShownTask } from './rowTask';
import { type Opening, TaskLink } from './TaskLink';
import { TaskMemberBadges } from './TaskMemberBadges';
import { getNews, hasTimelogs } from './taskLook';

const { moderateScale } = scaling;
const { GREY_74 } = CV_UI_COLORS;

interface PictosProps {
  task: ShownTask;
  opening: Opening;
  /** Of what is new to the user. */
  mainColor: string;
  displayTaskDate?: DisplayTaskDate;
}

/** The date of a task, which leads to its planning. */
export const TaskDate = ({ task, opening, mainColor, displayTaskDate }: PictosProps) => {
  const color = getNews(task).timeslots ? mainColor : undefined;
  if (!describeDueDate({ task, displayTaskDate })) return null;
  return (
    <TaskLink task={task} opening={opening} tab="when" hitSlop={moderateScale(5)} style={styles.date}>
      <DueDateBadge task={task} displayTaskDate={displayTaskDate} color={color} />
    </TaskLink>
  );
};

/** Small signs of what a task holds. Presses between them go through to the task. */
export const TaskPictos = (props: PictosProps) => {
  const { task, opening, mainColor } = props;
  const { assignedMembers, isConfidential, completion } = task;
  const news = getNews(task);
  const colorOf = (isNew: boolean) => (isNew ? mainColor : GREY_74);
  const picto = (name: string, isNew = false) => (
    <Icon name={name} size={moderateScale(15)} color={colorOf(isNew)} style={styles.glyph} />
  );
  const isWorkedOn = task.actionCount > 0 || hasTimelogs(task);
  return (
    <View style={styles.row}>
      {assignedMembers.length > 0 && (
        <TaskLink
          task={task}
          opening={opening}
          tab="who"
          aria-label={assignedMembers.map(({ name }) => name).join(', ')}
        >
          <TaskMemberBadges members={assignedMembers} badgesNumber={isConfidential ? 1 : 2} />
        </TaskLink>
      )}
      <View style={styles.signs}>
        {isConfidential && picto('lock')}
        {task.commentCount > 0 && picto('textsms', news.comments)}
        {task.attachmentCount > 0 && picto('attach-file', news.attachments)}
      </View>
      {isWorkedOn && (
        <TaskLink
          task={task}
          opening={opening}
          tab="who"
          aria-label={t('taskDetailModal.whoTabLabel')}
          style={styles.signs}
        >
          {task.actionCount > 0 && picto('flash-on', news.actions)}
          {hasTimelogs(task) && picto('schedule', news.timelogs)}
        </TaskLink>
      )}
      {completion > 0 && (
        <Text style={[styles.completion, { color: colorOf(news.completion) }]}>{completion}%</Text>
      )}
      <TaskDate {...props} />
    </View>
  );
};

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', pointerEvents: 'box-none' },
  signs: { flexDirection: 'row', alignItems: 'center', pointerEvents: 'box-none' },
  glyph: { marginRight: moderateScale(2), pointerEvents: 'none' },
  completion: {
    marginRight: moderateScale(5),
    fontFamily: fontFamilies.MAIN_BOLD,
    fontSize: fontSizes.XL,
    pointerEvents: 'none',
  },
  date: { marginLeft: 'auto' },
});

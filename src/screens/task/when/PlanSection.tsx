import type { ReactNode } from 'react';
import { View } from 'react-native';
import { updatePlanningMode } from '@/data/store/tasks/planning.records';
import { isPlanned, PLANNING_MODES } from '@/data/time';
import { t } from '@/i18n';
import { useModifier } from '@/shell/requests';
import { Checkbox } from '@/ui/toggles/Checkbox';
import { isComputed, modeWithout } from './planningChecks';
import { fieldStyles, Section } from './Section';
import type { Plan } from './usePlan';

interface PlanSectionProps {
  label: string;
  plan: Plan;
  children: ReactNode;
}

/** The fields of a component, behind the lock that makes it follow from the two others. */
export const PlanSection = ({ label, plan, children }: PlanSectionProps) => {
  const { component, ofTask, task, project, canRefine } = plan;
  const { run } = useModifier(updatePlanningMode);
  const isLocked = isComputed(component, task.planningMode);
  return (
    <Section label={label} isJoined={component === PLANNING_MODES.START}>
      <View style={fieldStyles.row}>
        {project.isPro && isPlanned(task.planningMode) && (
          <Checkbox
            selected
            aria-checked={isLocked}
            theme="GREY_SCALE_ICON"
            icon={isLocked ? 'lock' : 'lock-open'}
            aria-label={t(isLocked ? 'accessibility.lockedLabel' : 'accessibility.lockLabel', {
              name: label,
            })}
            disabled={!canRefine}
            onPress={() => run({ ...ofTask, planningMode: modeWithout(component) })}
          />
        )}
        {children}
      </View>
    </Section>
  );
};

import { useState } from 'react';
import { t } from '@/i18n';
import { FormLabel } from '@/ui/forms/FormLabel';
import { FormTextInput } from '@/ui/forms/FormTextInput';
import { useOffPeriods } from '../useOffPeriods';
import { FormFrame, type FormProps } from './FormFrame';
import { PeriodFields } from './PeriodFields';
import { periodOn, toTimeslots } from './period';

export const OffPeriodForm = ({ owner, day, onClose }: FormProps) => {
  const { create } = useOffPeriods(owner);
  const [description, setDescription] = useState('');
  const [period, setPeriod] = useState(periodOn(day));
  const timeslots = toTimeslots(period);
  return (
    <FormFrame
      title={t('agenda.addOffday.modalTitle')}
      save={timeslots && description !== '' ? () => create({ ...timeslots, description }) : undefined}
      onClose={onClose}
    >
      <FormLabel>{t('agenda.addOffday.titleSectionLabel')}</FormLabel>
      <FormTextInput
        editable
        autoCapitalize="sentences"
        placeholder={t('agenda.addOffday.titleInputPlaceholder')}
        value={description}
        handleChange={setDescription}
      />
      <PeriodFields period={period} onChange={setPeriod} disabled={description.trim() === ''} />
    </FormFrame>
  );
};

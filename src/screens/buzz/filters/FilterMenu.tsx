import { useRef, useState } from 'react';
import type { Id } from '@/data/model/server';
import { t } from '@/i18n';
import { HeaderIcon } from '@/ui/header/HeaderIcon';
import { ModalActionMenu } from '@/ui/modals/ModalActionMenu';
import { BuzzFilter } from './BuzzFilter';
import { BuzzListFilter } from './BuzzListFilter';

const menu = 'buzzListScreen.buzzFilterMenu';

interface FilterMenuProps {
  activeFilterId: Id | null;
  /** Without an id, all buzzes are listed. */
  onApplyFilter: (filterId?: Id) => void;
}

/** The corner of the header in which filters are made, chosen and put away, with the windows that it opens. */
export const FilterMenu = ({ activeFilterId, onApplyFilter }: FilterMenuProps) => {
  const [shown, setShown] = useState<'editor' | 'list'>();
  const [editedFilterId, setEditedFilterId] = useState<Id>();
  const toEdit = useRef<Id>(undefined);

  const close = () => setShown(undefined);
  const apply = (filterId?: Id) => {
    close();
    onApplyFilter(filterId);
  };
  const edit = (filterId?: Id) => {
    toEdit.current = undefined;
    setEditedFilterId(filterId);
    setShown('editor');
  };

  const options = [
    { label: t(`${menu}.addNewFilter`), value: () => edit() },
    { label: t(`${menu}.listOfFilters`), value: () => setShown('list') },
  ];
  if (activeFilterId) {
    options.push(
      { label: t(`${menu}.modifyFilter`), value: () => edit(activeFilterId) },
      { label: t(`${menu}.disableFilter`), value: () => apply() },
    );
  }

  return (
    <>
      <ModalActionMenu
        options={options}
        onOptionPress={(action) => action()}
        renderTrigger={({ open }) => (
          <HeaderIcon
            name={activeFilterId ? 'community:filter-check' : 'community:filter'}
            aria-label={t(activeFilterId ? 'accessibility.activeFilterLabel' : 'accessibility.filterLabel')}
            needsConnection
            onPress={open}
          />
        )}
      />
      <BuzzFilter
        isVisible={shown === 'editor'}
        editedFilterId={editedFilterId}
        onSelectBuzzFilter={apply}
        onClose={close}
      />
      <BuzzListFilter
        isVisible={shown === 'list'}
        activeFilterId={activeFilterId}
        onApplyFilter={apply}
        onEditingBuzzFilter={(filterId) => {
          toEdit.current = filterId;
          close();
        }}
        onClose={close}
        onClosed={() => toEdit.current && edit(toEdit.current)}
      />
    </>
  );
};

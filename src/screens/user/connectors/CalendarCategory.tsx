import { StyleSheet } from 'react-native';
import type { Connector } from '@/data/model/connectors';
import { getFlatItems } from '@/data/store/projects/items.records';
import { t } from '@/i18n';
import { useSelectors } from '@/shell/requests';
import { Announced } from '@/ui/basics/Announced';
import { SECTION_MARGIN } from '@/ui/sections/sectionStyles';
import { fontSizes } from '@/ui/theme';
import { type CategoryProps, ConnectorCategory, providerLabel } from './ConnectorCategory';
import { ConnectorProjectRow } from './ConnectorProjectRow';

/** A calendar, with the projects that can be shown in it. */
export const CalendarCategory = (props: CategoryProps) => (
  <ConnectorCategory {...props}>
    {props.providerHasBeenAuth && (
      <Announced role="status" style={styles.congratulation}>
        {t('userScreen.connectors.providerHasBeenAuth', { providerName: providerLabel(props.connectorType) })}
      </Announced>
    )}
    {props.connector && <ProjectRows connector={props.connector} />}
  </ConnectorCategory>
);

const ProjectRows = ({ connector }: { connector: Connector }) => {
  const { items } = useSelectors([getFlatItems()]);
  return items.map((item, index) => (
    <ConnectorProjectRow key={item.id} index={index} item={item} connector={connector} />
  ));
};

const styles = StyleSheet.create({
  congratulation: {
    marginHorizontal: SECTION_MARGIN,
    marginBottom: SECTION_MARGIN,
    fontSize: fontSizes.XL,
    textAlign: 'center',
  },
});

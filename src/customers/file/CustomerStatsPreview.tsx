import { StyleSheet } from 'react-native';
import { LocalizedText } from '../../components/LocalizedText';
import { SimpleTable, type TableCell, type TableRow } from '../../components/tables/SimpleTable';
import { colors } from '../../components/theme/colors';
import { formatPrice } from '../../helpers/prices';
import { useTranslate } from '../../i18n/translation';
import { visitsPerYear, writtenFigure } from '../visits';
import type { Goods } from './CustomerReceiptsPreview';
import type { CustomerStats } from './history';

const WIDTH = 130;

const figure = (value: number, type?: string): TableCell => ({ value: writtenFigure(value), type, align: 'right' });
const amount = (cents: number): TableCell => ({ value: formatPrice(cents, false, true), align: 'right' });
const share = (part: number, total: number): TableCell => figure(total ? (100 * part) / total : 0, '%');

interface CustomerStatsPreviewProps extends Pick<Goods, 'services' | 'products'> {
  hasPOS: boolean;
  stats: CustomerStats;
}

/** The visits of a customer in figures. */
export function CustomerStatsPreview({ hasPOS, services, products, stats }: CustomerStatsPreviewProps) {
  const translate = useTranslate();
  const { appointments, revenue } = stats;
  const header = (...names: readonly string[]): TableCell[] =>
    names.map((name, index) => ({
      value: translate(`customers/statsPreview/${name}`),
      align: 'right',
      ...(index === names.length - 1 && { width: WIDTH }),
    }));
  const last = (cells: readonly TableCell[]): TableRow =>
    cells.map((cell, index) => (index === cells.length - 1 ? { ...cell, width: WIDTH } : cell));
  const revenueBy = (kind: 'service' | 'product', total: number, rows: readonly TableRow[]) => (
    <SimpleTable
      header={[
        translate(`customers/statsPreview/${kind}`),
        { value: translate('customers/statsPreview/revenue'), align: 'right', width: WIDTH },
      ]}
      body={[
        [
          { value: translate('customers/statsPreview/total'), weight: 'bold' },
          { ...amount(total), weight: 'bold', width: WIDTH },
        ],
        ...rows,
      ]}
    />
  );
  return (
    <>
      {appointments && (
        <SimpleTable
          header={header('onlineAppointements', 'salonAppointements', 'onlineRate', 'appointementsNumber')}
          body={[
            last([
              figure(appointments.byWeb),
              figure(appointments.byPro),
              figure(appointments.byWebRate, '%'),
              figure(appointments.total),
            ]),
          ]}
        />
      )}
      {appointments && revenue && (
        <SimpleTable
          header={header('annualFrequency', 'averageCart', 'totalRevenue', 'percentageServices', 'percentageProducts')}
          body={[
            last([
              figure(visitsPerYear(appointments.frequency)),
              amount(revenue.average),
              amount(revenue.total),
              share(revenue.totalByService, revenue.total),
              share(revenue.totalByProduct, revenue.total),
            ]),
          ]}
        />
      )}
      {revenue?.byService &&
        revenueBy(
          'service',
          revenue.totalByService,
          revenue.byService.map((row) => [
            { value: services?.get(row.serviceId)?.name },
            { ...amount(row.revenue), width: WIDTH },
          ]),
        )}
      {hasPOS &&
        revenue?.byProduct &&
        revenueBy(
          'product',
          revenue.totalByProduct,
          revenue.byProduct.map((row) => [
            { value: products?.get(row.productId)?.name },
            { ...amount(row.revenue), width: WIDTH },
          ]),
        )}
      <LocalizedText path="customers/statsPreview/explanation" style={styles.explanation} />
    </>
  );
}

const styles = StyleSheet.create({
  explanation: { fontSize: 12, fontStyle: 'italic', color: colors.grey800 },
});

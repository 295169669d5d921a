import { DateTime } from 'luxon';
import { ScrollView } from 'react-native';
import { FootedTable } from '../components/tables/FootedTable';
import type { Answered } from '../data/ServerAnswer';
import { type DateFormat, formatDate } from '../helpers/dates';
import type { RegularPeriodType } from '../helpers/periods';
import { formatPrice } from '../helpers/prices';
import { capitalize } from '../helpers/texts';
import { useTranslate } from '../i18n/translation';
import { AccountsPage } from './AccountsPage';
import { type SalesRow, type SalesTable, totalsOf } from './salesTable';

const START_FORMATS: Readonly<Record<RegularPeriodType, DateFormat>> = {
  byDay: 'LT',
  byWeek: 'dayMonth',
  byMonth: 'dayMonth',
  byYear: 'month',
};

/** As many columns as fit side by side. */
const MOST_FITTING = 6;
const WIDTH = 146;

interface SalesByTimeProps<Reply> {
  answer: Answered<Reply>;
  periodType?: RegularPeriodType;
  tableOf: (reply: Reply) => SalesTable;
}

/** Amounts of a period, a row for each hour, day or month in which something was sold. */
export function SalesByTime<Reply>({ answer, periodType = 'byDay', tableOf }: SalesByTimeProps<Reply>) {
  const translate = useTranslate();
  const draw = (reply: Reply) => {
    const table = tableOf(reply);
    const isWide = table.titles.length >= MOST_FITTING;
    const column = isWide ? { width: WIDTH } : {};
    const cellsOf = (amounts: readonly number[]) =>
      amounts.map((amount) => ({ text: formatPrice(amount), isAmount: true, ...column }));
    const content = (
      <FootedTable
        rows={table.rows}
        footer={{ isFooter: true as const, amounts: totalsOf(table) }}
        looks={[periodType, isWide].join()}
        header={[
          { text: 'pos/accountingPeriod/revenue/date', ...column },
          ...table.titles.map((raw) => ({ raw, ...column })),
        ]}
        formatRow={({ start, amounts }: SalesRow) => [
          { text: capitalize(formatDate(DateTime.fromMillis(start), START_FORMATS[periodType])), ...column },
          ...cellsOf(amounts),
        ]}
        formatFooter={({ amounts }) => [{ text: translate('common/total'), ...column }, ...cellsOf(amounts)]}
      />
    );
    return isWide ? <ScrollView horizontal>{content}</ScrollView> : content;
  };
  return <AccountsPage answer={answer}>{draw}</AccountsPage>;
}

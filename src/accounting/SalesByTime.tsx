import { FiguresTable } from '../components/figures/FiguresTable';
import type { Answered } from '../data/ServerAnswer';
import { useTranslate } from '../i18n/translation';
import { computeColWidth, computeInitialAndComparedDates, rowLabelOf } from '../reports/labels';
import type { StatisticsPeriod } from '../reports/period';
import { AccountsPage } from './AccountsPage';
import type { SalesTable } from './salesTable';

interface SalesByTimeProps<Reply> {
  answer: Answered<Reply>;
  period: StatisticsPeriod;
  tableOf: (reply: Reply) => SalesTable;
}

/** Amounts of a period, a row for each hour, day or month. */
export function SalesByTime<Reply>({ answer, period, tableOf }: SalesByTimeProps<Reply>) {
  const translate = useTranslate();
  const isComparing = period.comparedWith !== undefined;
  const nameOf = (start: number, index: number) => {
    if (!isComparing) return { name: rowLabelOf(period, start) };
    const { initialDate, comparedDate } = computeInitialAndComparedDates(period, index);
    return { name: initialDate, comparedName: comparedDate };
  };
  return (
    <AccountsPage answer={answer} period={period}>
      {(reply) => {
        const { titles, rows, totals } = tableOf(reply);
        return (
          <FiguresTable
            title="pos/accountingPeriod/revenue/date"
            columns={titles.map((raw) => ({ title: { raw }, kind: 'price' }))}
            rows={rows.map(({ start, figures }, index) => ({ ...nameOf(start, index), figures }))}
            total={{ name: translate('common/total'), figures: totals }}
            isComparing={isComparing}
            figureWidth={isComparing ? computeColWidth(totals.at(-1)?.value) : undefined}
          />
        );
      }}
    </AccountsPage>
  );
}

import { FiguresTable } from '../components/figures/FiguresTable';
import type { Answered } from '../data/ServerAnswer';
import { useTranslate } from '../i18n/translation';
import { FiguresPage } from '../reports/FiguresPage';
import { computeColWidth, rowNamesOf } from '../reports/labels';
import type { StatisticsPeriod } from '../reports/period';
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
  return (
    <FiguresPage answer={answer} period={period}>
      {(reply) => {
        const { titles, rows, totals } = tableOf(reply);
        return (
          <FiguresTable
            title="pos/accountingPeriod/revenue/date"
            columns={titles.map((raw) => ({ title: { raw }, kind: 'price' }))}
            rows={rows.map(({ start, figures }, index) => ({ ...rowNamesOf(period, start, index), figures }))}
            total={{ name: translate('common/total'), figures: totals }}
            isComparing={isComparing}
            figureWidth={isComparing ? computeColWidth(totals.at(-1)?.value) : undefined}
          />
        );
      }}
    </FiguresPage>
  );
}

import { useMemo } from 'react';
import { useTranslate } from '../../i18n/translation';
import { FootedTable } from '../tables/FootedTable';
import type { StatsCardContent, StatsItem } from './StatsCard';
import { StatsCardNote } from './StatsCardNote';
import { sumOfItems } from './statsItems';

const NONE: readonly StatsItem[] = [];

/** All items of a card, also those that its chart leaves out, and their sum. */
export function StatsCardTable({ data = NONE, formatAmount = String, ...content }: StatsCardContent) {
  const { isLoading, errorText, header = ['', ''], footerTotal = 'common/total' } = content;
  const translate = useTranslate();
  const footer = useMemo(() => ({ isFooter: true as const, sum: sumOfItems(data) }), [data]);
  if (isLoading || errorText) return <StatsCardNote text={errorText} />;
  const amountCell = (amount: number) => ({ text: formatAmount(amount), isAmount: true, width: '40%' }) as const;
  return (
    <FootedTable
      isSmallStat
      header={[header[0], { text: header[1], width: '40%' }]}
      rows={data}
      footer={footer}
      formatRow={({ name, total }) => [{ text: name, numberOfLines: 2 }, amountCell(total)]}
      formatFooter={({ sum }) => [{ text: translate(footerTotal) }, amountCell(sum)]}
    />
  );
}

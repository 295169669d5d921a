/*
 * Turns one accounting period into one table row of nine cells, under titles in the chosen
 * language. Titles, column types and cells are matched by position alone, so the order in each
 * title list and in rowOf has to stay the same.
 */
import type { Language } from '../../src/i18n/languages';
import type { periodSums } from '../pos/periods';
import { localMinute } from './localTime';
import type { Cell, Column, ColumnType } from './tableFile';

const titles: Readonly<Record<Language, readonly string[]>> = {
  fr: [
    'Ouverture',
    'Clôture',
    'Montant initial',
    'Dépôts en caisse',
    'Remises en banque',
    'Retraits exceptionnels',
    'Ventes en espèces',
    'Régularisation',
    'Montant final',
  ],
  de: [
    'Eröffnung',
    'Abschluss',
    'Anfangsbestand',
    'Einlagen',
    'Bankeinzahlungen',
    'Sonstige Entnahmen',
    'Barverkäufe',
    'Kassendifferenz',
    'Endbestand',
  ],
  nl: [
    'Opening',
    'Afsluiting',
    'Beginsaldo',
    'Stortingen in de kassa',
    'Bankstortingen',
    'Uitzonderlijke opnames',
    'Contante verkopen',
    'Regularisatie',
    'Eindsaldo',
  ],
};

/**
 * Covers the first two columns; the seven places after them have no entry and fall back to
 * 'money'.
 */
const types: readonly ColumnType[] = ['time', 'time'];

/** The days of the register with their cash. What was taken out, or was missing, stands below zero. */
export function periodColumns(
  language: Language,
  zone: string,
): { columns: readonly Column[]; rowOf(period: ReturnType<typeof periodSums>): Cell[] } {
  // A period without a closing time gets an empty cell, and so does a time of 0.
  const local = (time: number | null | undefined) => (time ? localMinute(time, zone) : null);
  return {
    columns: titles[language].map((title, place) => ({ title, type: types[place] ?? 'money' })),
    // A withdrawal of 5000 cents becomes -5000, shown as -50,00.
    rowOf: (period) => [
      local(period.createdAt),
      local(period.closedAt),
      period.initialAmount,
      period.deposit,
      -period.withdrawal,
      -period.exceptionalWithdrawal,
      period.cashIn,
      -period.adjustment,
      period.finalAmount,
    ],
  };
}

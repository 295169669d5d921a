import { DateTime } from 'luxon';

const inZone = (time: number, zone: string) => DateTime.fromMillis(time, { zone });

export const localDay = (time: number, zone: string): string => inZone(time, zone).toISODate() ?? '';
/** "2026-03-29 09:30" */
export const localMinute = (time: number, zone: string): string => inZone(time, zone).toFormat('yyyy-MM-dd HH:mm');
/** The fourteen digits that the register's journal and receipts carry. */
export const localDigits = (time: number, zone: string): string => inZone(time, zone).toFormat('yyyyMMddHHmmss');

/** The days of a month that somebody was away for one reason, one after the other. Instants are the midnights of days. */
export interface AbsenceReportItem {
  /** Key of the reason. */
  readonly reason: string;
  readonly startTimestamp: number;
  /** The last day; absent when there is only one. */
  readonly endTimestamp?: number;
  /** Days; a half day is 0.5. */
  readonly duration: number;
}

/** By the first instant of their month, and by calendar. */
export type AbsenceReport = Readonly<Record<string, Readonly<Record<string, readonly AbsenceReportItem[]>>>>;

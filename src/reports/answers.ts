/**
 * What the server functions of accounts and activity answer. Amounts are cents, times milliseconds, rates and changes
 * percent. The functions that compare, whose names end in "Comparison", answer in the same form and add to each figure
 * `x` its `previousX` and `xEvol`.
 */

export type Figure<Name extends string> = Readonly<Record<Name, number>>;
type Compared<Name extends string> = Readonly<Partial<Record<`previous${Capitalize<Name>}` | `${Name}Evol`, number>>>;
export type Figures<Name extends string> = Figure<Name> & Compared<Name>;
type Previous<Name extends string> = Readonly<Partial<Record<`previous${Capitalize<Name>}`, number>>>;

/** By the first instant of each hour, day or month, the earliest first. */
type ByTime<Entry> = Readonly<Record<string, Entry>>;

/** `getBusinessKeyIndicators` */
export type KeyIndicators = Figures<'revenueWithVAT' | 'revenueWithoutVAT' | 'averageBasket'> &
  Figure<'VATValue'> &
  Previous<'VATValue'> & { readonly VATEvol?: number };

/** `getBusinessRevenueEvolution`, also for the compared range. Every hour, day or month is there. */
export type RevenueEvolution = readonly { readonly date: number; readonly value: number }[];

/** Of one kind in one hour, day or month. */
export type Revenue = Figure<'revenueWithVAT' | 'revenueWithoutVAT'> &
  Previous<'revenueWithVAT' | 'revenueWithoutVAT'> & { readonly revenueEvol?: number };

/** `getBusinessRevenues`. Each kind lists the same times. */
export type RevenuesByTime = Readonly<Record<'SERVICE' | 'PRODUCT' | 'OTHER', ByTime<Revenue>>>;

export type VatFigures = Figures<'vatAmount'>;

/** `getBusinessRevenuesByVat`, by rates such as "0.055", the lowest first. Each rate lists the same times. */
export interface VatByTime {
  readonly byVatId: {
    readonly data: Readonly<Record<string, { readonly data: ByTime<VatFigures>; readonly totals: VatFigures }>>;
    readonly totals: VatFigures;
  };
  readonly byPeriod: { readonly data: ByTime<VatFigures> };
}

/** `getBusinessRevenuesByPaymentMethod`, by the id of each method that was used at that time. */
export type PaymentsByTime = ByTime<
  Readonly<Record<string, Figures<'revenue'> & { readonly paymentMethodName?: string }>>
>;

export type SoldTotals = Figures<'totalRevenue' | 'totalAmount' | 'totalDiscount'> &
  Figure<'totalMargin'> &
  Previous<'totalMargin'> & { readonly totalMaringEvol?: number };

export interface SoldItemFigures extends Figures<'revenue' | 'amount' | 'discount' | 'margin'> {
  /** The id of the service or product. */
  readonly bucketId: string;
  readonly name: string;
  readonly color?: string;
}

/** A set of the catalogue. What the catalogue no longer has stands last, under the name "Other". */
export interface SoldSet {
  readonly name: string;
  readonly categoryTotals: Figures<
    'totalRevenueCategory' | 'totalAmountCategory' | 'totalDiscountCategory' | 'totalMarginCategory'
  >;
  readonly children: readonly SoldItemFigures[];
}

export interface SoldSets {
  readonly data: Readonly<Record<string, SoldSet>>;
  readonly totals: SoldTotals;
}

export interface SoldGroups {
  readonly byService: SoldSets;
  readonly byProduct: SoldSets;
  readonly byOther: { readonly totals: SoldTotals };
}

interface Seller {
  /** A calendar, or one of the two names below. */
  readonly sellerId: string;
  /** The calendar's, "ClickAndCollect" for the online shop, or "NOT_ATTRIBUTED". */
  readonly sellerName: string;
  readonly sellerColor: string | null;
  readonly totals: SoldTotals;
}

/** `getBusinessRevenuesBySeller`. Sellers stand in the order of the staff. */
export interface RevenuesBySeller extends SoldGroups {
  readonly totals: SoldTotals & { readonly totalPriceWithVAT: number };
  readonly bySeller: readonly (Seller & { readonly data: SoldGroups })[];
}

/** A voucher or package, by what its model is called. */
export interface SoldAheadFigures extends Figures<'revenue' | 'discount'>, Figure<'amount'> {
  readonly elementName: string;
  readonly color?: string;
  readonly previousQuantity?: number;
  readonly quantityEvol?: number;
}

export interface SoldAhead {
  readonly data: Readonly<Record<string, SoldAheadFigures>>;
  readonly totals: SoldTotals;
}

/** `getBusinessRevenuesByCure`. The sellers are those of vouchers or packages, by which of them the request holds. */
export interface RevenuesSoldAhead {
  readonly byGiftVoucher: SoldAhead;
  readonly byCure: SoldAhead;
  readonly bySeller: readonly (Seller & { readonly data: SoldAhead['data'] })[];
}

/** The appointments of an hour, a day or a month. */
export type AppointmentFigures = Figures<'allAppointments' | 'offline' | 'online' | 'onlineRate'>;

export interface AppointmentsByTime {
  readonly data: ByTime<AppointmentFigures>;
  readonly totals: AppointmentFigures;
}

export interface Point {
  /** The first instant of an hour, a day or a month. */
  readonly x: number;
  readonly y: number;
}

/** `getAppointmentStats`. `getAppointmentStatsComparison` answers with what stands here under `byPeriod`. */
export interface AppointmentStats {
  readonly byWeb: readonly [inSalon: readonly Point[], online: readonly Point[]];
  readonly byPeriod: AppointmentsByTime;
}

/** `getNewCustomers` with the filter "count". */
export type NewCustomersCount = Figures<'fromInternet' | 'fromCalendar'>;

/** Of a service or a calendar. Working hours are minutes. */
export type ActivityFigures = Figures<
  | 'allAppointments'
  | 'offlineAppointments'
  | 'onlineAppointments'
  | 'onlineRate'
  | 'occupancy'
  | 'workingHours'
  | 'sales'
>;

export interface ActivityById {
  readonly data: Readonly<Record<string, ActivityFigures>>;
  readonly totals: ActivityFigures;
}

type ActivityRow = readonly [id: string, inSalon: number, online: number];

/** `getServiceStats`, most booked first. `getServiceStatsComparison` answers with what stands here under `byService`. */
export interface ServiceStats {
  readonly data: readonly ActivityRow[];
  readonly byService: ActivityById;
}

/** `getCalendarStats`, staff first. `getCalendarStatsComparison` answers with what stands here under `bySeller`. */
export interface CalendarStats {
  readonly data: readonly ActivityRow[];
  readonly bySeller: ActivityById;
}

/** `getOccupancyRateStats`. Rates are fractions. */
export interface OccupancyStats {
  /** A row for each slot, with Monday first. */
  readonly matrix: readonly (readonly number[])[];
  /** Where each slot begins, in minutes after midnight. */
  readonly hours: readonly number[];
  /** When comparing: by how much each rate differs. */
  readonly previousMatrixPoints?: readonly (readonly number[])[];
}

import type { AutomatedStatus, PunctualStatus } from '../../src/campaigns/records';
import type { StandingRule } from '../../src/campaigns/targets';

/** What is told about a salon by hand; everything else is made from it. */
export interface Salon {
  /** Fields of the business record as they are stored. */
  readonly business: {
    readonly name: string;
    readonly countryCode: 'FR' | 'BE' | 'DE';
    readonly language: 'fr' | 'nl' | 'de';
    readonly timeZone: string;
    readonly slug: string;
    readonly address: {
      readonly street: string;
      readonly postalCode: string;
      readonly locality: string;
      readonly country: string;
    };
    readonly [field: string]: unknown;
  };
  readonly settings: {
    readonly pos: { readonly defaultVatRate: number; readonly [field: string]: unknown };
    readonly [field: string]: unknown;
  };
  readonly modules: Readonly<Record<string, boolean>>;
  /** Address of its own site. */
  readonly website?: string;
  /** When the salon began to work with the application, in ISO form. */
  readonly joined: string;
  readonly hours: WeeklyHours;
  /** Closed days, as MM-DD or as days after Easter. */
  readonly holidays: readonly (string | number)[];
  /** How full the agenda is, beside a salon where people queue. */
  readonly pace: number;
  readonly staffSet: { readonly name: string; readonly color: string };
  readonly staff: readonly Person[];
  readonly resourceSet: { readonly name: string; readonly color: string };
  readonly resources: readonly Resource[];
  readonly serviceSets: readonly ServiceSet[];
  /** What somebody has done every Friday at ten, by its key. */
  readonly weeklyVisit: string;
  readonly productSets: readonly ProductSet[];
  readonly loyalty: { readonly color: string; readonly [field: string]: unknown };
  readonly discounts: readonly Discount[];
  readonly paymentMethods: readonly {
    readonly name: string;
    readonly color: string;
    readonly customNameEFSTA?: string;
  }[];
  readonly goodsTags?: readonly GoodsTag[];
  readonly giftVouchers: readonly GiftVoucher[];
  readonly cures: readonly Cure[];
  readonly clients: Clients;
  readonly opinions?: Opinions;
  readonly campaigns?: { readonly punctual: readonly PunctualText[]; readonly automated: readonly AutomatedText[] };
  readonly cards?: CardUse;
  /** What the salon has paid for the application, newest first. */
  readonly invoices?: readonly Invoice[];
  /** What the bell tells. */
  readonly notices?: readonly Notice[];
  readonly words: {
    /** Title of an appointment of somebody who just came in. */
    readonly walkIn: string;
    readonly lunch: string;
    readonly training: string;
    /** Note on a client who stayed away without a word. */
    readonly stayedAway: string;
    /** Notes on single appointments. */
    readonly notes: readonly string[];
    /** Why cash comes and goes, and why a sale was taken back. */
    readonly register: { readonly bank: string; readonly change: string; readonly returned: string };
    /** What clients wrote when they booked online, as online booking stores it. */
    readonly onlineNotes: readonly string[];
    /** What was mixed for a colour. */
    readonly recipes: readonly string[];
  };
}

export const WEEK_DAYS = ['Mo', 'Tu', 'We', 'Th', 'Fr', 'Sa', 'Su'] as const;
export type WeekDay = (typeof WEEK_DAYS)[number];

/** From and to, in minutes after midnight. */
export type Span = readonly [from: number, to: number];
export type WeeklyHours = Readonly<Partial<Record<WeekDay, readonly Span[]>>>;

export type Skill = 'hair' | 'colour' | 'barber' | 'beauty' | 'nails';
export type Audience = 'female' | 'male' | 'child';

export interface Person {
  readonly name: string;
  /** A colour of the palette by its name, as everywhere here. */
  readonly color: string;
  readonly skills: readonly Skill[];
  readonly dayOff?: WeekDay;
  /** Start of the hour of lunch, in minutes after midnight. Absent where the whole salon closes at midday. */
  readonly lunch?: number;
}

interface Resource {
  readonly name: string;
  readonly color: string;
  readonly kind: ResourceKind;
}
export type ResourceKind = 'cabin' | 'heat';

export interface ServiceSet {
  readonly name: string;
  readonly description?: string;
  readonly color: string;
  readonly services: readonly Service[];
}

export interface Service {
  /** Names the service inside this file. */
  readonly key: string;
  readonly name: string;
  readonly shortName?: string;
  readonly description?: string;
  readonly minutes: number;
  readonly price: Price;
  readonly skill: Skill;
  readonly resource?: ResourceKind;
  readonly audience: Audience;
  /** How often it is booked, beside the others; 0 = only as a step of a package. */
  readonly share: number;
  readonly online?: 'displayed' | 'webHidden';
  /** Percent of the price that are paid when it is booked online. */
  readonly deposit?: number;
  readonly isDeleted?: boolean;
  /** A package: its steps in order; length and price follow from them. */
  readonly steps?: readonly Step[];
}

/** Cents. */
export type Price = number | { readonly min: number; readonly max?: number } | 'onQuotation';

export type Step = { readonly key: string } | { readonly pause: number; readonly resource?: ResourceKind };

export interface ProductSet {
  readonly name: string;
  readonly color: string;
  readonly type: 'technical' | 'resale' | 'mixed';
  readonly products: readonly Product[];
}

export interface Product {
  readonly name: string;
  /** Cents, for the client and for the salon. */
  readonly price: number;
  readonly purchasePrice: number;
  readonly stock: number;
  readonly stockThreshold?: number;
  readonly vatRate?: number;
  /** What is left of an earlier delivery at another price. */
  readonly olderBatch?: { readonly quantity: number; readonly purchasePrice: number };
  /** Counted before deliveries were, as one number. */
  readonly hasPlainStock?: boolean;
  readonly isDeleted?: boolean;
  /** Sold in the online shop: fetched at the salon, and sent where it fits into a parcel. */
  readonly online?: 'fetched' | 'fetchedOrSent';
}

/** Sorts services for statistics. */
interface GoodsTag {
  /** Some statistics ask for a tag by its id. */
  readonly id?: string;
  readonly name: string;
  /** By their keys. */
  readonly services: readonly string[];
  readonly children?: readonly GoodsTag[];
}

export interface Discount {
  readonly name: string;
  readonly color: string;
  readonly type: 'percent' | 'amount';
  readonly value: number;
}

interface GiftVoucher {
  readonly name: string;
  readonly color: string;
  readonly defaultAmount?: number;
  readonly [field: string]: unknown;
}

export interface Cure {
  readonly name: string;
  readonly color: string;
  readonly price: number;
  readonly quantity: number;
  /** The service, by its key. */
  readonly service: string;
  readonly months: number;
}

export interface Clients {
  /** Of men and children among the clients; the others are women. */
  readonly shares: Readonly<Record<'male' | 'child', number>>;
  readonly firstNames: Readonly<Record<Audience, readonly string[]>>;
  readonly lastNames: readonly string[];
  /** Names of those who always have their next visits booked. */
  readonly faithful: readonly string[];
  /** Domains that nobody can own. */
  readonly mailDomains: readonly string[];
  /** Beginnings of phone numbers that belong to nobody, with the amount of numbers behind each, the most usual first. */
  readonly phones: readonly { readonly prefix: string; readonly digits: number }[];
  readonly notes: Readonly<Record<Audience, readonly string[]>>;
}

/** What was agreed when a visit was booked online. */
export type OnlineBooking = 'savedCard' | 'savedCardWithFees' | 'deposit' | 'prepaidAndLate' | 'prepaid';

interface CardUse {
  readonly hasAccount: boolean;
  /** The share of card payments at the till that went through the salon's own reader. */
  readonly atReader: number;
  readonly readers: readonly CardReader[];
  /** Booked online: on the last open day, still to be paid, and on the next one. */
  readonly lastDay: readonly OnlineBooking[];
  readonly nextDay: readonly OnlineBooking[];
  /** What each of them costs. */
  readonly price: number;
}

interface CardReader {
  readonly serialNumber: string;
  readonly label: string;
  readonly deviceType: string;
  readonly [field: string]: unknown;
}

interface Invoice {
  readonly amount: number;
  readonly status: string;
  readonly conditions: string;
}

/** What a client thinks of a visit. */
export interface Opinion {
  readonly stars: number;
  readonly text?: string;
  /** What the salon answers. */
  readonly answer?: string;
}

interface Opinions {
  readonly published: readonly Opinion[];
  readonly pending: readonly Opinion[];
  readonly rejected: Opinion;
}

export interface PunctualText {
  readonly status: PunctualStatus;
  readonly text: string;
  /** Days from today on at which it goes out, or went out. */
  readonly ahead: number;
}

export interface AutomatedText {
  readonly status: AutomatedStatus;
  readonly text: string;
  readonly rule: StandingRule;
  /** After the visit; birthdays need none. */
  readonly months?: number;
  /** Days from today on at which it begins, or began. */
  readonly ahead: number;
}

export interface Notice {
  readonly type: string;
  readonly payload?: Readonly<Record<string, unknown>>;
  readonly hoursAgo: number;
  readonly isRead: boolean;
}

/** Many names in one text, parted by commas. */
export function names(text: string): string[] {
  return text.split(',').map((name) => name.trim().replace(/\s+/g, ' '));
}

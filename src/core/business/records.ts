import type { OrderedMap } from 'immutable';
import type { DatevSettings } from '../../accounting/datev/datevAccounts';
import type { DiscoveringMethod } from '../../platform/cardReaders';

/** Trees as the database holds them. */
export type Keyed<Entry> = Readonly<Record<string, Entry>>;

interface Entry {
  readonly name?: string;
  readonly sort?: number | null;
  readonly deletedAt?: number | null;
  readonly color?: string | null;
}

export interface Calendar extends Entry {
  readonly shortName?: string;
  readonly appHidden?: boolean;
  readonly webHidden?: boolean;
  readonly collaboratorCode?: string;
}

/** Which calendars a service needs: one, all of a list, or some of a list. */
export type Formula =
  | string
  | { readonly and: readonly Formula[] }
  | { readonly xor: { readonly qty?: number; readonly from: readonly Formula[] } };

/** In whole cents. A price is fixed, lies in a range or is told on quotation. */
export interface ServicePrices {
  readonly default?: number | null;
  readonly min?: number | null;
  readonly max?: number | null;
  readonly onQuotation?: boolean | null;
}

/** One service of a package, or a pause, whose `serviceId` is "PAUSE". */
export interface ServiceStep {
  readonly serviceId: string;
  /** Within the package. */
  readonly price?: number | null;
  /** When it differs from that of the service. */
  readonly duration?: number | null;
  readonly userDuration?: number;
  /** Of a pause: the calendars that it keeps busy, joined with commas. */
  readonly calendars?: string | null;
  readonly defaultDuration?: number;
  /** Minutes after the start of a package whose parts go on at the same time. */
  readonly offset?: number;
  readonly minDuration?: number;
  readonly maxDuration?: number;
}

export interface Service extends Entry {
  readonly shortName?: string;
  readonly description?: string | null;
  readonly duration?: number | null;
  readonly prices?: ServicePrices | null;
  readonly pricesCatalog?: Keyed<ServicePrices> | readonly ServicePrices[];
  readonly vatRate?: number;
  readonly bookable?: boolean;
  /** Shown online, and not bookable there. */
  readonly displayed?: boolean;
  readonly webHidden?: boolean;
  readonly hidden?: boolean;
  readonly appHidden?: boolean;
  /** When it was hidden in place of being deleted, and how it was shown until then. */
  readonly hiddenWith?: Pick<Service, 'webHidden' | 'bookable'> & { readonly at: number };
  /** Absent: as its set. */
  readonly onlinePayment?: boolean;
  readonly cancelRate?: number;
  readonly noshowRate?: number;
  readonly giftVoucher?: boolean;
  /** Of a package: its steps. */
  readonly sequence?: Keyed<ServiceStep> | readonly ServiceStep[];
  readonly chooseSubstepsCalendars?: boolean | null;
  /** The steps of the package go on at the same time. */
  readonly synchronous?: boolean | null;
  readonly formula?: Formula | null;
  /** Written beside a new formula: the one that was changed, since others may have changed it, too. Not stored. */
  readonly formulaWas?: Formula | null;
  readonly brandContent?: string | null;
  readonly moderationStatus?: string;
}

interface SetFields extends Entry {
  /** Of calendar sets: staff or rooms and devices. */
  readonly system?: 'people' | 'resources';
  readonly description?: string | null;
  /** Of service sets: what holds for services that don't say it themselves. */
  readonly onlinePayment?: boolean | null;
}

export interface LoadedSet<Child> extends SetFields {
  readonly children?: Keyed<Child>;
}

export interface TreeSet<Child> extends SetFields {
  readonly children: OrderedMap<string, Child>;
}

export type Tree<Child> = OrderedMap<string, TreeSet<Child>>;

export interface CalendarSetting {
  readonly enabled: boolean;
  readonly order: number;
}

export type CalendarSettings = Keyed<CalendarSetting>;

export interface OpeningHoursException {
  readonly from: string;
  readonly to?: string;
  /** Absent when the salon is closed. */
  readonly hours?: string | null;
  readonly [field: string]: unknown;
}

/** Rates are whole percentages of the price. */
export interface OnlinePaymentSettings {
  /** For all services. */
  readonly onlinePayment?: boolean;
  readonly lateCancellationRate?: number | null;
  readonly noShowRate?: number | null;
  /** Hours before a visit until which it is cancelled free of charge. */
  readonly lateCancellationDelay?: number | null;
  /** The customer bears the fees, on top of the price. */
  readonly userPaysFees?: boolean;
  readonly prePayment?: boolean;
  readonly isDeposit?: boolean;
}

export interface TPESettings {
  /** The platform's readers, another terminal, or both. */
  readonly readerUsed?: 'stripe' | 'other' | 'multi';
  readonly printMerchantReceipt?: boolean;
  readonly hasTips?: boolean;
  readonly hasAcceptedCGS?: boolean;
  readonly configurationId?: string;
  readonly locationId?: string;
  readonly discoveringMethod?: DiscoveringMethod;
  /** By serial number, the tablet that connected a reader last. */
  readonly lastConnectedReaders?: Keyed<{
    readonly deviceId?: string;
    readonly connectedSince?: number;
    readonly window?: string;
  }> | null;
  /** A single serial number: what older tablets write. */
  readonly lastConnectedReader?: string | null;
  readonly knownReaders?: Keyed<boolean>;
}

/** Orders that the online shop sends. */
export interface ShippingSettings {
  readonly status?: unknown;
  /** In cents, for every order. */
  readonly deliveryFees?: number;
  readonly firstDayDeliveryEstimation?: number;
  readonly lastDayDeliveryEstimation?: number;
  readonly parcelCarrier?: string;
  /** The three above as a sentence, French in every country. */
  readonly explanationSentence?: string;
}

export interface BusinessSettings {
  readonly calendar?: CalendarSettings;
  readonly useColoredCalendar?: boolean;
  readonly clickAndCollect?: { readonly status?: unknown };
  readonly clickAndShop?: ShippingSettings;
  /** The e-shop, which few salons see, is on. */
  readonly eshop?: boolean;
  readonly onlinePayment?: OnlinePaymentSettings;
  /** Of gift cards that are bought online; months. */
  readonly gift_cards?: { readonly validity?: number };
  readonly pos?: {
    readonly defaultVatRate?: number;
    readonly customStats?: unknown;
    readonly requireSeller?: boolean;
    /** Joined with commas. */
    readonly exportEmails?: string | null;
    readonly isHidingReceiptDeletion?: boolean;
    readonly datevSettings?: DatevSettings;
  };
  readonly tpe?: TPESettings;
  /** Minutes after midnight that the agenda shows; absent: as long as the salon is open. */
  readonly appOpeningHours?: { readonly from?: number; readonly to?: number };
  readonly delays?: { readonly latest?: number; readonly soonest?: number; readonly cancellation?: number };
  /** Customers who book online may choose who does each step of a package. */
  readonly chooseSubstepsCalendars?: boolean;
  readonly unavColor?: string;
  readonly notification?: { readonly skipMailAfterVeventCreation?: boolean };
  readonly skipWaitingList?: boolean;
  readonly hasSortedAttribution?: boolean;
  readonly isGenderHidden?: boolean;
  readonly isGenderMandatory?: boolean;
  readonly isBirthdayHidden?: boolean;
  readonly isBirthdayMandatoryByPro?: boolean;
  /** Set by an administrator, like the next one: then the salon can't change it. */
  readonly isBirthdayMandatory?: boolean;
  readonly birthdayAndGender?: boolean;
  readonly desactivateReviews?: boolean;
}

export interface BusinessModules {
  readonly pos?: unknown;
  readonly stripeTPE?: boolean;
  readonly clickAndCollect?: boolean;
  readonly timeClock?: boolean;
  readonly onlinePayment?: boolean;
  readonly cameraBarcode?: boolean;
  readonly nacrelleLoyalty?: unknown;
}

export interface Address {
  readonly street?: string | null;
  readonly postalCode?: string | null;
  readonly locality?: string | null;
  readonly country?: string | null;
}

/** Who the salon is before the law. Receipts keep the data of their time. */
export interface LegalData {
  readonly name?: string | null;
  readonly corporateName?: string | null;
  readonly phoneNumber?: string | null;
  readonly address?: Address | null;
  readonly VATCode?: string | null;
  readonly NAFCode?: string | null;
  readonly siretNumber?: string | null;
  readonly businessVatRate?: number | null;
}

/** What customers think of the salon, from 0 to 5. */
export interface BusinessRating {
  readonly globalRating?: number;
  readonly ratingsCount?: number;
  readonly ratingDetails?: Readonly<
    Partial<Record<'welcomeRating' | 'hygieneRating' | 'ambianceRating' | 'benefitRating', number>>
  >;
}

export interface BusinessPicture {
  /** By the id of the transformation that made it. */
  readonly thumbs?: Keyed<unknown>;
  readonly [field: string]: unknown;
}

interface BusinessFields {
  readonly name?: string;
  readonly corporateName?: string;
  readonly address?: Address;
  readonly location?: { readonly lat: number; readonly lng: number };
  readonly VATCode?: string;
  readonly NAFCode?: string;
  readonly siretNumber?: string;
  readonly phoneNumber?: string;
  readonly countryCode?: string;
  readonly language?: string;
  readonly timeZone?: string;
  readonly taxId?: string;
  readonly slug?: string;
  readonly rating?: BusinessRating;
  readonly bvStatus?: number;
  readonly ica?: boolean;
  readonly isLockedDown?: boolean;
  readonly covidMessage?: string;
  /** Of the public page: a text, or its lines. */
  readonly description?: string | { readonly text?: Keyed<string> | readonly string[] };
  readonly pictures?: Keyed<BusinessPicture> | readonly BusinessPicture[];
  /** The salon in the books of its provider. */
  readonly zoho?: { readonly id?: string };
  readonly campaignSmsSender?: string;
  readonly smsSender?: string;
  readonly legalVersions?: Keyed<LegalData> | readonly (LegalData | null)[];
  readonly posDEShardIndex?: number;
  readonly usesBindings?: boolean;
  readonly openingHours?: string | null;
  /** By the last day on which they applied. */
  readonly formerOpeningHours?: Keyed<string>;
  readonly openingHoursUpdatedAt?: number;
  readonly openingHoursExceptions?: Keyed<OpeningHoursException>;
  readonly modules?: BusinessModules;
  /** The shard that holds the business. */
  readonly db?: string;
}

/** The record of a salon as it arrives. */
export interface LoadedBusiness extends BusinessFields {
  readonly calendars?: Keyed<LoadedSet<Calendar>>;
  readonly services?: Keyed<LoadedSet<Service>>;
  readonly settings?: BusinessSettings;
}

/** What the store adds to the record; it outlives every change of the record. */
interface AddedFields {
  readonly algoliaApiKey?: string;
  readonly pendingDescriptionRequest?: string;
  readonly pendingDescriptionRequestLoading?: boolean;
  readonly pendingCalendarSettings?: boolean;
}

export interface Business extends BusinessFields, AddedFields {
  readonly calendars: Tree<Calendar>;
  readonly services: Tree<Service>;
  /** The trees as loaded, with what is deleted or hidden. */
  readonly originalCalendars: Keyed<LoadedSet<Calendar>>;
  readonly originalServices: Keyed<LoadedSet<Service>>;
  readonly settings: BusinessSettings & {
    /** The display settings of appointments as loaded, to return to when edits are dropped. */
    readonly initialCalendarSettings?: {
      readonly calendar: CalendarSettings;
      readonly useColoredCalendar?: boolean;
    };
  };
}

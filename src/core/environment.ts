import { BVEnv } from '../platform/BVEnv';
import type { EnvironmentName } from '../platform/settings';
import type { SystemName } from '../platform/system';

/** The certificate of the cash register, as it is shown to the salon. */
export interface Certificate {
  readonly environment?: string;
  readonly number: string;
  readonly version: number;
  /** Both as dd/MM/yyyy. */
  readonly issueDate: string;
  readonly validUntil: string;
  readonly url: string;
}

export interface Environment {
  readonly environnement: 'production' | 'staging' | 'lab';
  readonly store: Readonly<Record<SystemName, { readonly url: string }>>;
  /** End of the application's identifier. */
  readonly appSuffix: string;
  /** Web sites: for the public, for the public in Germany, for professionals. */
  readonly hostName: string;
  /** The public web site shows a page of each salon. */
  readonly hasPublicPages: boolean;
  readonly germanHostName: string;
  readonly proHostName: string;
  /** Where a salon registers with the payment platform, while there is no web site for professionals. */
  readonly registrationPage: string;
  /** Base addresses, each ending with a slash. */
  readonly lambdasEndpoint: string;
  readonly newLambdasEndpoint: string;
  readonly remoteControlEndpoint: string;
  readonly timeZoneEndpoint: string;
  readonly timeZoneKey: string;
  /** Asked with "?businessOrCalendarId=" and an id. */
  readonly businessesPartitionEndpoint: string;
  /** Address of the search service, when it is not the hosted one. */
  readonly searchHost: string;
  readonly algoliaAppId: string;
  readonly algoliaApiKey: string;
  /** Where it is not given here, the server tells it to who is signed in. */
  readonly icalFeedKey: string;
  /** The salon's server knows a receipt printer. */
  readonly hasPrinter: boolean;
  /** The name of the card readers that this page can reach. */
  readonly cardReaders?: string;
  /** Comes with the deployment that has one; the lab shows an example. */
  readonly certificate?: Readonly<Partial<Record<SystemName | 'web', Certificate>>>;
  readonly display_reviews: boolean;
  readonly display_gift_vouchers: boolean;
  readonly display_click_and_collect: boolean;
  readonly display_component_gallery: boolean;
  readonly display_brand_content: boolean;
  readonly enable_click_and_shop: boolean;
  readonly enable_user_pays_fees: boolean;
  /** Fees of an online payment: percent and cents of our own, percent and currency units of the payment service. */
  readonly brivane_fee: number;
  readonly brivane_flat: number;
  readonly stripe_fee: number;
  readonly stripe_flat: number;
  readonly automated_sms_campagn: boolean;
  /** Salons that are offered automatic campaigns even when the others are not. */
  readonly whitelist_automated_sms_campagn: readonly string[];
  readonly displayRatingPopin?: boolean;
  readonly businessShardingStatus: 'UNSHARDED' | 'SHARDING' | 'SHARDED';
  /** Beginnings of the keys in the device's storage: those that outlast a sign-out, and those that end with it. */
  readonly localStoragePrefix: string;
  readonly localStorageAuthenticatedPrefix: string;
}

type Table = Omit<Environment, 'localStoragePrefix' | 'localStorageAuthenticatedPrefix'>;

const certificate = (environment: string): Certificate => ({
  environment,
  number: 'DEMO-0001',
  version: 11,
  issueDate: '01/01/2026',
  validUntil: '31/12/2028',
  url: '',
});

/** What the environments share. Addresses and keys belong to the deployment, and come with its settings. */
const common: Omit<Table, 'environnement' | 'appSuffix'> = {
  store: { ios: { url: '' }, android: { url: '' } },
  hostName: '',
  hasPublicPages: true,
  germanHostName: '',
  proHostName: '',
  registrationPage: '',
  lambdasEndpoint: '/functions/',
  newLambdasEndpoint: '/functions/',
  remoteControlEndpoint: '/remote-control/',
  timeZoneEndpoint: '/time-zone/',
  timeZoneKey: 'DEMOTIMEZONE',
  businessesPartitionEndpoint: '/partition',
  searchHost: '',
  algoliaAppId: '',
  algoliaApiKey: '',
  icalFeedKey: '',
  hasPrinter: false,
  display_reviews: true,
  display_gift_vouchers: true,
  display_click_and_collect: true,
  display_component_gallery: false,
  display_brand_content: true,
  enable_click_and_shop: true,
  enable_user_pays_fees: true,
  brivane_fee: 1.58,
  brivane_flat: 18,
  stripe_fee: 0,
  stripe_flat: 0,
  automated_sms_campagn: true,
  whitelist_automated_sms_campagn: [],
  businessShardingStatus: 'SHARDING',
};

const tables: Readonly<Record<EnvironmentName, Table>> = {
  PRODUCTION: { ...common, environnement: 'production', appSuffix: '', displayRatingPopin: false },
  STAGING: { ...common, environnement: 'staging', appSuffix: '.staging' },
  LAB: {
    ...common,
    environnement: 'lab',
    appSuffix: '.lab',
    display_component_gallery: true,
    certificate: { ios: certificate('iOS'), android: certificate('Android'), web: certificate('WEB') },
  },
};

/** Empty until the platform has told which environment this is; see `waitEnvToBeDefined`. */
export const env: Partial<Environment> = {};

BVEnv.getEnv((envName, settings) => {
  console.log({ envName });
  Object.assign(env, tables[envName], settings, {
    localStoragePrefix: `@_Brivane_${envName}`,
    localStorageAuthenticatedPrefix: `@Brivane_${envName}`,
  });
});

/** Resolves when `env` is filled: the platform answers in the order in which it is asked. */
export const waitEnvToBeDefined = (): Promise<EnvironmentName> => new Promise((resolve) => BVEnv.getEnv(resolve));

/*
 * Checks which entries the menus and permission lists hold for businesses with different modules,
 * settings, countries and languages. Each case builds a state from a loaded business, asks for a
 * tree and compares a text outline of it with a baseline or an edited copy of one. The outlines
 * hold values and their order, so a renamed, moved or missing entry shows up as a changed line.
 * The remaining tests cover tab numbers, nested permissions, entries free of access codes, the
 * gallery and the reuse of an unchanged menu.
 */
import { expect, it, vi } from 'vitest';
import { businessHasLoaded } from '../../core/business/actions';
import type { LoadedBusiness } from '../../core/business/records';
import { currentBusinessChanged } from '../../core/globalUI/state';
import { stateAfter } from '../store.fake';
import { adminMenu, adminTree, permissionTrees, posTree } from './moduleTrees';
import type { RouteEntry } from './routeEntry';

/**
 * Calls to vi.mock are moved above the imports, so the object that its factory returns must be
 * created by vi.hoisted to exist in time. It stays mutable, which lets a test switch a flag.
 */
const env = vi.hoisted(() => ({
  display_brand_content: true,
  display_click_and_collect: true,
  enable_click_and_shop: true,
  display_component_gallery: false,
}));

// The factory hands out the very object above and not a copy, so a flag changed in a test is seen
// by conditions that read it when called.
vi.mock('../../core/environment', () => ({ env }));

/**
 * Both actions name the same id, which makes the loaded business the current one.
 */
const open = (business: LoadedBusiness) =>
  stateAfter(currentBusinessChanged({ businessId: 'salon' }), businessHasLoaded({ id: 'salon', business }));

/** The values of the sections, each with those of its entries: what access codes are stored with. */
const outline = (tree: readonly RouteEntry[] = []): string[] =>
  tree.map(({ value, children = [] }) => `${value}: ${children.map((entry) => entry.value).join(' ')}`);

/**
 * The baseline for a business with the register and no other module, which is why time clocks and
 * the web site appear as upsells.
 */
const ADMINISTRATION = [
  'calendar-settings: services calendars appointment-preview-management brand_content',
  'pos-settings: products discounts loyalty_programs gift_vouchers cures payment_methods',
  'business-settings: pictures admin-description opening_hours waiting-list covid_message',
  'time-clock-settings: time-clock-upsell',
  'access-settings: accessCode',
  'sms-and-emails: sms-usage sms-newCampaign emails-activation',
  'client-settings: manage-client-settings',
  'appointments-appointments: appointments-appointments-dashboard appointments-appointments-other-indicators appointments-appointments-services appointments-appointments-calendars appointments-appointments-honored_appointments appointments-appointments-dishonored_appointments',
  'appointments-occupation: appointments-occupation-occupancy appointments-occupation-services appointments-occupation-calendars',
  'appointments-cancellations-cancellations: appointments-cancellations-cancellations',
  'whiteLabelWebsite: whiteLabelWebsite-upsell',
  'invoices: invoices',
];
/**
 * The same baseline for the register. In the accounts accounting-menu occurs twice, once for the
 * overview and once for the periods tab that shares its permission. Statistics of its own are
 * absent because they need a setting.
 */
const REGISTER = [
  'sales: sales-currentsale sales-queue',
  'periods: periods-receipts periods-payements periods-operations',
  'deferred_payments_global: deferred_payments',
  'accounting: accounting-menu accounting-other accounting-revenue account-calendars account-services account-products account-vat account-payments accounting-menu account-giftVouchers account-cures accounting-tips',
  'emitted_cures_and_emitted_gift_vouchers: emitted_gift_vouchers expired_gift_vouchers emitted_cures expired_cures gift_vouchers_transaction',
  'online-payment: online-payment-upsell',
  'stripe-tpe: stripe-tpe-connect-reader',
  'stocks: stocks-state stocks-movements',
  'click-and-collect: click-and-collect-upsell',
];

/** The outline with other entries in some sections, or without them. */
const changed = (lines: readonly string[], sections: Readonly<Record<string, string | undefined>>): string[] =>
  lines.flatMap((line) => {
    // Everything before the first colon is the section's value: 'periods: periods-receipts' gives
    // 'periods'.
    const value = line.slice(0, line.indexOf(':'));
    // Testing for the key, not its content, separates a section left alone from one listed as
    // undefined, which is to be removed.
    if (!(value in sections)) return line;
    // flatMap drops an empty array, so a removed section leaves no blank line behind.
    return sections[value] === undefined ? [] : `${value}: ${sections[value]}`;
  });

/**
 * Eleven lines remain, so inserting at -2 in the second case below puts online payment at index 9,
 * just before the web site. toSpliced returns a copy and leaves this list intact for other cases.
 */
const withoutRegister = changed(ADMINISTRATION, { 'pos-settings': undefined });
const register = { pos: true };

// The two Belgian cases differ only in language, which pins the loss of brand contents and web
// site to Dutch and not to the country.
it.each<[string, LoadedBusiness, string[]]>([
  ['a French salon', { modules: register }, ADMINISTRATION],
  [
    'a salon without the register takes online payments here',
    {},
    withoutRegister.toSpliced(-2, 0, 'online-payment: online-payment-upsell'),
  ],
  [
    'a German salon exports for its tax adviser',
    { modules: register, countryCode: 'DE', language: 'de' },
    changed(ADMINISTRATION, {
      'pos-settings': 'products discounts loyalty_programs gift_vouchers cures payment_methods datevSettings',
    }),
  ],
  ['a Belgian salon that speaks French', { modules: register, countryCode: 'BE', language: 'fr' }, ADMINISTRATION],
  [
    'one that speaks Dutch has neither brand contents nor a web site',
    { modules: register, countryCode: 'BE', language: 'nl' },
    changed(ADMINISTRATION, {
      'calendar-settings': 'services calendars appointment-preview-management',
      whiteLabelWebsite: undefined,
    }),
  ],
  [
    'a salon with time clocks',
    { modules: { pos: true, timeClock: true } },
    changed(ADMINISTRATION, { 'time-clock-settings': 'clock-in-reporting absences-reporting time-clock-management' }),
  ],
])('administration of %s', (_, business, expected) => {
  expect(outline(adminTree(open(business)))).toEqual(expected);
});

const belgian = { modules: register, countryCode: 'BE' };
/**
 * The baseline accounts without the second accounting-menu, as the periods tab goes where receipts
 * may be deleted.
 */
const accounting =
  'accounting-menu accounting-other accounting-revenue account-calendars account-services account-products account-vat account-payments account-giftVouchers account-cures accounting-tips';

// Modules and settings are varied separately because the entries depend on them separately. An
// empty onlinePayment object already counts as a setting, so presence matters and not content.
// With the setting but no modules, transactions and orders remain beside the upsells, while
// payouts and products go because they need a module too.
it.each<[string, LoadedBusiness, string[]]>([
  ['a French salon', { modules: register }, REGISTER],
  [
    'a Belgian salon may delete receipts and keeps no account of its cash',
    belgian,
    changed(REGISTER, { periods: 'periods-receipts periods-payements', accounting }),
  ],
  [
    'a Belgian salon that hides the deletion',
    { ...belgian, settings: { pos: { isHidingReceiptDeletion: true } } },
    REGISTER,
  ],
  [
    'a salon with statistics of its own',
    { modules: register, settings: { pos: { customStats: true } } },
    REGISTER.toSpliced(
      4,
      0,
      'customsStats: customsStats-businessDashboard customsStats-calendarsDashboard customsStats-customersAnalysis customsStats-rythmeAndPenetration',
    ),
  ],
  [
    'modules that wait for their settings',
    { modules: { pos: true, onlinePayment: true, clickAndCollect: true, stripeTPE: true } },
    changed(REGISTER, {
      'online-payment': 'online-payment-settings',
      'stripe-tpe': 'stripe-tpe-cgs',
      'click-and-collect': 'click-and-collect-settings',
    }),
  ],
  [
    'modules in use',
    {
      modules: { pos: true, onlinePayment: true, clickAndCollect: true, stripeTPE: true },
      settings: { onlinePayment: {}, tpe: { hasAcceptedCGS: true } },
    },
    changed(REGISTER, {
      'online-payment': 'online-payment-settings online-payment-payout online-payment-transaction',
      'stripe-tpe': 'stripe-tpe-settings online-payment-payout online-payment-transaction',
      'click-and-collect':
        'click-and-collect-settings click-and-collect-orders click-and-shop-orders click-and-collect-products',
    }),
  ],
  [
    'settings whose modules were given up',
    { modules: register, settings: { onlinePayment: {} } },
    changed(REGISTER, {
      'online-payment': 'online-payment-upsell online-payment-transaction',
      'click-and-collect': 'click-and-collect-upsell click-and-collect-orders click-and-shop-orders',
    }),
  ],
])('register of %s', (_, business, expected) => {
  expect(outline(posTree(open(business)))).toEqual(expected);
});

it('an access code can allow the deletion of receipts where receipts may be deleted', () => {
  // Index 1 is the periods section, which follows sales in the tree.
  const periodsOf = (business: LoadedBusiness) => outline(permissionTrees.pos(open(business)))[1];
  // The permission takes the place of operations here, although the menu outline of the same
  // business shows neither.
  expect(periodsOf(belgian)).toBe('periods: periods-receipts periods-payements delete-receipt');
  expect(periodsOf({ modules: register })).toBe('periods: periods-receipts periods-payements periods-operations');
});

it('a tab of the accounts keeps its number when one before it is hidden', () => {
  const accounts = posTree(open(belgian)).find(({ value }) => value === 'accounting')?.children;
  // Number 8 is missing because the periods tab is hidden; renumbering after the filter would give
  // 0 to 10 and open the wrong tabs from there on.
  expect(accounts?.map(({ tabId }) => tabId)).toEqual([0, 1, 2, 3, 4, 5, 6, 7, 9, 10, 11]);
});

it('actions of the agenda are permissions, those on absences with the time clocks', () => {
  const values = (timeClock: boolean) =>
    permissionTrees.calendar(open({ modules: { timeClock } })).map(({ value }) => value);
  expect(values(false)).toEqual(['update-vevent', 'delete-vevent']);
  expect(values(true)).toEqual([
    ...['update-vevent', 'delete-vevent'],
    ...['create-absence', 'update-absence', 'delete-absence', 'open-attendance-menu'],
  ]);
});

/**
 * Walks to any depth, each entry before its children; a leaf yields just itself.
 */
const entriesBelow = (entry: RouteEntry): RouteEntry[] => [entry, ...(entry.children ?? []).flatMap(entriesBelow)];

it('permissions below the entries', () => {
  // Keeps the second level of both trees: the sections are dropped and their entries become the
  // items to outline.
  const entries = [...adminTree(open({ modules: register })), ...posTree(open({ modules: register }))].flatMap(
    ({ children = [] }) => children,
  );
  // Only entries that have children are outlined. The extra spaces after 'stocks-state:' are its
  // two paths without a value, since join writes undefined as an empty string.
  expect(outline(entries.filter(({ children }) => children))).toEqual([
    'services: services services-add-set services-:serviceSetId services-:serviceSetId-new services-:serviceSetId-:serviceId',
    'calendars: calendars calendars-new calendars-:calendarSetId-new calendars-:calendarSetId-:calendarId',
    'products: products products-new products-noProductSetId-new products-:productSetId products-:productSetId-:productId',
    'discounts: discounts discounts-new discounts-:discountId',
    'loyalty_programs: loyalty_programs loyalty_programs-new loyalty_programs-:loyaltyProgramId',
    'gift_vouchers: gift_vouchers gift_vouchers-new gift_vouchers-:giftVoucherId',
    'cures: cures cures-new cures-:cureId',
    'payment_methods: payment_methods payment-methods-new payment-methods-:paymentMethodId',
    'stocks-state:   stocks-state stocks-:productSetId-:productId-:type',
  ]);
});

it('what is only advertised asks for no access code', () => {
  // With no module on, the upsells stand in place of the features they advertise.
  const entries = [...adminTree(open({})), ...posTree(open({}))].flatMap(entriesBelow);
  // Entries without a value are left out, as the stock paths also skip the check but name no
  // permission.
  const free = entries.filter(({ skipCheckAccess, value }) => skipCheckAccess && value).map(({ value }) => value);
  // The set drops repeated values and keeps the first occurrence, so the order is that of the
  // administration, then the register.
  expect([...new Set(free)]).toEqual([
    'time-clock-upsell',
    'online-payment-upsell',
    'whiteLabelWebsite',
    'whiteLabelWebsite-upsell',
    'stripe-tpe-connect-reader',
    'click-and-collect-upsell',
  ]);
});

it('the component gallery closes both menus where it is shown', () => {
  env.display_component_gallery = true;
  for (const tree of [adminTree, posTree]) expect(tree(open({})).at(-1)?.localizedTitle).toBe('gallery/title');
  // The object is shared by the whole file, so the flag is put back for the tests that follow.
  env.display_component_gallery = false;
});

it('a menu stays the same while nothing that it shows has changed', () => {
  const load = (name: string) => businessHasLoaded({ id: 'salon', business: { name } });
  const current = currentBusinessChanged({ businessId: 'salon' });
  // toBe compares identity, not content. The two states are built separately and differ in the
  // name of the business, so the menu must be reused on the strength of what it depends on and not
  // because the state is the same object.
  expect(adminMenu(stateAfter(current, load('Salon')))).toBe(adminMenu(stateAfter(current, load('New name'))));
});

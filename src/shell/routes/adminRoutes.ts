/*
 * Declares the administration part of the app as one static tree of sections and entries. Nothing
 * is asked of the state while the tree is built: `when` holds functions, which the module trees
 * run later to drop entries, and a section that is dropped takes its children along. The same tree
 * serves the menu, which leaves out sections without an entry that opens a screen, and the
 * permissions, which also list the actions inside a screen. The order of the entries is the order
 * in both.
 */
import {
  hasPOS,
  hideBrandContent,
  hideCure,
  hideGiftVoucher,
  hideLoyalty,
  hidePaymentMethod,
  hideTimeClock,
  hideWhiteLabel,
} from '../../core/business/countryGates';
import { env } from '../../core/environment';
import { currentBusinessId } from '../../core/globalUI/state';
import { ROUTES } from '../../core/routeNames';
import { every, hasTimeClock, hasWebsite, isGerman, not, showsOnlinePayment } from './conditions';
import { gallerySection } from './galleryRoutes';
import { onlinePaymentSection } from './onlinePaymentRoutes';
import { type RouteEntry, route, statisticsTabs } from './routeEntry';

/** Salons that see the e-shop section. */
const ESHOP_BUSINESSES: readonly string[] = [];

/**
 * Spread into the options of each entry that needs it. `routeAt` hands down no more than the
 * header of periods from a section, so the flag stands on the entry that has the screen.
 */
const relooked = { withRelooking: true };

/**
 * The section itself opens the screen. Its children name none: they are the actions that an access
 * code can allow inside it. The first child repeats the route value of the section, and the title
 * tells the two apart.
 */
const SERVICES = route(ROUTES.SERVICES_GLOBAL, 'routes/services/global', {
  ...relooked,
  screen: 'ServicesAdmin',
  children: [
    route(ROUTES.SERVICES_GLOBAL, 'routes/services/access'),
    route(ROUTES.SERVICES_ADD_SET, 'routes/services/addSet'),
    route(ROUTES.SERVICES_EDIT_SET, 'routes/services/editSet'),
    route(ROUTES.SERVICES_NEW, 'routes/services/addItem'),
    route(ROUTES.SERVICES_EDIT, 'routes/services/editItem'),
  ],
});

/**
 * Built like the services: one screen, with the actions inside it as children. Both hang below the
 * calendar settings, which open no screen of their own.
 */
const CALENDARS = route(ROUTES.CALENDARS_GLOBAL, 'routes/calendars/global', {
  ...relooked,
  screen: 'CalendarsAdmin',
  children: [
    route(ROUTES.CALENDARS_GLOBAL, 'routes/calendars/access'),
    route(ROUTES.CALENDARS_ADD_SET, 'routes/calendars/editSet'),
    route(ROUTES.CALENDARS_ADD, 'routes/calendars/addItem'),
    route(ROUTES.CALENDARS_EDIT, 'routes/calendars/editItem'),
  ],
});

/**
 * From here to the payment methods, the sections hang below the settings of the register. When
 * `hasPOS` does not hold they are gone, whatever their own condition says.
 */
const PRODUCTS = route(ROUTES.PRODUCTS_GLOBAL, 'routes/products/global', {
  ...relooked,
  screen: 'ProductsAdmin',
  children: [
    route(ROUTES.PRODUCTS_GLOBAL, 'routes/products/access'),
    route(ROUTES.PRODUCTS_NEW_SET, 'routes/products/addSet'),
    route(ROUTES.PRODUCTS_NEW, 'routes/products/addItem'),
    route(ROUTES.PRODUCTS_EDIT_SET, 'routes/products/editSet'),
    route(ROUTES.PRODUCTS_EDIT, 'routes/products/editItem'),
  ],
});

/**
 * Has no condition of its own, so it comes and goes with the register settings above it.
 */
const DISCOUNTS = route(ROUTES.DISCOUNTS_GLOBAL, 'routes/discounts/global', {
  ...relooked,
  screen: 'DiscountsAdmin',
  children: [
    route(ROUTES.DISCOUNTS_GLOBAL, 'routes/discounts/access'),
    route(ROUTES.DISCOUNTS_ADD, 'routes/discounts/addItem'),
    route(ROUTES.DISCOUNTS_EDIT, 'routes/discounts/editItem'),
  ],
});

/**
 * The country gates say when to hide, `when` says when to show, hence the `not`. Both levels must
 * agree: with `hasPOS` true and `hideLoyalty` true, the register settings stay and this section
 * goes.
 */
const LOYALTY = route(ROUTES.LOYALTY_GLOBAL, 'routes/loyalty/global', {
  ...relooked,
  when: not(hideLoyalty),
  screen: 'LoyaltyProgramsAdmin',
  children: [
    route(ROUTES.LOYALTY_GLOBAL, 'routes/loyalty/access'),
    route(ROUTES.LOYALTY_ADD, 'routes/loyalty/addItem'),
    route(ROUTES.LOYALTY_EDIT, 'routes/loyalty/editItem'),
  ],
});

/**
 * A parent is tested before its children. Where vouchers are hidden, the rights to add and edit
 * them disappear from the permissions too, without a condition on each.
 */
const GIFT_VOUCHERS = route(ROUTES.GIFTVOUCHERS_GLOBAL, 'routes/giftCards/global', {
  ...relooked,
  when: not(hideGiftVoucher),
  screen: 'GiftVouchersAdmin',
  children: [
    route(ROUTES.GIFTVOUCHERS_GLOBAL, 'routes/giftCards/access'),
    route(ROUTES.GIFTVOUCHERS_ADD, 'routes/giftCards/addItem'),
    route(ROUTES.GIFTVOUCHERS_EDIT, 'routes/giftCards/editItem'),
  ],
});

/**
 * The condition on the section covers its three actions as well; a child would need its own `when`
 * only to differ from it.
 */
const CURES = route(ROUTES.CURES_GLOBAL, 'routes/cures/global', {
  ...relooked,
  when: not(hideCure),
  screen: 'CuresAdmin',
  children: [
    route(ROUTES.CURES_GLOBAL, 'routes/cures/access'),
    route(ROUTES.CURES_ADD, 'routes/cures/addItem'),
    route(ROUTES.CURES_EDIT, 'routes/cures/editItem'),
  ],
});

/**
 * Being hidden here affects this section alone: the other register settings are tested by their
 * own conditions.
 */
const PAYMENT_METHODS = route(ROUTES.PAYMENT_METHODS_GLOBAL, 'routes/paymentMethods/global', {
  ...relooked,
  when: not(hidePaymentMethod),
  screen: 'PaymentMethodsAdmin',
  children: [
    route(ROUTES.PAYMENT_METHODS_GLOBAL, 'routes/paymentMethods/access'),
    route(ROUTES.PAYMENT_METHODS_ADD, 'routes/paymentMethods/addItem'),
    route(ROUTES.PAYMENT_METHODS_EDIT, 'routes/paymentMethods/editItem'),
  ],
});

/**
 * A heading without a screen or a condition. Its children each open their own screen, and the menu
 * shows the heading because at least one of them does.
 */
const BUSINESS_SETTINGS = route(ROUTES.BUSINESS_SETTINGS, 'routes/business/global', {
  children: [
    route(ROUTES.PICTURES, 'routes/pictures/global', { screen: 'BusinessPictures' }),
    route(ROUTES.BUSINESS_DESCRIPTION, 'routes/businessDescription/global', { screen: 'BusinessDescription' }),
    route(ROUTES.OPENING_HOURS, 'routes/openingHours/global', { ...relooked, screen: 'OpeningHours' }),
    route(ROUTES.WAITING_LIST, 'routes/waitingList/global', { ...relooked, screen: 'WaitingList' }),
    route(ROUTES.COVID_MESSAGE, 'routes/covid19/global2', { screen: 'CovidMessage' }),
  ],
});

/**
 * The children split on `hasTimeClock`: a salon with the module gets the two reports and the
 * management, one without it gets the upsell alone, so the section is not left empty either way.
 * The two reports share a path, so the route value is what tells them apart. A new screen of the
 * module needs the same condition, or it would appear beside the upsell.
 */
const TIME_CLOCK = route(ROUTES.TIME_CLOCK_SETTINGS, 'routes/timeClock/global', {
  when: not(hideTimeClock),
  children: [
    route(ROUTES.CLOCK_IN_REPORTING, 'routes/timeClock/clockInReporting', {
      when: hasTimeClock,
      path: 'time-clock-reporting',
      ...relooked,
      screen: 'ClockInReporting',
    }),
    route(ROUTES.ABSENCES_REPORTING, 'routes/timeClock/absencesReporting', {
      when: hasTimeClock,
      path: 'time-clock-reporting',
      ...relooked,
      screen: 'AbsencesReporting',
    }),
    route(ROUTES.TIME_CLOCK_MANAGEMENT, 'routes/timeClock/timeClockManagement', {
      when: hasTimeClock,
      path: 'time-clock-management',
      ...relooked,
      screen: 'TimeClockManagement',
    }),
    route(ROUTES.TIME_CLOCK_UPSELL, 'routes/timeClock/timeClockUpsell', {
      when: not(hasTimeClock),
      screen: 'UpsellTimeClock',
      skipCheckAccess: true,
      path: 'time_clock_upsell',
    }),
  ],
});

/**
 * A single screen still needs a section around it: the menu reads screens from the children of a
 * section and drops a section that has none.
 */
const ACCESS_SETTINGS = route(ROUTES.ACCESS_SETTINGS, 'routes/accessCode/global', {
  children: [route(ROUTES.ACCESS_CODES, 'routes/accessCode/access', { ...relooked, screen: 'AccessCodesAdmin' })],
});

/**
 * The usage entry names its own header of periods. As the section has none to hand down, the other
 * two entries are shown without one.
 */
const SMS_AND_EMAILS = route(ROUTES.SMS_AND_EMAILS, 'routes/smsAndEmails/global', {
  children: [
    route(ROUTES.SMS_USAGE, 'routes/smsAndEmails/smsUsage', {
      minimalPeriod: 'byMonth',
      manager: 'MonthYearPeriodManager',
      screen: 'SmsUsage',
    }),
    route(ROUTES.SMS_CAMPAIGNS, 'routes/smsAndEmails/smsCampaigns', { ...relooked, screen: 'SmsCampaigns' }),
    route(ROUTES.EMAILS_ACTIVATION, 'routes/smsAndEmails/emailNotifications', { screen: 'EmailsActivation' }),
  ],
});

/**
 * Section and entry have different route values. `routeOf` searches the children of sections, so
 * the value of the entry is the one that leads to the screen.
 */
const CLIENT_SETTINGS = route(ROUTES.CLIENT_SETTINGS, 'routes/clientSettings/title', {
  children: [route(ROUTES.MANAGE_CLIENT_SETTINGS, 'routes/clientSettings/manage/title', { screen: 'ClientSettings' })],
});

/**
 * The six tabs open one screen, so the route value and title of the entry tell which is meant. `as
 * const` keeps the screen name a literal type; in a separate object it would widen to `string`.
 */
const appointments = { screen: 'AppointmentStats' } as const;

/**
 * The entries pass through `statisticsTabs`, as those of the occupation rate do, so a change there
 * reaches both sections.
 */
const STATISTICS = route(ROUTES.STATS, 'routes/appointmentStats/global', {
  children: statisticsTabs(
    route(ROUTES.STATS_GLOBAL, 'routes/appointmentStats/overview', appointments),
    route(ROUTES.STATS_OTHER_INDICATORS, 'routes/appointmentStats/otherIndicators', appointments),
    route(ROUTES.STATS_SERVICES, 'routes/appointmentStats/services', appointments),
    route(ROUTES.STATS_CALENDARS, 'routes/appointmentStats/calendars', appointments),
    route(ROUTES.STATS_HONORED_APPOINTMENT, 'routes/appointmentStats/honoredAppointments', appointments),
    route(ROUTES.STATS_DISHONORED_APPOINTMENT, 'routes/appointmentStats/dishonoredAppointments', appointments),
  ),
});

/**
 * Shared by the three occupancy tabs in the same way as `appointments` by the tabs above.
 */
const occupancy = { screen: 'OccupationRate' } as const;

const OCCUPATION = route(ROUTES.OCCUPATION, 'routes/occupationRate/global', {
  children: statisticsTabs(
    route(ROUTES.OCCUPATION_GLOBAL, 'routes/occupationRate/overview', occupancy),
    route(ROUTES.OCCUPATION_SERVICES, 'routes/occupationRate/services', occupancy),
    route(ROUTES.OCCUPATION_CALENDARS, 'routes/occupationRate/calendars', occupancy),
  ),
});

/**
 * Section and entry share a route value. This is not ambiguous for `routeOf`, which compares the
 * value with children and never with the section itself.
 */
const CANCELLED_VEVENTS = route(ROUTES.CANCELLED_VEVENTS, 'routes/appointmentTrash/global', {
  children: [route(ROUTES.CANCELLED_VEVENTS, 'routes/appointmentTrash/cancelled', { screen: 'CancelledVevents' })],
});

/**
 * Where the white label is not hidden, exactly one child remains: the website or its upsell.
 * `hasWebsite` also holds while a website is being set up, so such a salon already gets the
 * website screen. `skipCheckAccess` is stated on the section and on both children.
 */
const WEBSITE = route(ROUTES.WHITE_LABEL_WEBSITE, 'routes/whitelabelWebsite/main', {
  when: not(hideWhiteLabel),
  skipCheckAccess: true,
  children: [
    route(ROUTES.WHITE_LABEL_WEBSITE, 'routes/whitelabelWebsite/global', {
      when: hasWebsite,
      skipCheckAccess: true,
      screen: 'WhiteLabelWebsite',
    }),
    route(ROUTES.WHITE_LABEL_WEBSITE_UPSELL, 'routes/whitelabelWebsite/upsell', {
      when: not(hasWebsite),
      skipCheckAccess: true,
      screen: 'UpsellWhiteLabelWebSite',
    }),
  ],
});

/**
 * Has no condition, so it stays for each salon; the value it shares with its entry leads to the
 * entry.
 */
const INVOICES = route(ROUTES.INVOICES, 'routes/invoices/main', {
  children: [route(ROUTES.INVOICES, 'routes/invoices/global', { screen: 'BusinessInvoices' })],
});

/**
 * The child has no route value, so `routeOf` cannot find it by one: a call without a value returns
 * the first entry of the menu instead.
 */
const ESHOP = route(ROUTES.ESHOP, 'routes/eshop/global', {
  path: 'eshop',
  // Shows the section just to the salons whose id is listed. The fallback gives `includes` a
  // string while no business is current.
  when: (state) => ESHOP_BUSINESSES.includes(currentBusinessId(state) ?? ''),
  children: [route(undefined, 'routes/eshop/activation', { path: 'activation', screen: 'EshopActivation' })],
});

/** Settings and administration. */
export const ADMIN_TREE: readonly RouteEntry[] = [
  route(ROUTES.CALENDARS_SETTINGS, 'routes/calendars/settings', {
    children: [
      SERVICES,
      CALENDARS,
      route(ROUTES.APPOINTMENT_PREVIEW_MANAGEMENT, 'routes/appointmentPreviewManagement/global', {
        ...relooked,
        screen: 'AppointmentPreviewManagement',
      }),
      route(ROUTES.BRAND_CONTENT, 'routes/brandContent', {
        screen: 'BrandContentAdmin',
        when: every(() => env.display_brand_content === true, not(hideBrandContent)),
      }),
    ],
  }),
  route(ROUTES.POS_SETTINGS, 'routes/pos/global', {
    when: hasPOS,
    children: [
      PRODUCTS,
      DISCOUNTS,
      LOYALTY,
      GIFT_VOUCHERS,
      CURES,
      PAYMENT_METHODS,
      route(ROUTES.DATEV_SETTINGS, 'datevSettings/title', { ...relooked, screen: 'DatevSettings', when: isGerman }),
    ],
  }),
  BUSINESS_SETTINGS,
  TIME_CLOCK,
  ACCESS_SETTINGS,
  SMS_AND_EMAILS,
  CLIENT_SETTINGS,
  STATISTICS,
  OCCUPATION,
  CANCELLED_VEVENTS,
  onlinePaymentSection(every(not(hasPOS), showsOnlinePayment)),
  WEBSITE,
  INVOICES,
  gallerySection,
  ESHOP,
];

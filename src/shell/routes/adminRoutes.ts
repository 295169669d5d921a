import { env } from '../../core/environment';
import { ROUTES } from '../../core/routeNames';
import { gallerySection } from './galleryRoutes';
import { type OnlinePaymentConditions, onlinePaymentSection } from './onlinePaymentRoutes';
import { present, type RouteEntry, route, statisticsTabs } from './routeEntry';

export interface AdminRoutesOptions {
  readonly hasPOS: boolean;
  readonly hideOnlinePayment: boolean;
  readonly hasBusinessWebsite: boolean;
  readonly onlinePaymentConditions: OnlinePaymentConditions;
  readonly businessId: string;
  readonly locale?: string;
  readonly hideBrandContent: boolean;
  readonly hideLoyalty: boolean;
  readonly isCureHidden: boolean;
  readonly isPaymentMethodsHidden: boolean;
  readonly isGiftVoucherHidden: boolean;
  readonly isWhiteLabelHidden: boolean;
  readonly isTimeClockHidden: boolean;
  readonly hasTimeClockEnabled: boolean;
}

/** Salons that see the e-shop section. */
const ESHOP_BUSINESSES: readonly string[] = [];

const relooked = { withRelooking: true };

const SERVICES = route(ROUTES.SERVICES_GLOBAL, 'routes/services/global', 'Gestion des prestations', {
  ...relooked,
  children: [
    route(ROUTES.SERVICES_GLOBAL, 'routes/services/access', 'Accéder à la gestion des prestations'),
    route(ROUTES.SERVICES_ADD_SET, 'routes/services/addSet', 'Ajouter une catégorie de prestations'),
    route(ROUTES.SERVICES_EDIT_SET, 'routes/services/editSet', 'Modifier une catégorie de prestations'),
    route(ROUTES.SERVICES_NEW, 'routes/services/addItem', 'Ajouter une prestation'),
    route(ROUTES.SERVICES_EDIT, 'routes/services/editItem', 'Modifier une prestation'),
  ],
});

const CALENDARS = route(ROUTES.CALENDARS_GLOBAL, 'routes/calendars/global', 'Gestion des agendas', {
  ...relooked,
  children: [
    route(ROUTES.CALENDARS_GLOBAL, 'routes/calendars/access', 'Accéder à la gestion des agendas'),
    route(ROUTES.CALENDARS_ADD_SET, 'routes/calendars/editSet', "Ajouter une catégorie d'agenda"),
    route(ROUTES.CALENDARS_ADD, 'routes/calendars/addItem', 'Ajouter un agenda'),
    route(ROUTES.CALENDARS_EDIT, 'routes/calendars/editItem', 'Modifier un agenda'),
  ],
});

const PRODUCTS = route(ROUTES.PRODUCTS_GLOBAL, 'routes/products/global', 'Gestion des produits', {
  ...relooked,
  children: [
    route(ROUTES.PRODUCTS_GLOBAL, 'routes/products/access', 'Accéder à la gestion des produits'),
    route(ROUTES.PRODUCTS_NEW_SET, 'routes/products/addSet', 'Ajouter une catégorie de produits'),
    route(ROUTES.PRODUCTS_NEW, 'routes/products/addItem', 'Ajouter un produit'),
    route(ROUTES.PRODUCTS_EDIT_SET, 'routes/products/editSet', 'Modifier une catégorie de produits'),
    route(ROUTES.PRODUCTS_EDIT, 'routes/products/editItem', 'Modifier un produit'),
  ],
});

const DISCOUNTS = route(ROUTES.DISCOUNTS_GLOBAL, 'routes/discounts/global', 'Gestion des remises', {
  ...relooked,
  children: [
    route(ROUTES.DISCOUNTS_GLOBAL, 'routes/discounts/access', 'Accéder à la gestion des remises'),
    route(ROUTES.DISCOUNTS_ADD, 'routes/discounts/addItem', 'Ajouter une remise'),
    route(ROUTES.DISCOUNTS_EDIT, 'routes/discounts/editItem', 'Modifier une remise'),
  ],
});

const LOYALTY = route(ROUTES.LOYALTY_GLOBAL, 'routes/loyalty/global', 'Gestion de la fidélité', {
  ...relooked,
  children: [
    route(ROUTES.LOYALTY_GLOBAL, 'routes/loyalty/global', 'Accéder à la gestion des cartes de fidélité'),
    route(ROUTES.LOYALTY_ADD, 'routes/loyalty/addItem', 'Ajouter une carte de fidélité'),
    route(ROUTES.LOYALTY_EDIT, 'routes/loyalty/editItem', 'Modifier une carte de fidélité'),
  ],
});

const GIFT_VOUCHERS = route(ROUTES.GIFTVOUCHERS_GLOBAL, 'routes/giftCards/global', 'Gestion des cartes cadeaux', {
  ...relooked,
  children: [
    route(ROUTES.GIFTVOUCHERS_GLOBAL, 'routes/giftCards/access', 'Accéder à la gestion des cartes cadeau'),
    route(ROUTES.GIFTVOUCHERS_ADD, 'routes/giftCards/addItem', 'Ajouter une carte cadeau'),
    route(ROUTES.GIFTVOUCHERS_EDIT, 'routes/giftCards/editItem', 'Modifier une carte cadeau'),
  ],
});

const CURES = route(ROUTES.CURES_GLOBAL, 'routes/cures/global', 'Gestion des cures', {
  ...relooked,
  children: [
    route(ROUTES.CURES_GLOBAL, 'routes/cures/access', 'Accéder à la gestion des cures'),
    route(ROUTES.CURES_ADD, 'routes/cures/addItem', 'Ajouter une cure'),
    route(ROUTES.CURES_EDIT, 'routes/cures/editItem', 'Modifier une cure'),
  ],
});

const PAYMENT_METHODS = route(
  ROUTES.PAYMENT_METHODS_GLOBAL,
  'routes/paymentMethods/global',
  'Gestion des moyens de paiement',
  {
    ...relooked,
    children: [
      route(
        ROUTES.PAYMENT_METHODS_GLOBAL,
        'routes/paymentMethods/access',
        'Accéder à la gestion des moyens de paiement',
      ),
      route(ROUTES.PAYMENT_METHODS_ADD, 'routes/paymentMethods/addItem', 'Ajouter un moyen de paiement'),
      route(ROUTES.PAYMENT_METHODS_EDIT, 'routes/paymentMethods/editItem', 'Modifier un moyen de paiement'),
    ],
  },
);

const BUSINESS_SETTINGS = route(ROUTES.BUSINESS_SETTINGS, 'routes/business/global', 'Paramètres Établissement', {
  children: [
    route(ROUTES.PICTURES, 'routes/pictures/global', 'Gestion des photos'),
    route(ROUTES.BUSINESS_DESCRIPTION, 'routes/businessDescription/global', 'Descriptif établissement'),
    route(ROUTES.OPENING_HOURS, 'routes/openingHours/global', 'Gestion horaires et délais'),
    route(ROUTES.WAITING_LIST, 'routes/waitingList/global', "Gestion liste d'attente"),
    route(ROUTES.COVID_MESSAGE, 'routes/covid19/global2', 'Gestion message COVID-19'),
  ],
});

const TIME_CLOCK_ENTRIES = [
  route(ROUTES.CLOCK_IN_REPORTING, 'routes/timeClock/clockInReporting', 'Pointages', { path: 'time-clock-reporting' }),
  route(ROUTES.ABSENCES_REPORTING, 'routes/timeClock/absencesReporting', 'Absences', { path: 'time-clock-reporting' }),
  route(ROUTES.TIME_CLOCK_MANAGEMENT, 'routes/timeClock/timeClockManagement', 'Codes de pointage', {
    path: 'time-clock-management',
  }),
];

const TIME_CLOCK_UPSELL = route(
  ROUTES.TIME_CLOCK_UPSELL,
  'routes/timeClock/timeClockUpsell',
  'Découvrir la pointeuse',
  { skipCheckAccess: true, path: 'time_clock_upsell' },
);

const ACCESS_SETTINGS = route(ROUTES.ACCESS_SETTINGS, 'routes/accessCode/global', 'Accès', {
  children: [route(ROUTES.ACCESS_CODES, 'routes/accessCode/access', "Gestion des codes d'accès", relooked)],
});

const SMS_AND_EMAILS = route(ROUTES.SMS_AND_EMAILS, 'routes/smsAndEmails/global', 'SMS & Emails', {
  children: [
    route(ROUTES.SMS_USAGE, 'routes/smsAndEmails/smsUsage', 'Consommation', { minimalPeriod: 'byMonth' }),
    route(ROUTES.SMS_CAMPAIGNS, 'routes/smsAndEmails/smsCampaigns', 'Campagnes SMS'),
    route(ROUTES.EMAILS_ACTIVATION, 'routes/smsAndEmails/emailNotifications', 'Notifications par mail'),
  ],
});

const CLIENT_SETTINGS = route(ROUTES.CLIENT_SETTINGS, 'routes/clientSettings/title', 'Fiche clients', {
  children: [route(ROUTES.MANAGE_CLIENT_SETTINGS, 'routes/clientSettings/manage/title', 'Gestion fiche clients')],
});

const STATISTICS = route(ROUTES.STATS, 'routes/appointmentStats/global', 'Statistiques RDV', {
  children: statisticsTabs(
    route(ROUTES.STATS_GLOBAL, 'routes/appointmentStats/overview', 'Indicateurs clés'),
    route(ROUTES.STATS_OTHER_INDICATORS, 'routes/appointmentStats/otherIndicators', 'Autres indicateurs'),
    route(ROUTES.STATS_SERVICES, 'routes/appointmentStats/services', 'Prestations'),
    route(ROUTES.STATS_CALENDARS, 'routes/appointmentStats/calendars', 'Collaborateurs'),
    route(ROUTES.STATS_HONORED_APPOINTMENT, 'routes/appointmentStats/honoredAppointments', 'RDV'),
    route(ROUTES.STATS_DISHONORED_APPOINTMENT, 'routes/appointmentStats/dishonoredAppointments', 'RDV pas venus'),
  ),
});

const OCCUPATION = route(ROUTES.OCCUPATION, 'routes/occupationRate/global', "Taux d'occupation", {
  children: statisticsTabs(
    route(ROUTES.OCCUPATION_GLOBAL, 'routes/occupationRate/overview', "Vue d'ensemble"),
    route(ROUTES.OCCUPATION_SERVICES, 'routes/occupationRate/services', 'Prestations'),
    route(ROUTES.OCCUPATION_CALENDARS, 'routes/occupationRate/calendars', 'Collaborateurs'),
  ),
});

const CANCELLED_VEVENTS = route(ROUTES.CANCELLED_VEVENTS, 'routes/appointmentTrash/global', 'Corbeille RDV', {
  children: [route(ROUTES.CANCELLED_VEVENTS, 'routes/appointmentTrash/cancelled', 'RDV annulés')],
});

const websiteSection = (hasBusinessWebsite: boolean) =>
  route(ROUTES.WHITE_LABEL_WEBSITE, 'routes/whitelabelWebsite/main', 'Mon site Internet', {
    skipCheckAccess: true,
    children: [
      hasBusinessWebsite
        ? route(ROUTES.WHITE_LABEL_WEBSITE, 'routes/whitelabelWebsite/global', 'Gestion du site', {
            skipCheckAccess: true,
          })
        : route(ROUTES.WHITE_LABEL_WEBSITE_UPSELL, 'routes/whitelabelWebsite/upsell', 'Découvrir le site dédié', {
            skipCheckAccess: true,
          }),
    ],
  });

const INVOICES = route(ROUTES.INVOICES, 'routes/invoices/main', 'Mes Factures', {
  children: [route(ROUTES.INVOICES, 'routes/invoices/global', 'Liste des factures')],
});

const ESHOP = route(ROUTES.ESHOP, 'routes/eshop/global', 'Eshop', {
  path: 'eshop',
  children: [route(undefined, 'routes/eshop/activation', 'Activation', { path: 'activation' })],
});

export const adminRoutes = (options: AdminRoutesOptions): RouteEntry[] =>
  present(
    route(ROUTES.CALENDARS_SETTINGS, 'routes/calendars/global', 'Paramètres Agenda', {
      children: present(
        SERVICES,
        CALENDARS,
        route(
          ROUTES.APPOINTMENT_PREVIEW_MANAGEMENT,
          'routes/appointmentPreviewManagement/global',
          "Gestion de l'affichage des RDV",
          relooked,
        ),
        env.display_brand_content === true &&
          !options.hideBrandContent &&
          route(ROUTES.BRAND_CONTENT, 'routes/brandContent', 'Contenu de marque'),
      ),
    }),
    options.hasPOS &&
      route(ROUTES.POS_SETTINGS, 'routes/pos/global', 'Paramètres Caisse', {
        children: present(
          PRODUCTS,
          DISCOUNTS,
          !options.hideLoyalty && LOYALTY,
          !options.isGiftVoucherHidden && GIFT_VOUCHERS,
          !options.isCureHidden && CURES,
          !options.isPaymentMethodsHidden && PAYMENT_METHODS,
          options.locale === 'DE' &&
            route(ROUTES.DATEV_SETTINGS, 'datevSettings/title', 'Gestion export DATEV', relooked),
        ),
      }),
    BUSINESS_SETTINGS,
    !options.isTimeClockHidden &&
      route(ROUTES.TIME_CLOCK_SETTINGS, 'routes/timeClock/global', 'Gestion Temps de Travail', {
        children: options.hasTimeClockEnabled ? TIME_CLOCK_ENTRIES : [TIME_CLOCK_UPSELL],
      }),
    ACCESS_SETTINGS,
    SMS_AND_EMAILS,
    CLIENT_SETTINGS,
    STATISTICS,
    OCCUPATION,
    CANCELLED_VEVENTS,
    !options.hasPOS && !options.hideOnlinePayment && onlinePaymentSection(options.onlinePaymentConditions),
    !options.isWhiteLabelHidden && websiteSection(options.hasBusinessWebsite),
    INVOICES,
    env.display_component_gallery === true && gallerySection,
    ESHOP_BUSINESSES.includes(options.businessId) && ESHOP,
  );

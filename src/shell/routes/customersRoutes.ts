/*
 * Declares the menu of the customers tab: the customers themselves, their reviews and their
 * statistics. The statistics stand in the tree twice, with opposite conditions and different
 * minimal periods, so that exactly one of them is left once the tree is filtered for a salon.
 */
import { currentBusiness } from '../../core/business/selectors';
import { env } from '../../core/environment';
import { ROUTES } from '../../core/routeNames';
import { type Condition, not } from './conditions';
import { type RouteEntry, route } from './routeEntry';

/**
 * Decides on the reviews section and also on which statistics remain: the monthly ones when it
 * holds, the yearly ones otherwise. The environment must say exactly true. The setting of the
 * salon switches reviews off, so a salon without it, or no current business, does not hide them.
 */
const showsReviews: Condition = (state) =>
  env.display_reviews === true && !currentBusiness(state)?.settings.desactivateReviews;

/**
 * Has no condition, so the tab has this section whatever is decided about reviews.
 */
const CUSTOMERS = route(ROUTES.BUSINESS_CUSTOMERS, 'routes/customers/global', {
  children: [
    route(ROUTES.BUSINESS_CUSTOMERS_ADMIN, 'routes/customers/management', { screen: 'CustomersList' }),
    route(ROUTES.BUSINESS_CUSTOMERS_DUPLICATES, 'routes/customers/duplicates', { screen: 'CustomerDuplicates' }),
  ],
});

/**
 * The rules have no route value and skip the access check, so they cannot be looked up by value.
 * The header of periods stands on the statistics entry alone, which leaves the lists of reviews
 * without one.
 */
const REVIEWS = route(ROUTES.CUSTOMERS_REVIEW, 'routes/reviews/global', {
  when: showsReviews,
  children: [
    route(ROUTES.CUSTOMERS_REVIEW_PENDING, 'routes/reviews/pending', { screen: 'PendingReviews' }),
    route(ROUTES.CUSTOMERS_REVIEW_MANAGE, 'routes/reviews/all', { screen: 'AllReviews' }),
    route(ROUTES.CUSTOMERS_REVIEW_REFUSED, 'routes/reviews/refused', { screen: 'RejectedReviews' }),
    route(undefined, 'routes/reviews/rules', { skipCheckAccess: true, screen: 'ReviewModerationRules' }),
    route(ROUTES.CUSTOMERS_REVIEW_STATS, 'routes/reviews/stats', {
      minimalPeriod: 'byYear',
      manager: 'MonthYearPeriodManager',
      screen: 'ReviewsStats',
    }),
  ],
});

/** Where reviews are shown, people without temporal access see the figures of a month, elsewhere those of a year. */
const statistics = (minimalPeriod: 'byMonth' | 'byYear', when: Condition) =>
  route(ROUTES.CUSTOMERS_STATS, 'routes/customerStats/global', {
    when,
    manager: 'CustomerStatsPeriodManager',
    minimalPeriod: 'byYear',
    children: [
      route(ROUTES.CUSTOMER_STATS_BEST, 'routes/customerStats/best', { minimalPeriod, screen: 'BestCustomers' }),
      route(ROUTES.CUSTOMER_STATS_NEW, 'routes/customerStats/new', { minimalPeriod, screen: 'NewCustomers' }),
      route(ROUTES.CUSTOMER_STATS_FREQUENCY, 'routes/customerStats/overallFrequencies', {
        minimalPeriod,
        screen: 'OverallFrequencies',
      }),
    ],
  });

/** The customers of the salon, and what they say of it. */
export const CUSTOMERS_TREE: readonly RouteEntry[] = [
  CUSTOMERS,
  REVIEWS,
  statistics('byMonth', showsReviews),
  statistics('byYear', not(showsReviews)),
];

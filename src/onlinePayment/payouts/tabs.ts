/** Of the screen of transactions: menu entries name the one that they open. */
export const GLOBAL_TAB = 0;
export const ONLINE_TAB = 1;
export const TPE_STRIPE_TAB = 2;

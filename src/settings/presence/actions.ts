import type { BusinessPicture } from '../../core/business/records';
import { action } from '../../core/store/action';

export const userUpdatedPictures = action<{ pictures: readonly BusinessPicture[] }>('USER_UPDATED_PICTURES');

/** Of one thumbnail, or of all when the main picture has changed. */
export const userUpdatedPicture = action<{
  pictureIndex: number;
  transformationId: string;
  transformation?: Readonly<Record<string, unknown>>;
  allTransformation?: Readonly<Record<string, unknown>>;
}>('USER_UPDATED_PICTURE');

/** The new value of `skipMailAfterVeventCreation`. */
export const emailsNotificationsToggle = action<{ businessId: string; toggle: boolean }>(
  'EMAILS_NOTIFICATIONS_TOGGLED',
);

export const eshopToggle = action<{ businessId: string; toggle: boolean }>('ESHOP_TOGGLED');
export const eshopProductsBlacklisted = action<{ businessId: string; productIds: readonly string[] }>(
  'ESHOP_PRODUCTS_BLACKLISTED',
);

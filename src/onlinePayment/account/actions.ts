import { action } from '../../core/store/action';

export const userBeganRegistration = action<{ businessId: string; hasPOS: boolean }>('USER_BEGAN_REGISTRATION');
/** The page of the payment platform with the account's balance and settings. */
export const userOpenedAccount = action<{ showsPayouts?: boolean }>('USER_OPENED_ACCOUNT');

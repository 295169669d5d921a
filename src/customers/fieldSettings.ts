import type { BusinessSettings } from '../core/business/records';
import { currentBusiness } from '../core/business/selectors';
import type { State } from '../core/store/state';

const setting =
  (flag: keyof BusinessSettings) =>
  (state: State): boolean =>
    Boolean(currentBusiness(state)?.settings[flag]);

/** What the salon asks of its customers, and what their forms show. */
export const businessMoreClientInfo = setting('birthdayAndGender');
export const birthdayIsMandatoryByAdmin = setting('isBirthdayMandatory');
export const businessIsBirthdayHidden = setting('isBirthdayHidden');
export const businessIsGenderHidden = setting('isGenderHidden');
export const businessIsBirthdayMandatory = setting('isBirthdayMandatoryByPro');
export const businessIsGenderMandatory = setting('isGenderMandatory');

/** What the operator requires is asked for, also where the salon had hidden it. */
export const formsHideBirthday = (state: State): boolean =>
  businessIsBirthdayHidden(state) && !birthdayIsMandatoryByAdmin(state);
export const formsHideGender = (state: State): boolean =>
  businessIsGenderHidden(state) && !businessMoreClientInfo(state);

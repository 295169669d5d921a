import { changedFields } from '../../helpers/changedFields';
import type { Country } from '../../helpers/countries';
import { isValidEmail } from '../../helpers/email';
import { joinedNote } from '../../helpers/notes';
import { isAPhoneNumber } from '../../helpers/phoneNumbers';
import { changedProfile } from '../changes';
import { nameAndPhone, phoneOfCustomer, storedPhone } from '../phone';
import type { Customer, CustomerProfile } from '../records';

/** What the file of a customer lets people type and choose. */
export interface Profile {
  readonly name: string;
  readonly phone: string;
  readonly country: Country;
  readonly email: string;
  readonly comment: string;
  readonly gender: string;
  readonly birthDay: string;
  readonly birthMonth: string;
  readonly skipReminders: boolean;
  readonly skipMarketingSMS: boolean;
}

export const profileOf = (customer: Customer, defaultCountry: Country): Profile => ({
  name: customer.name ?? '',
  ...phoneOfCustomer(customer, defaultCountry),
  email: customer.email ?? '',
  comment: customer.comment ?? '',
  gender: customer.gender ?? '',
  birthDay: String(customer.birthday?.day || ''),
  birthMonth: String(customer.birthday?.month || ''),
  skipReminders: Boolean(customer.skipReminders),
  skipMarketingSMS: Boolean(customer.skipMarketingSMS),
});

/** What was typed into the file of somebody who was merged meanwhile, in the file of the one who goes on. */
export function carriedOver(profile: Profile, opened: Profile, joined: Profile): Profile {
  const { comment, ...typed } = changedFields(opened, profile, [
    ['phone', 'country'],
    ['birthDay', 'birthMonth'],
  ]);
  if (comment === undefined) return { ...joined, ...typed };
  // The notes of both stand there now.
  const note = joinedNote({ before: opened.comment, typed: comment, present: joined.comment });
  return { ...joined, ...typed, comment: note };
}

/** Of somebody who was looked for and not found. */
export function newProfile(searched: string, defaultCountry: Country): Profile {
  const { isValid, name, phone, country } = nameAndPhone(searched, defaultCountry);
  const profile = profileOf({ name: searched }, defaultCountry);
  return isValid ? { ...profile, name, phone, country } : profile;
}

const recordOf = (profile: Profile): Required<CustomerProfile> => ({
  name: profile.name,
  phone: storedPhone(profile),
  email: profile.email,
  comment: profile.comment.trim(),
  gender: profile.gender,
  birthday: { day: Number(profile.birthDay) || null, month: Number(profile.birthMonth) || null },
  skipReminders: profile.skipReminders,
  skipMarketingSMS: profile.skipMarketingSMS,
});

/** What was changed since the file was opened, as it is stored beside what others have written meanwhile. */
export const profileChanges = (profile: Profile, opened: Profile, present: Customer): Customer =>
  changedProfile(recordOf(profile), recordOf(opened), present);

export type ProfileError = 'name' | 'phone' | 'needNumber' | 'birthday' | 'missingGender' | 'email';

interface Rules {
  readonly isBirthdayMandatory: boolean;
  readonly isGenderMandatory: boolean;
}

/** The first thing that keeps the file from being saved. A number that was stored wrongly can stay as it was. */
export function profileError(profile: Profile, opened: Profile, rules: Rules): ProfileError | undefined {
  const { phone, country, email, birthDay, birthMonth } = profile;
  const isNewPhone = phone !== opened.phone || country !== opened.country;
  if (!profile.name.trim()) return 'name';
  if (phone && isNewPhone && !isAPhoneNumber({ number: phone, country })) return 'phone';
  if (Boolean(birthDay) !== Boolean(birthMonth) || (rules.isBirthdayMandatory && !birthDay)) return 'birthday';
  if (rules.isGenderMandatory && !profile.gender) return 'missingGender';
  if (email && !isValidEmail(email)) return 'email';
  return undefined;
}

/*
 * Checks that the mail writes the day and time of a visit as each language does, above its
 * services.
 */
import { expect, test } from 'vitest';
import type { Language } from '../../src/i18n/languages';
import { visitMail } from './mails';

test.each<[Language, string]>([
  ['fr', 'lundi 1er mars 2027 à 09:30'],
  ['de', 'Montag, 1. März 2027 um 09:30 Uhr'],
  ['nl', 'maandag 1 maart 2027 om 09:30 uur'],
])('customers read the day of their visit as it is written in %s', (language, day) => {
  const salon = {
    id: 'salon',
    database: '',
    name: 'Salon',
    language,
    countryCode: '',
    timeZone: 'utc',
    phoneNumber: '',
  };
  // The first of a month, because French writes "1er" for that day alone.
  const visit = { start: '2027-03-01 09:30', services: ['Schnitt'] };
  expect(visitMail('confirmed', 'anna@example.org', salon, visit).text).toContain(`\n${day}\n- Schnitt`);
});

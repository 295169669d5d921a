import { deepEqual } from '../../helpers/deepEqual';
import { asList } from '../../helpers/lists';
import { overlay } from '../../helpers/overlay';
import { type DatevAccounts, type DatevExportType, type DatevSettings, SKR3 } from './datevAccounts';

/** What the form of the settings shows. */
export interface DatevChoice {
  /** The calendar of whoever manages the salon. */
  readonly owner: string | null;
  readonly exportType: DatevExportType;
  readonly accounts: DatevAccounts;
}

/** What is wrong with the number of an account, as the key of a text. */
export function accountError(account: string): string | undefined {
  if (account === '') return 'datevSettings/CustomDatev/errors/emptyField';
  return /^-?\d+$/.test(account) ? undefined : 'datevSettings/CustomDatev/errors/needOnlyNumber';
}

const areValid = (accounts: DatevAccounts): boolean =>
  Object.values(accounts).every((group) => Object.values<string>(group).every((account) => !accountError(account)));

export const canSaveDatevChoice = (stored: DatevChoice, chosen: DatevChoice): boolean =>
  !deepEqual(stored, chosen) && (chosen.exportType !== 'CUSTOM' || areValid(chosen.accounts));

/** The settings after a save, which begins a new entry in the history of managers. */
export function savedDatevSettings(settings: DatevSettings, chosen: DatevChoice, now: number): DatevSettings {
  const owners = asList(settings.owners);
  const current = owners.findIndex(({ to }) => !to);
  const former = owners.map((owner, index) => (index === current ? { ...owner, to: now } : owner));
  return {
    owners: [...former, { calendarId: chosen.owner, from: now }],
    exportType: chosen.exportType,
    customDatev: chosen.exportType === 'CUSTOM' ? chosen.accounts : overlay<DatevAccounts>(SKR3, settings.customDatev),
  };
}

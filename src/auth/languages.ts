import { List } from 'immutable';

/** Every language that the interface can be shown in, each in its own words. */
export const languages = List([
  { id: 'fr', name: 'Français' },
  { id: 'de', name: 'Deutsch' },
  { id: 'nl', name: 'Nederlands' },
] as const);

// @vitest-environment happy-dom
import { runSaga, stdChannel } from 'redux-saga';
import { beforeAll, beforeEach, describe, expect, it, vi } from 'vitest';
import type { Action } from '../core/store/action';
import { LANGUAGES } from './languages';
import { getLocalizedBasePath, getValidLocale, localeHasLoaded, localeReducer, userSelectedLanguage } from './locale';
import { initI18n, localeSideEffects } from './start';
import { loadLanguage, translate } from './translation';

/**
 * Plays the storage of the device. `vi.mock` is moved above the imports, and `vi.hoisted` moves
 * this object along, so that the mocked functions can refer to it whenever they run.
 */
const device = vi.hoisted(() => ({ stored: null as string | null, isBroken: false }));

// Resolves at once, so that `initI18n` gets past its wait for the environment.
vi.mock('../core/environment', () => ({ env: {}, waitEnvToBeDefined: async () => 'LAB' }));
vi.mock('../core/localSettings', () => ({
  getLocalLanguage: async () => {
    if (device.isBroken) throw new Error('The storage is broken.');
    return device.stored;
  },
  setLocalLanguage: async (language: string) => {
    device.stored = language;
  },
}));

// On a busy machine the texts load for longer than a test waits.
beforeAll(() => Promise.all(LANGUAGES.map(loadLanguage)), 60_000);

// A language stored by one case would outrank that of the device in the next.
beforeEach(() => {
  device.stored = null;
  device.isBroken = false;
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  vi.spyOn(console, 'log').mockImplementation(() => {});
});

/** Runs the tasks and gathers what they put. */
const start = () => {
  // Both tasks take from this one channel, so an action given to `choose` reaches the loop in
  // `localeSideEffects`.
  const channel = stdChannel();
  const put: Action[] = [];
  // What the tasks put is only gathered and does not return to the channel, so they never react to
  // their own actions.
  const environment = { channel, dispatch: (action: Action) => put.push(action) };
  const tasks = [runSaga(environment, initI18n), runSaga(environment, localeSideEffects)];
  return {
    put,
    choose: (action: Action) => channel.put(action),
    // Ends the loop that waits for choices, which would otherwise run on into the next case.
    stop: () => tasks.forEach((task) => void task.cancel()),
  };
};

describe('the language at the start', () => {
  // A valid stored language wins. `tlh` is not valid, so the device decides; `de-AT` and `en-US`
  // are not supported, so French remains.
  it.each([
    [null, 'fr-FR', 'fr'],
    [null, 'de-DE', 'de'],
    [null, 'nl-BE', 'nl'],
    [null, 'de-AT', 'fr'],
    [null, 'en-US', 'fr'],
    ['nl', 'de-DE', 'nl'],
    ['nl_BE', 'de-DE', 'nl'],
    ['tlh', 'de-DE', 'de'],
  ])('with %j stored on a device in %s is %s', async (stored, locale, language) => {
    device.stored = stored;
    vi.spyOn(navigator, 'language', 'get').mockReturnValue(locale);
    const { put, stop } = start();
    // The one action is the last step of `applyLanguage`, so once it is there the checks below
    // need no waiting of their own.
    await vi.waitFor(() => expect(put).toEqual([localeHasLoaded({ language: language as 'fr' })]));
    expect(translate('today')).toBe({ fr: "Aujourd'hui", de: 'Heute', nl: 'Vandaag' }[language]);
    // The short form is written back: a stored `nl_BE` becomes `nl`.
    expect(device.stored).toBe(language);
    expect(document.documentElement.lang).toBe(language);
    stop();
  });

  it('is that of the device when the stored one cannot be read', async () => {
    // Reading now rejects, which `startLanguage` treats like a device with nothing stored.
    device.isBroken = true;
    vi.spyOn(navigator, 'language', 'get').mockReturnValue('nl');
    const { put, stop } = start();
    await vi.waitFor(() => expect(put).toEqual([localeHasLoaded({ language: 'nl' })]));
    stop();
  });
});

it('follows the last choice', async () => {
  const { put, choose, stop } = start();
  choose(userSelectedLanguage({ language: 'nl' }));
  // Cancels the task of the first choice before that reaches its `put`, which is why `nl` is never
  // reported.
  choose(userSelectedLanguage({ language: 'de' }));
  await vi.waitFor(() => expect(put).toEqual([localeHasLoaded({ language: 'de' })]));
  expect(translate('today')).toBe('Heute');
  expect(device.stored).toBe('de');
  stop();
});

describe('locales', () => {
  it('holds a choice before it is applied, whoever is signed in', () => {
    const chosen = localeReducer(undefined, userSelectedLanguage({ language: 'nl' }));
    expect(chosen).toEqual({ language: 'nl', locale: 'nl_NL' });
    // `toBe` asks for the very same object: an action that is not about the language must not make
    // a new state.
    expect(localeReducer(chosen, { type: 'AUTH_STATUS_CHANGED', payload: {} })).toBe(chosen);
  });

  it('accepts few forms, in any case', () => {
    // Regions are folded into one locale for each language: `fr_CA` gives `fr_FR`, and `nl-be`
    // gives `nl_NL`.
    expect(['FR-fr', 'fr_CA', 'de', 'nl-be'].map(getValidLocale)).toEqual(['fr_FR', 'fr_FR', 'de_DE', 'nl_NL']);
    expect(['fr_BE', 'de_CH', 'en', '', null, undefined].map(getValidLocale).some(Boolean)).toBe(false);
  });

  it.each([
    ['fr', 'BE', 'fr-BE'],
    ['fr', 'FR', 'fr-FR'],
    ['de', 'BE', 'de-DE'],
    ['nl', undefined, 'nl-BE'],
    [undefined, 'BE', 'fr-FR'],
  ])('leads a salon in %s and %s to %s', (language, countryCode, path) => {
    // Belgium has a path of its own in French but not in German. Dutch without a country leads to
    // `nl-BE`, and a missing language to `fr-FR`, whatever the country.
    expect(getLocalizedBasePath({ language, countryCode })).toBe(path);
  });
});

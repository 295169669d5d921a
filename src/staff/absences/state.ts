import { createSelector } from '@reduxjs/toolkit';
import { currentBusinessCountryCode } from '../../core/business/selectors';
import { action } from '../../core/store/action';
import { reducer } from '../../core/store/reducer';
import type { State } from '../../core/store/state';
import { type AbsenceEntry, absenceTree, onlyCategories, onlyReasons, reasonsOfCountry } from '../absenceReasons';

type Entries = Readonly<Record<string, AbsenceEntry>>;

/** Of every country. */
export const absencesHaveLoaded = action<{ absenceReasons?: Entries | null }>('ABSENCES_HAVE_LOADED');

const NO_REASONS: Entries = {};

export const absenceReasons = reducer<Entries>(NO_REASONS, (slice) =>
  slice.on(absencesHaveLoaded, (_, payload) => payload.absenceReasons ?? NO_REASONS),
);

/** Reasons and categories of the salon's country. */
const entries = createSelector((state: State) => state.absenceReasons, currentBusinessCountryCode, reasonsOfCountry);

export const getAbsenceReasons = createSelector(entries, onlyReasons);
const getAbsenceCategories = createSelector(entries, onlyCategories);
/** The categories, each with its reasons. */
export const getAbsenceTree = createSelector(entries, absenceTree);

export const getAbsenceCategoriesWithoutNoWork = createSelector(getAbsenceCategories, (categories) =>
  categories.filter(({ is_no_work }) => !is_no_work),
);

export const getAbsenceReasonsWithoutNoWork = createSelector(
  getAbsenceReasons,
  currentBusinessCountryCode,
  (reasons, countryCode) => reasons.delete(`${countryCode}_NO_WORK`),
);

/** The reason for time in which somebody does not work at all, with its key. */
export const getAbsenceReasonNoWork = createSelector(getAbsenceReasons, (reasons) =>
  reasons.findEntry(({ is_no_work }) => Boolean(is_no_work)),
);

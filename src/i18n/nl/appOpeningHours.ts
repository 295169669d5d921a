/**
 * Dutch messages for an agenda display range that lacks a time, runs backwards or hides some
 * opening hours.
 */
export default {
  errors: {
    MISSING_FROM_ERROR: 'Vul een beginuur in',
    MISSING_TO_ERROR: 'Vul een einduur in',
    NATURAL_HOURS_CONFLICT_ERROR: 'Met deze uren zijn niet al uw openingsuren te zien',
    TO_BEFORE_FROM_ERROR: 'Het einduur moet na het beginuur liggen',
  },
};

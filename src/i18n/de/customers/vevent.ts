/**
 * Notice that older appointments are unavailable; the cut-off is written into the text, not
 * inserted.
 */
export default {
  appointementsNotAvailable:
    'Termine vor dem 1. September 2019 sind aus Leistungsgründen vorübergehend nicht verfügbar.',
};

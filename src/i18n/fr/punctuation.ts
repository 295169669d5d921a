/**
 * Keeps punctuation signs as text entries. The colon comes without the space that French
 * typography usually puts before it.
 */
export default {
  colonNoSpacing: ':',
  euroSign: '€',
  times: '×',
};

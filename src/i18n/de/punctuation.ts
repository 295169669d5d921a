export default {
  colonNoSpacing: ':',
  times: '×',
};

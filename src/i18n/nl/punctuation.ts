export default {
  times: '×',
};

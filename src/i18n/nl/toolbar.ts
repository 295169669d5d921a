export default {
  hide: 'VERBERGEN',
  leftPanel: 'Menu tonen of verbergen',
};

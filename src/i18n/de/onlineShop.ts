export default {
  settings: {
    title: 'Online-Shop',
  },
};

export default {
  from: 'Van',
  to: 'tot',
};

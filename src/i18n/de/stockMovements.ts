export default {
  from: 'Vom',
  to: 'bis',
};

export default {
  dueDate: 'te betalen op',
};

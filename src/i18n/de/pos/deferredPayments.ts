export default {
  dueDate: 'fällig am',
};

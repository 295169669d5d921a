export default {
  error: 'Ihre Zustimmung konnte nicht gespeichert werden',
  success: 'Ihre Zustimmung ist gespeichert',
};

export default {
  error: 'Ihre Zustimmung konnte nicht gespeichert werden',
  success: 'Ihre Zustimmung wurde gespeichert',
};

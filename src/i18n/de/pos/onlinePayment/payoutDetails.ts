export default {
  error:
    'Die Details konnten nicht geladen werden. Versuchen Sie es erneut, oder lassen Sie sie sich mit dem Export per E-Mail schicken.',
};

export default {
  error: 'Uw akkoord kon niet worden opgeslagen',
  success: 'Uw akkoord is opgeslagen',
};

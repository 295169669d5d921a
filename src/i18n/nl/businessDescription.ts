export default {
  success: {
    toast: {
      text: 'De sectie ‘Over ons’ is met succes gewijzigd.',
      title: 'Wijziging opgeslagen',
    },
  },
};

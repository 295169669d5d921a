export default {
  success: {
    toast: {
      text: 'La modification de votre section à-propos a bien été effectuée.',
      title: 'Modification effectuée',
    },
  },
};

export default {
  colorPicker: {
    newColors: 'Nouvelles couleurs',
    oldColors: 'Anciennes couleurs',
    unavailabilitiesColor: 'Couleur des indisponibilités',
  },
};

export default {
  colorPicker: {
    newColors: 'Nieuwe kleuren',
    oldColors: 'Oude kleuren',
    unavailabilitiesColor: 'Kleur van de niet-beschikbare tijden',
  },
};

export default {
  colorPicker: {
    newColors: 'Neue Farben',
    oldColors: 'Alte Farben',
    unavailabilitiesColor: 'Farbe der nicht verfügbaren Zeiten',
  },
};

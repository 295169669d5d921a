export default {
  noOfflineRefund:
    'Zonder verbinding kunnen de afspraken van deze bon niet worden geladen: hij kan niet worden geannuleerd.',
};

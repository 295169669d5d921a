/**
 * Holds the Dutch instructions for switching on location and Bluetooth and for granting the app
 * access to them, split by platform because the menu paths differ. In the location bodies a blank
 * line sets the step for the device apart from the step for the app. Android's Bluetooth group has
 * a second body and a label for switching Bluetooth on, which the iOS group lacks.
 */
export default {
  locationService: {
    title: 'Locatie inschakelen en de app toestaan die te gebruiken',
    android: {
      body: 'Locatie inschakelen: Instellingen > Locatie.\n\nDe app toestaan: Instellingen > Apps > Brivane Pro > Machtigingen > Locatie > Toestaan.',
      openSettings: 'Mijn instellingen openen',
    },
    ios: {
      body: 'Locatie inschakelen: Instellingen > Privacy > Locatievoorzieningen.\n\nDe app toestaan: Instellingen > Brivane Pro > Locatie > Bij gebruik van app.',
      openSettings: 'Mijn instellingen openen',
    },
  },
  bluetoothService: {
    title: 'Bluetooth inschakelen',
    android: {
      body: 'Schakel Bluetooth in met de knop hieronder.',
      body2:
        'Schakel Bluetooth in via de instellingen of het bedieningspaneel en sta de app toe: Instellingen > Apps > Brivane Pro > Machtigingen > Apparaten in de buurt > Toestaan.',
      enableBluetooth: 'Bluetooth inschakelen',
      openSettings: 'Mijn instellingen openen',
    },
    ios: {
      body: 'Schakel Bluetooth in via de instellingen of het bedieningspaneel en sta de app toe: Instellingen > Brivane Pro > Bluetooth.',
      openSettings: 'Mijn instellingen openen',
    },
  },
};

/**
 * Guides German users through switching on location and Bluetooth and granting the app access to
 * them. The texts are split by platform because the menu paths differ between Android and iOS. In
 * the location texts, \n\n puts a blank line between switching the service on and allowing the
 * app. Android has two Bluetooth bodies: body refers to a button that switches it on, matching
 * enableBluetooth, and body2 describes the manual route through the settings. The iOS branch has
 * neither of those extra keys, so code shared by both platforms can't assume them.
 */
export default {
  locationService: {
    title: 'Standort einschalten und für die App freigeben',
    android: {
      body: 'Standort einschalten: Einstellungen > Standort.\n\nApp freigeben: Einstellungen > Apps > Brivane Pro > Berechtigungen > Standort > Zulassen.',
      openSettings: 'Einstellungen öffnen',
    },
    ios: {
      body: 'Standort einschalten: Einstellungen > Datenschutz > Ortungsdienste.\n\nApp freigeben: Einstellungen > Brivane Pro > Standort > Beim Verwenden der App.',
      openSettings: 'Einstellungen öffnen',
    },
  },
  bluetoothService: {
    title: 'Bluetooth einschalten',
    android: {
      body: 'Bitte schalten Sie Bluetooth mit der Schaltfläche unten ein.',
      body2:
        'Schalten Sie Bluetooth in den Einstellungen oder im Kontrollzentrum ein und geben Sie die App frei: Einstellungen > Apps > Brivane Pro > Berechtigungen > Geräte in der Nähe > Zulassen.',
      enableBluetooth: 'Bluetooth einschalten',
      openSettings: 'Einstellungen öffnen',
    },
    ios: {
      body: 'Schalten Sie Bluetooth in den Einstellungen oder im Kontrollzentrum ein und geben Sie die App frei: Einstellungen > Brivane Pro > Bluetooth.',
      openSettings: 'Einstellungen öffnen',
    },
  },
};

/**
 * Explains in French how to turn on location and Bluetooth and let the application use them.
 * Android and iOS have separate texts because their settings menus differ. In the location bodies,
 * the blank line made by \n\n separates turning the service on from granting permission, and both
 * steps are needed. For Bluetooth, the Android body refers to a button below it, labelled by
 * enableBluetooth, while body2 gives the manual path; iOS has only the manual path.
 */
export default {
  locationService: {
    title: 'Activer la localisation et autoriser l’application à l’utiliser',
    android: {
      body: 'Pour activer la localisation : Paramètres > Localisation.\n\nPour autoriser l’application : Paramètres > Applications > Brivane Pro > Autorisations > Position > Autoriser.',
      openSettings: 'Ouvrir mes paramètres',
    },
    ios: {
      body: 'Pour activer la localisation : Réglages > Confidentialité > Service de localisation.\n\nPour autoriser l’application : Réglages > Brivane Pro > Position > Lorsque l’app est active.',
      openSettings: 'Ouvrir mes réglages',
    },
  },
  bluetoothService: {
    title: 'Activer le Bluetooth',
    android: {
      body: 'Merci d’activer le Bluetooth en cliquant sur le bouton ci-dessous.',
      body2:
        'Activez le Bluetooth dans les paramètres ou le centre de contrôle, puis autorisez l’application : Paramètres > Applications > Brivane Pro > Autorisations > Appareils à proximité > Autoriser.',
      enableBluetooth: 'Activer le Bluetooth',
      openSettings: 'Ouvrir mes paramètres',
    },
    ios: {
      body: 'Activez le Bluetooth dans les réglages ou le centre de contrôle, puis autorisez l’application : Réglages > Brivane Pro > Bluetooth.',
      openSettings: 'Ouvrir mes réglages',
    },
  },
};

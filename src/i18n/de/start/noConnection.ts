export default {
  footer:
    'Arbeiten Sie einfach weiter: Ihre Änderungen bleiben erhalten und werden gesendet, sobald die Verbindung zurück ist.',
  registerFooter:
    'Ohne Verbindung kann nicht kassiert und die Kasse weder geöffnet noch geschlossen werden. Alles andere bleibt erhalten und wird gesendet, sobald die Verbindung zurück ist.',
  since: 'Keine Verbindung seit ${minutesSinceLastConnection}',
  stepOne: '1. Prüfen Sie, ob das WLAN des Tablets eingeschaltet ist.',
  stepTwo: '2. Ziehen Sie den Stecker des Routers, warten Sie zehn Sekunden und stecken Sie ihn wieder ein.',
};

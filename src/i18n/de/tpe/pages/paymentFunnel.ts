/**
 * Words the payment step in German: paying without a tip, and a terminal that is updating,
 * connecting or absent.
 */
export default {
  noTips: 'Ohne Trinkgeld',
  terminalUpdating: 'Das Kartenterminal wird aktualisiert …',
  terminalConnecting: 'Das Kartenterminal wird verbunden …',
  noTerminalConnected: 'Kein Kartenterminal ist verbunden.',
};

export default {
  noTips: 'Zonder fooi',
  terminalUpdating: 'De betaalterminal wordt bijgewerkt…',
  terminalConnecting: 'De betaalterminal wordt verbonden…',
  noTerminalConnected: 'Er is geen betaalterminal verbonden.',
};

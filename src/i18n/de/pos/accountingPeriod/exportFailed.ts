export default 'Der Export konnte nicht angefordert werden. Prüfen Sie die Verbindung und versuchen Sie es erneut.';

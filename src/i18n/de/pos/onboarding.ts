export default 'Öffnen Sie zum ersten Mal Ihre Kasse: Zählen Sie das Bargeld und geben Sie den Betrag ein.';

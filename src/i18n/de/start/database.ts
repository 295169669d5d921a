export default {
  refused: {
    receipt: 'Ein Beleg wurde nicht angenommen',
    register: 'Ein Kassenvorgang wurde nicht angenommen',
    calendar: 'Eine Änderung im Kalender wurde nicht angenommen',
    customer: 'Eine Änderung an Kundendaten wurde nicht angenommen',
    product: 'Eine Änderung an einem Produkt wurde nicht angenommen',
    voucher: 'Eine Änderung an einem Gutschein oder Beauty-Paket wurde nicht angenommen',
    salon: 'Eine Änderung am Salon wurde nicht angenommen',
    other: 'Eine Änderung wurde nicht angenommen',
    body: 'Die Daten bleiben auf diesem Tablet gespeichert und werden bei Ihrer nächsten Anmeldung erneut gesendet.',
  },
  lostReceipt:
    'Ein Beleg über ${amount} vom ${time} konnte nicht gespeichert werden: Seinen Kassentag gibt es nicht mehr. Geben Sie diesen Verkauf neu ein.',
  storageFull: {
    title: 'Der Speicher des Tablets ist voll',
    body: 'Lassen Sie diese Seite offen, bis die Verbindung wieder da ist: Die letzten Eingaben gingen sonst verloren. Schaffen Sie danach Platz.',
  },
};

export default {
  refused: {
    receipt: 'Een ticket is niet aanvaard',
    register: 'Een kassaverrichting is niet aanvaard',
    calendar: 'Een wijziging in de agenda is niet aanvaard',
    customer: 'Een wijziging in een klantenfiche is niet aanvaard',
    product: 'Een wijziging van een product is niet aanvaard',
    voucher: 'Een wijziging van een cadeaubon of pakket is niet aanvaard',
    salon: 'Een wijziging van het salon is niet aanvaard',
    other: 'Een wijziging is niet aanvaard',
    body: 'De gegevens blijven op deze tablet bewaard en worden bij uw volgende aanmelding opnieuw verzonden.',
  },
  lostReceipt:
    'Een ticket van ${amount}, van ${time}, kon niet worden opgeslagen: die kassadag bestaat niet meer. Voer deze verkoop opnieuw in.',
  storageFull: {
    title: 'Het geheugen van de tablet is vol',
    body: 'Laat deze pagina open tot er weer verbinding is: de laatste invoer gaat anders verloren. Maak daarna ruimte vrij.',
  },
};

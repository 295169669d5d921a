export default {
  refused: {
    receipt: 'Een kassabon is niet aanvaard',
    register: 'Een kassabewerking is niet aanvaard',
    calendar: 'Een wijziging in de agenda is niet aanvaard',
    customer: 'Een wijziging in een klantenfiche is niet aanvaard',
    product: 'Een wijziging van een product is niet aanvaard',
    voucher: 'Een wijziging van een bon of pakket is niet aanvaard',
    salon: 'Een wijziging van de zaak is niet aanvaard',
    other: 'Een wijziging is niet aanvaard',
    body: 'Ze blijft op deze tablet bewaard en wordt bij uw volgende aanmelding opnieuw verstuurd.',
  },
  storageFull: {
    title: 'Het geheugen van de tablet is vol',
    body: 'Laat deze pagina open tot er weer verbinding is: de laatste invoer gaat anders verloren. Maak daarna ruimte vrij.',
  },
};

export default {
  title: 'Voorwaarden van de betaalterminal',
  open: 'Document openen',
  demo: {
    title: 'Hier gaat geen geld om',
    nothingMoves:
      'De betaalterminal van deze installatie is een demo: kaarten, terugbetalingen en uitbetalingen zijn gesimuleerd, en er wordt niets aangerekend.',
    contract:
      'Het contract met het betaalplatform staat hier zodra uw installatie het bevat. Als u aanvaardt, probeert u de terminal vrijblijvend uit.',
  },
};

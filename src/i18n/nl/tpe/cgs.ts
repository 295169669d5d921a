export default {
  title: 'Voorwaarden van de betaalterminal',
  open: 'Document openen',
  demo: {
    title: 'Hier gaat geen geld om',
    nothingMoves:
      'De betaalterminal van deze installatie is een demo: kaarten, terugbetalingen en uitbetalingen worden nagespeeld, en er wordt niets aangerekend.',
    contract:
      'Het contract met het betaalplatform verschijnt op deze plaats zodra uw installatie het meebrengt. Door te aanvaarden probeert u de terminal uit, zonder u te verbinden.',
  },
};

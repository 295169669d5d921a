export default {
  refused: {
    title: 'Een wijziging is niet opgeslagen',
    body: 'Controleer de getoonde gegevens en probeer het opnieuw.',
  },
};

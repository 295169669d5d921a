export default {
  error: {
    title: 'De printer is niet bereikbaar',
    hint_0: 'Controleer in deze volgorde:',
    hint_1: 'De tablet is verbonden met het netwerk van het salon.',
    hint_2: 'Het adres van de printer is juist ingesteld op de server.',
    hint_3: 'De printer is aangesloten en ingeschakeld.',
    hint_4: 'Er zit papier in de printer en het vak is goed gesloten.',
    hint_5: 'Zet de printer uit en weer aan, en probeer opnieuw.',
    hint_6: 'Blijft het probleem bestaan, bel dan onze klantendienst.',
  },
  ticket: { title: 'Ticket', print: 'Afdrukken' },
};

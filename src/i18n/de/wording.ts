/**
 * Gives the German word for pedicure and the message explaining why France restricts it, with an
 * alternative wording to use.
 */
export default {
  pedicure: 'Pediküre',
  errors: {
    pedicure:
      'Das Wort „Pediküre“ ist in Frankreich medizinischen Fußpflegern vorbehalten. Schreiben Sie zum Beispiel „Schöne Füße“.',
  },
};

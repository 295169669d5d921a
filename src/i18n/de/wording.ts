export default {
  pedicure: 'Pediküre',
  errors: {
    pedicure: 'Das Wort „Pediküre“ ist in Frankreich Podologen vorbehalten. Bitte wählen Sie eine andere Bezeichnung.',
  },
};

/**
 * The Dutch word, and the message that suggests another where it is reserved.
 */
export default {
  pedicure: 'pedicure',
  errors: {
    pedicure:
      "Het woord 'pedicure' is in Frankrijk voorbehouden aan podologen. Schrijf bijvoorbeeld 'verzorging van de voeten'.",
  },
};

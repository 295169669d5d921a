/**
 * Holds the lower-case French word for pedicure and the message explaining that it is a reserved
 * title, with an alternative to use.
 */
export default {
  pedicure: 'pédicure',
  errors: {
    pedicure:
      'Le mot « pédicure » est réservé aux pédicures-podologues. Vous pouvez écrire « beauté des pieds » à la place.',
  },
};

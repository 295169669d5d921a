export default {
  pedicure: 'pédicure',
  errors: {
    pedicure:
      'Le mot « pédicure » est réservé aux pédicures-podologues. Choisissez un autre intitulé, par exemple « beauté des pieds ».',
  },
};

/**
 * French label for opening an appointment's existing receipt, exported as a bare string.
 */
export default 'Voir le ticket';

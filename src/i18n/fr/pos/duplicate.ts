/**
 * French notice that printing a duplicate needs a connection.
 */
export default {
  noOfflinePrintedDuplicate: 'Sans connexion, aucun duplicata ne peut être imprimé.',
};

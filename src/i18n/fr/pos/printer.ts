/**
 * French help for a printer that cannot be reached. hint_0 announces checks to make in order, so
 * the numbering matters: network, address, power, paper, restart, and finally a call to support.
 */
export default {
  error: {
    title: "Impossible de joindre l'imprimante",
    hint_0: "Vérifiez dans l'ordre :",
    hint_1: "La tablette est connectée au réseau de l'établissement.",
    hint_2: "L'adresse de l'imprimante est bien celle réglée sur le serveur.",
    hint_3: "L'imprimante est branchée et allumée.",
    hint_4: 'Le compartiment contient du papier et il est bien fermé.',
    hint_5: "Éteignez puis rallumez l'imprimante, et réessayez.",
    hint_6: 'Si le problème persiste, appelez notre service client.',
  },
  ticket: { title: 'Ticket', print: 'Imprimer' },
};

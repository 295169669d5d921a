/**
 * Words the French scanner; notAllowed mentions https because browsers give camera access only to
 * pages in a secure context.
 */
export default {
  scan: 'Scanner',
  notAllowed:
    "La caméra ne peut pas être utilisée. Autorisez-la dans le navigateur ; l'adresse de l'application doit commencer par https.",
};

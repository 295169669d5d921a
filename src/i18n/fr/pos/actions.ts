/**
 * French label for the action that opens the cash drawer.
 */
export default {
  openCashDrawer: 'Ouvrir le tiroir-caisse',
};

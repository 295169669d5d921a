/**
 * Dutch texts for cash register balances and movements. Soft hyphens let long type names break in
 * narrow cells. `deposit` puts money into the register, while `withdrawal` takes it to the bank.
 */
export default {
  cashIn: 'Contante verkopen',
  finalAmount: 'Eindsaldo',
  initialAmount: 'Beginsaldo',
  notLoaded: 'De kassadagen konden niet worden geladen. Controleer de verbinding en probeer het opnieuw.',
  types: {
    adjustment: 'Regulari\u00adsatie',
    deposit: 'Storting in kassa',
    exceptionalWithdrawal: 'Uitzonder\u00adlijke opname',
    withdrawal: 'Bank\u00adstorting',
  },
  yearAlert: 'Deze weergave is niet per jaar beschikbaar. U kunt de gegevens echter wel exporteren.',
};

export default {
  cashIn: 'Contante verkopen',
  finalAmount: 'Eindsaldo',
  initialAmount: 'Beginsaldo',
  notLoaded: 'De kassadagen konden niet worden geladen. Controleer de verbinding en probeer het opnieuw.',
  types: {
    adjustment: 'Regularisatie',
    deposit: 'Storting in kassa',
    exceptionalWithdrawal: 'Uitzonderlijke opname',
    withdrawal: 'Bankstorting',
  },
  yearAlert: 'Deze weergave is niet per jaar beschikbaar. U kunt de gegevens echter wel exporteren.',
};

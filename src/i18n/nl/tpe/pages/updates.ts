export default { actions: { edit: 'Wijzigen' } };

/**
 * Labels the edit action of the terminal updates page in German.
 */
export default { actions: { edit: 'Bearbeiten' } };

/**
 * Labels the edit action in French, nested under actions, so a lookup must go through that level.
 */
export default { actions: { edit: 'Modifier' } };

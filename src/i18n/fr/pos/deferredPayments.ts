/**
 * French fragment that leads into a deferred payment's due date.
 */
export default {
  dueDate: 'à payer le',
};

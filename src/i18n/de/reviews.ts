export default { deletedVevent: 'Dieser Termin wurde gelöscht.' };

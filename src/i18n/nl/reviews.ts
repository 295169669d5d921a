export default { deletedVevent: 'Deze afspraak is verwijderd.' };

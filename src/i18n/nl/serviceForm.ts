export default {
  multi: { switch: 'Meerdere medewerkers tegelijk' },
  peopleRequired: 'Aantal medewerkers nodig',
  ressourcesRequired: 'Aantal cabines of toestellen nodig',
};

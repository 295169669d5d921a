export default { calendars: 'COLLABORATEURS', filter: 'Filtrer par collaborateur' };

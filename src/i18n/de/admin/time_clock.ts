export default { calendars: 'MITARBEITER', filter: 'Nach Mitarbeiter filtern' };

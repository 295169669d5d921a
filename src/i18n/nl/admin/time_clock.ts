export default { calendars: 'MEDEWERKERS', filter: 'Filteren op medewerker' };

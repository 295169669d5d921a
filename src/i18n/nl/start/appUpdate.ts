export default {
  later: 'Later',
  newVersion: 'Er is een nieuwe versie beschikbaar',
  update: 'Bijwerken',
};

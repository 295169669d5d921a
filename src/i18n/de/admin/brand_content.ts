/**
 * German texts for linking a brand's content to the salon's services and previewing it.
 * forceMessage asks before existing links are replaced, because some of the chosen services
 * already have one. info1 to info3 explain in turn where the content comes from, that the feature
 * is on trial and where customers see it.
 */
export default {
  associatedContent: 'Bereits verknüpfter Inhalt',
  associatedTitle: 'Markeninhalt verknüpfen',
  brand: 'Marke',
  brandNameLabel: 'Markeninhalt',
  forceMessage:
    'Einige dieser Leistungen sind bereits mit einem Markeninhalt verknüpft. Möchten Sie ihn ersetzen?',
  info1: 'Partnermarken stellen Ihnen Texte, Bilder und Videos zu ihren Produkten zur Verfügung.',
  info2: 'Diese Funktion befindet sich mit einigen Marken in der Testphase.',
  info3: 'Verknüpfen Sie einen Inhalt mit Ihren Leistungen: Ihre Kunden sehen ihn bei der Online-Terminbuchung.',
  manage: 'Verwalten',
  preview: 'Vorschau',
  previewInfo: {
    choose: 'Auswählen',
    modalTitle: 'Vorschau des Inhalts',
    next: 'Nächstes Bild',
    previous: 'Vorheriges Bild',
    serviceTitle: 'Ihre Leistung',
  },
  range: 'Produktlinie',
  relatedServices: 'Verknüpfte Leistungen',
  selectService: 'Leistungen',
  serviceName: 'Name des Inhalts',
};

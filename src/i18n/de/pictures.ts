export default {
  handle: 'Um Ihre Fotos zu verwalten, melden Sie sich am Computer in Ihrem Brivane-Bereich an oder tippen Sie',
  here: 'hier',
  howToUseHeader: 'Wie lade ich Fotos hoch?',
  howToUseTextTab: 'Eigene Fotos laden Sie in der mobilen App unter „Fotos hochladen“ hoch.',
};

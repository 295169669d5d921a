export default 'Für den SKR 04 gibt es keine Konten. Wählen Sie den SKR 03 oder eigene.';

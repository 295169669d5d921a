/** A document of another site. It runs no scripts here and leads the application nowhere; its links open beside it. */
export const DocumentFrame = ({ address, title }: { address: string; title: string }) => (
  <iframe
    src={address}
    title={title}
    style={{ flex: 1, width: '100%', border: 0 }}
    referrerPolicy="no-referrer"
    sandbox="allow-popups allow-popups-to-escape-sandbox"
  />
);

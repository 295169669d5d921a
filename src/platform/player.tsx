interface PlayerProps {
  /** Names the video on its site. */
  videoId: string;
  title: string;
  width: number;
  height: number;
}

/** A video in the player of its site, which sets no marks on the tablet before it is played. */
export const Player = ({ videoId, title, width, height }: PlayerProps) => (
  <iframe
    src={`https://www.youtube-nocookie.com/embed/${encodeURIComponent(videoId)}`}
    title={title}
    width={width}
    height={height}
    style={{ border: 0 }}
    allow="fullscreen; encrypted-media; picture-in-picture"
    referrerPolicy="strict-origin-when-cross-origin"
    sandbox="allow-scripts allow-same-origin allow-presentation allow-popups"
  />
);

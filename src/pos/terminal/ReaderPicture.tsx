import { colors } from '../../components/theme/colors';
import { Circle, Path, Svg } from '../../platform/drawing';

interface ReaderPictureProps {
  /** A reader in the network has a large screen, one for Bluetooth is a small case with keys. */
  isWifi: boolean;
  height?: number;
}

const KEYS = [0, 1, 2].flatMap((row) => [0, 1, 2].map((column) => [7 + column * 6, 20 + row * 6] as const));

/** A card reader with a card in it. */
export const ReaderPicture = ({ isWifi, height = 40 }: ReaderPictureProps) => (
  <Svg viewBox="0 0 26 42" width={(height * 26) / 42} height={height} aria-hidden>
    <Path d="M6 1h14v8H6z" fill={colors.green500} />
    <Path d="M4 5h18a3 3 0 0 1 3 3v30a3 3 0 0 1-3 3H4a3 3 0 0 1-3-3V8a3 3 0 0 1 3-3z" fill={colors.grey900} />
    {isWifi ? (
      <Path d="M4 9h18v25H4z" fill={colors.grey200} />
    ) : (
      <>
        <Path d="M4 9h18v7H4z" fill={colors.grey200} />
        {KEYS.map(([x, y]) => (
          <Circle key={`${x} ${y}`} cx={x} cy={y} r={1.6} fill={colors.grey300} />
        ))}
      </>
    )}
  </Svg>
);

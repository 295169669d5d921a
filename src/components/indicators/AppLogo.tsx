import { G, Path, Svg } from '../../platform/drawing';
import { colors } from '../theme/colors';

interface AppLogoProps {
  mainColor?: string;
  secondaryColor?: string;
  width?: number;
  height?: number;
}

/** The letters of the name and of the smaller mark, as strokes on a view of 909 by 83. */
const NAME = [
  'M7 39H40A16 16 0 0 0 40 7H7V76H44A19 19 0 0 0 44 39H40',
  'M113 83V7H150A20 20 0 0 1 150 47H113M143 47 170 83',
  'M216 0V83',
  'M254 0 291 76 328 0',
  'M350 83 387 7 424 83M366 58H408',
  'M466 83V9L526 74V0',
  'M632 7H575V76H632M575 41H624',
];
const MARK = [
  'M705 42V5H725A10 10 0 0 1 725 27H705',
  'M768 42V5H788A10 10 0 0 1 788 26H768M784 26 799 42',
  'M852 5A16 16 0 0 0 852 37A16 16 0 0 0 852 5Z',
];

export function AppLogo({
  mainColor = colors.grey900,
  secondaryColor = colors.grey900,
  width = 131.4,
  height = 12,
}: AppLogoProps) {
  return (
    <Svg width={width} height={height} viewBox="0 0 909 83" role="img" aria-label="BrivanePro" fill="none">
      <G stroke={mainColor} strokeWidth={14}>
        {NAME.map((letter) => (
          <Path key={letter} d={letter} />
        ))}
      </G>
      <G stroke={secondaryColor} strokeWidth={9}>
        {MARK.map((letter) => (
          <Path key={letter} d={letter} />
        ))}
      </G>
    </Svg>
  );
}

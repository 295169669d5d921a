import { mdiCheck } from '@mdi/js';
import { StyleSheet, View } from 'react-native';
import { Glyph } from '../../components/Glyph';
import { Touchable } from '../../components/Touchable';
import { colors } from '../../components/theme';
import { useTranslate } from '../../i18n/translation';
import { Path, Svg } from '../../platform/drawing';
import { CARD_TEMPLATES } from './cardTemplates';

const WIDTH = 187;
const HEIGHT = 118;

/** Light on the colour of the card. */
const DRAWINGS = [
  // A ribbon with its bow
  'M120 0h14v118h-14zM0 52h187v14H0zM127 59c-9-22-40-30-42-14-1 13 24 17 42 14zm0 0c9-22 40-30 42-14 1 13-24 17-42 14z',
  // Waves
  'M0 84c31-22 62-22 93 0s62 22 94 0v34H0zM0 58c31-22 62-22 93 0s62 22 94 0v10c-32 22-63 22-94 0s-62-22-93 0z',
  // A flower
  'M140 59c-14-18-14-36 0-44 14 8 14 26 0 44zm0 0c-14 18-14 36 0 44 14-8 14-26 0-44zm0 0c-18-14-36-14-44 0 8 14 26 14 44 0zm0 0c18-14 36-14 44 0-8 14-26 14-44 0z',
  // Confetti
  'M24 22h10v10H24zM66 12l9 5-5 9-9-5zM112 30h12v6h-12zM158 16l8 8-8 8-8-8zM20 78l9 5-5 9-9-5zM60 62h6v12h-6zM98 84h10v10H98zM140 66l9 5-5 9-9-5zM170 90h6v12h-6zM44 100h12v6H44z',
] as const;

const CARDS = [
  [colors.green500, colors.green200],
  [colors.pink, colors.red200],
  [colors.turquoise700, colors.turquoise200],
  [colors.grey900, colors.yellow500],
] as const;

interface CardTemplateProps {
  template: string;
  isChosen: boolean;
  onPress: () => void;
}

/** A drawing for gift cards, under a veil with a check mark when it is offered. */
export function CardTemplate({ template, isChosen, onPress }: CardTemplateProps) {
  const translate = useTranslate();
  const place = CARD_TEMPLATES.indexOf(template);
  const [card, ink] = CARDS[Math.floor(place / DRAWINGS.length)] ?? CARDS[0];
  return (
    <Touchable
      role="checkbox"
      aria-checked={isChosen}
      aria-label={translate('proGiftVoucher/template/name', { number: place + 1 })}
      onPress={onPress}
      style={[styles.card, { backgroundColor: card }, isChosen && styles.chosen]}
    >
      <Svg width={WIDTH} height={HEIGHT} viewBox={`0 0 ${WIDTH} ${HEIGHT}`}>
        <Path d={DRAWINGS[place % DRAWINGS.length]} fill={ink} />
      </Svg>
      {isChosen && (
        <View style={styles.veil}>
          <Glyph path={mdiCheck} color={colors.white} size={44} />
        </View>
      )}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  card: { width: WIDTH, height: HEIGHT, borderRadius: 8, overflow: 'hidden' },
  chosen: { outlineWidth: 3, outlineStyle: 'solid', outlineColor: colors.green500, outlineOffset: 2 },
  veil: {
    position: 'absolute',
    top: 0,
    right: 0,
    bottom: 0,
    left: 0,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.overlay,
  },
});

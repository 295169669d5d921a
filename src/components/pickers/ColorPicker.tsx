import { useState } from 'react';
import { ScrollView, StyleSheet, View, type ViewStyle } from 'react-native';
import { useSelector } from 'react-redux';
import { currentBusinessHasSomeLegacyColor } from '../../core/business/selectors';
import { chunkBy } from '../../helpers/lists';
import { COLORS, COLORS_BY_NAME, colorIsLegacy, LEGACY_COLORS } from '../../helpers/palette';
import { pieColor } from '../../helpers/pieColor';
import { useTranslate } from '../../i18n/translation';
import { ButtonWithIcon } from '../buttons/ButtonWithIcon';
import { Link } from '../buttons/Link';
import { ColorSquare } from '../ColorSquare';
import { Icon } from '../Icon';
import { FIELD_HEIGHT } from '../inputs/fieldStyles';
import { Dropdown } from '../layers/Dropdown';
import type { DropdownContentProps } from '../layers/DropdownWrapper';
import { FloatingPanel } from '../layers/FloatingPanel';
import { useLook } from '../relooking';
import { OpenList } from '../selects/OpenList';
import { Touchable } from '../Touchable';
import { colors, globalStylesRelooked, UI } from '../theme';

interface ColorPickerProps {
  color?: string | null;
  setColor: (color: string) => void;
  /** The colours to offer in place of the application's own. */
  palette?: readonly string[];
  /** Colours in a row. */
  size?: number;
  /** Stands after the current colour, in place of a frame around it. */
  localizedLabel?: string;
  'aria-label'?: string;
}

const COLORS_IN_ROW = 8;
const SWATCH = 42;
const GAP = 10;
/** The height of the links to the new and the old colours, and what lies around all. */
const TABS = 59;
const FRAME = 4;

export function ColorPicker({ 'aria-label': ariaLabel, localizedLabel, ...props }: ColorPickerProps) {
  const frame = useLook<ViewStyle>(styles.oldField, styles.newField);
  const translate = useTranslate();
  const hasLegacyColors = useSelector(currentBusinessHasSomeLegacyColor);
  const { palette = COLORS, size = COLORS_IN_ROW } = props;
  const hasTabs = !props.palette && (hasLegacyColors || colorIsLegacy(props.color));
  const swatch = <ColorSquare color={props.color || COLORS_BY_NAME.noColor} />;
  const rows = Math.ceil(palette.length / size);
  return (
    <Dropdown
      component={Palette}
      props={{ ...props, hasTabs }}
      knownHeight={rows * (SWATCH + GAP) + GAP + FRAME + (hasTabs ? TABS : 0)}
      aria-label={ariaLabel ?? translate(localizedLabel ?? 'controls/color')}
      style={!localizedLabel && frame}
    >
      {localizedLabel ? (
        <ButtonWithIcon
          icon={swatch}
          localizedText={localizedLabel}
          isDisabled
          style={{ container: styles.labelled }}
        />
      ) : (
        swatch
      )}
    </Dropdown>
  );
}

type PaletteProps = ColorPickerProps & DropdownContentProps & { hasTabs: boolean };

function Palette({ palette, size = COLORS_IN_ROW, hasTabs, maxHeight, ...props }: PaletteProps) {
  const [isOldOpen, setIsOldOpen] = useState(colorIsLegacy(props.color));
  const offered = hasTabs && isOldOpen ? LEGACY_COLORS : (palette ?? COLORS);
  const columns = hasTabs ? (isOldOpen ? 5 : COLORS_IN_ROW) : size;
  return (
    <FloatingPanel maxHeight={maxHeight}>
      {hasTabs && (
        <View style={styles.tabs}>
          <Link text="admin/colorPicker/newColors" primary={!isOldOpen} onPress={() => setIsOldOpen(false)} />
          <Link text="admin/colorPicker/oldColors" primary={isOldOpen} onPress={() => setIsOldOpen(true)} />
        </View>
      )}
      <OpenList style={styles.list}>
        <ScrollView role="radiogroup" contentContainerStyle={styles.colors}>
          {chunkBy(offered, columns).map((row, index) => (
            <View key={row[0]} style={styles.row}>
              {row.map((color, column) => (
                <Swatch
                  key={color}
                  {...props}
                  color={color}
                  current={props.color}
                  place={index * columns + column + 1}
                />
              ))}
            </View>
          ))}
        </ScrollView>
      </OpenList>
    </FloatingPanel>
  );
}

interface SwatchProps extends Pick<PaletteProps, 'setColor' | 'dismiss'> {
  color: string;
  current?: string | null;
  /** Its number in the palette, by which a screen reader tells it from others. */
  place: number;
}

/** On a pale colour a white mark would not be seen. */
const markOn = (color: string): string => {
  const { r, g, b } = pieColor(color) ?? { r: 0, g: 0, b: 0 };
  return 0.3 * r + 0.6 * g + 0.1 * b > 200 ? colors.grey900 : colors.white;
};

function Swatch({ color, current, place, setColor, dismiss }: SwatchProps) {
  const translate = useTranslate();
  const isCurrent = color === current;
  return (
    <Touchable
      role="radio"
      aria-checked={isCurrent}
      aria-label={`${translate('controls/color')} ${place}`}
      isSmall
      onPress={() => {
        if (!isCurrent) setColor(color);
        dismiss();
      }}
      style={[styles.swatch, { backgroundColor: color }]}
    >
      {isCurrent && <Icon name="md-checkmark" size={20} color={markOn(color)} />}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  oldField: {
    padding: 12,
    alignSelf: 'flex-start',
    backgroundColor: colors.white,
    borderRadius: 6,
    borderWidth: UI.borderWidth,
    borderColor: 'rgb(240, 240, 240)',
  },
  newField: {
    ...globalStylesRelooked.input,
    width: FIELD_HEIGHT.newLook,
    height: FIELD_HEIGHT.newLook,
    alignItems: 'center',
    justifyContent: 'center',
  },
  labelled: { gap: 8 },
  tabs: { flexDirection: 'row' },
  list: { flexShrink: 1 },
  colors: { padding: GAP, gap: GAP, alignItems: 'center' },
  row: { flexDirection: 'row', gap: GAP },
  swatch: { width: SWATCH, height: SWATCH, borderRadius: 3, alignItems: 'center', justifyContent: 'center' },
});

import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { keyInRow, type TwoSteps, useConfirmation } from '../buttons/Confirmation';
import { LocalizedText } from '../LocalizedText';
import { Touchable } from '../Touchable';
import { colors } from '../theme/colors';

interface LinkFields {
  readonly text?: string;
  readonly testID?: string;
}

interface RowLink extends LinkFields {
  readonly onPress?: () => void;
  /** Asks for a second press; the link's own fields win over those of the two steps. */
  readonly confirm?: TwoSteps<LinkFields>;
}

interface LinksRowProps {
  links?: readonly RowLink[];
  discrete?: boolean;
  linksStyle?: StyleProp<ViewStyle>;
  wrapperStyle?: StyleProp<ViewStyle>;
  _style?: StyleProp<ViewStyle>;
}

export function LinksRow({ links, discrete, linksStyle, wrapperStyle, _style }: LinksRowProps) {
  if (!links?.length) return null;
  return (
    <View style={[styles.row, wrapperStyle, _style]}>
      {links.map((link, index) => (
        <RowLinkButton key={keyInRow(link, index)} link={link} discrete={discrete} style={linksStyle} />
      ))}
    </View>
  );
}

function RowLinkButton({ link, discrete, style }: { link: RowLink; discrete?: boolean; style?: StyleProp<ViewStyle> }) {
  const { confirm, onPress, ...fields } = link;
  const { mustConfirm, press } = useConfirmation(onPress);
  const { text, testID } = { ...(mustConfirm ? confirm?.confirmProps : confirm?.initialProps), ...fields };
  return (
    <Touchable
      testID={testID}
      onPress={confirm ? press : onPress}
      isSmall={discrete}
      style={[styles.link, discrete && styles.discrete, style]}
    >
      <LocalizedText path={text} style={styles.text} />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap' },
  link: { height: 51, paddingHorizontal: 20, justifyContent: 'center' },
  discrete: { height: 19 },
  text: { color: colors.grey900, textDecorationLine: 'underline' },
});

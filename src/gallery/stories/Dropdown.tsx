import { StyleSheet, View } from 'react-native';
import { innerOutline } from '../../components/inputs/fieldStyles';
import { Dropdown } from '../../components/layers/Dropdown';
import type { DropdownContentProps } from '../../components/layers/DropdownWrapper';
import { FloatingPanel } from '../../components/layers/FloatingPanel';
import { Text } from '../../components/Text';
import { Touchable } from '../../components/Touchable';
import { colors } from '../../components/theme';
import type { StoryGroup } from '../story';

const CHOICES = ['Coupe femme', 'Coupe homme', 'Couleur et mèches', 'Brushing'];

const Choices = ({ dismiss, maxHeight, onSelect }: DropdownContentProps & { onSelect(name: string): void }) => (
  <FloatingPanel maxHeight={maxHeight} style={styles.panel}>
    {CHOICES.map((name) => (
      <Touchable
        key={name}
        role="option"
        style={[styles.choice, innerOutline]}
        onPress={() => {
          onSelect(name);
          dismiss();
        }}
      >
        <Text>{name}</Text>
      </Touchable>
    ))}
  </FloatingPanel>
);

export default {
  title: 'Dropdown',
  stories: [
    {
      name: 'Default',
      render: ({ knobs, action }) => {
        const props = { onSelect: action('onSelect') };
        const common = { component: Choices, props, disabled: knobs.boolean('disabled', false), knownHeight: 180 };
        return (
          <View style={styles.corners}>
            {['Haut, gauche', 'Haut, droite', 'Bas, gauche', 'Bas, droite'].map((name) => (
              <Dropdown key={name} {...common} style={styles.anchor}>
                <Text>{name}</Text>
              </Dropdown>
            ))}
          </View>
        );
      },
    },
  ],
} satisfies StoryGroup;

const styles = StyleSheet.create({
  corners: {
    flex: 1,
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'space-between',
    alignContent: 'space-between',
  },
  anchor: {
    width: '40%',
    height: 56,
    padding: 16,
    borderWidth: 1,
    borderColor: colors.grey300,
    backgroundColor: colors.white,
  },
  panel: { width: 260 },
  choice: { height: 44, paddingHorizontal: 16, justifyContent: 'center' },
});

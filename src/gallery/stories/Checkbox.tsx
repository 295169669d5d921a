/*
 * Shows single checkboxes in both looks, and a tree of checkboxes that responds to presses. The
 * tree story keeps only a list of checked keys; on each render it is combined with the fixed team
 * to give each node its state, and a press replaces that list, which draws the tree again.
 */
import { OrderedMap } from 'immutable';
import { useState } from 'react';
import { View } from 'react-native';
import { Checkbox } from '../../components/Checkbox';
import { CheckboxRelooked } from '../../components/CheckboxRelooked';
import { type CheckboxNode, type CheckboxNodes, CheckboxTree } from '../../components/CheckboxTree';
import { ColorSquare } from '../../components/ColorSquare';
import { WithRelooking } from '../../components/relooking';
import { stateOfNode, toggled } from '../../helpers/checkState';
import { PaddedScrollFrame } from '../frames';
import type { StoryGroup, StoryTools } from '../story';

/**
 * Called as a plain function by both looks, so they show the same boxes. The last one is the
 * relooked component used directly, whichever look surrounds it.
 */
const boxes = ({ knobs, action }: StoryTools) => {
  const label = knobs.text('label', 'Coupe et brushing');
  const onPress = action('onPress');
  return (
    <View style={{ alignSelf: 'center' }}>
      <Checkbox label={label} onPress={onPress} />
      <Checkbox label={label} checked onPress={onPress} />
      <Checkbox label={label} checked="partial" onPress={onPress} />
      <Checkbox label={label} radio onPress={onPress} />
      <Checkbox label={label} radio checked onPress={onPress} />
      <Checkbox label={label} checked onPress={onPress} additionnalContent={<ColorSquare color="#4299E1" small />} />
      <CheckboxRelooked label={label} checked onPress={onPress} />
    </View>
  );
};

/**
 * The name is both key and label, so names must be unique: a repeated one would replace the
 * earlier entry. This is also why the checked list can hold names.
 */
const leaves = (names: readonly string[]): CheckboxNodes =>
  OrderedMap(names.map((name): [string, CheckboxNode] => [name, { name }]));

const TEAM: CheckboxNodes = OrderedMap<string, CheckboxNode>([
  ['hair', { name: 'Coiffure', children: leaves(['Marie', 'Karim', 'Jeanne']) }],
  ['nails', { name: 'Onglerie', children: leaves(['Sofia', 'Lena']) }],
  ['absences', { name: 'Absences', system: true }],
]);

/**
 * Returns a new tree and leaves the original untouched. It goes down through the children with the
 * same checked set; a node without children keeps children undefined, which ends the recursion.
 */
const withStates = (tree: CheckboxNodes, checked: ReadonlySet<string>): CheckboxNodes =>
  tree.map((node, key) => ({
    ...node,
    selected: stateOfNode(node, key, checked),
    children: node.children && withStates(node.children, checked),
  }));

interface TeamProps {
  radio: boolean;
  multiple: boolean;
  log: (keys: string[]) => void;
}

/**
 * Checked keys are the single source of truth, so parent states are derived and never stored.
 */
function Team({ radio, multiple, log }: TeamProps) {
  const [checked, setChecked] = useState<readonly string[]>(['Marie']);
  return (
    <View style={{ width: 251 }}>
      <CheckboxTree
        tree={withStates(TEAM, new Set(checked))}
        radio={radio}
        multiple={multiple}
        onPress={(keys) => {
          log(keys);
          // In radio mode the pressed keys replace the list; otherwise toggled works out the next
          // list from the present one and those keys.
          setChecked(radio ? keys : toggled(checked, keys));
        }}
      />
    </View>
  );
}

export default {
  title: 'Checkbox',
  frames: [PaddedScrollFrame],
  stories: [
    { name: 'Former look', render: boxes },
    { name: 'New look', render: (tools) => <WithRelooking>{boxes(tools)}</WithRelooking> },
    {
      name: 'Tree',
      render: ({ knobs, action }) => (
        <Team
          radio={knobs.boolean('radio', false)}
          multiple={knobs.boolean('multiple', false)}
          log={action('onPress')}
        />
      ),
    },
  ],
} satisfies StoryGroup;

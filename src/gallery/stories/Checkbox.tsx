import { View } from 'react-native';
import { Checkbox } from '../../components/Checkbox';
import { ColorSquare } from '../../components/ColorSquare';
import { WithRelooking } from '../../components/relooking';
import { CenteredFrame } from '../frames';
import type { StoryGroup, StoryTools } from '../story';

const boxes = ({ knobs, action }: StoryTools) => {
  const label = knobs.text('label', 'Coupe et brushing');
  const onPress = action('onPress');
  return (
    <View>
      <Checkbox label={label} onPress={onPress} />
      <Checkbox label={label} checked onPress={onPress} />
      <Checkbox label={label} checked="partial" onPress={onPress} />
      <Checkbox label={label} radio onPress={onPress} />
      <Checkbox label={label} radio checked onPress={onPress} />
      <Checkbox label={label} checked onPress={onPress} additionnalContent={<ColorSquare color="#4299E1" small />} />
    </View>
  );
};

export default {
  title: 'Checkbox',
  frames: [CenteredFrame],
  stories: [
    { name: 'Former look', render: boxes },
    { name: 'New look', render: (tools) => <WithRelooking>{boxes(tools)}</WithRelooking> },
  ],
} satisfies StoryGroup;

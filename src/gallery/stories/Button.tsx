/*
 * Draws the button in its various forms, stacked in one column, once in the former look and once
 * in the new one. Both stories call the same function, so a form added there appears in both.
 */
import { View } from 'react-native';
import { Button } from '../../components/buttons/Button';
import { WithRelooking } from '../../components/relooking';
import { PaddedScrollFrame } from '../frames';
import type { Story, StoryGroup, StoryTools } from '../story';

/**
 * The text and the handler are read once and shared, so changing the text knob changes all the
 * buttons together.
 */
const forms = ({ knobs, action }: StoryTools) => {
  const text = knobs.text('text', 'actions/validate');
  const onPress = action('onPress');
  return (
    <View style={{ alignSelf: 'center', gap: 16 }}>
      <Button text={text} onPress={onPress} />
      <Button text={text} arg="45,00 €" onPress={onPress} />
      <Button text={text} secondary onPress={onPress} />
      <Button text={text} secondary selected onPress={onPress} />
      <Button text={text} large onPress={onPress} />
      <Button text={text} pendingText="actions/saving" pending onPress={onPress} />
      <Button text={text} disabled onPress={onPress} />
      <Button text={text} secondary disabled onPress={onPress} />
      <Button text={text} isCurrentSale onPress={onPress} />
      <Button text={text} isSmall style={{ alignSelf: 'center' }} onPress={onPress} />
    </View>
  );
};

/**
 * The second story differs only by its WithRelooking wrapper; the buttons receive the same props
 * in both.
 */
const stories: Story[] = [
  { name: 'Former look', render: forms },
  { name: 'New look', render: (tools) => <WithRelooking>{forms(tools)}</WithRelooking> },
];

export default { title: 'Button', frames: [PaddedScrollFrame], stories } satisfies StoryGroup;

import { View } from 'react-native';
import { Confirmation } from '../../components/buttons/Confirmation';
import { DeleteButton } from '../../components/buttons/DeleteButton';
import { Link } from '../../components/buttons/Link';
import { WithRelooking } from '../../components/relooking';
import { CenteredFrame } from '../frames';
import type { StoryGroup, StoryTools } from '../story';

const links = ({ knobs, action }: StoryTools) => {
  const text = knobs.text('text', 'actions/edit');
  return (
    <View style={{ alignItems: 'center', gap: 8 }}>
      <Link text={text} onPress={action('onPress')} />
      <Link text={text} primary onPress={action('onPress')} />
      <Confirmation
        initialProps={{ text: 'actions/delete' }}
        confirmProps={{ text: 'actions/confirmDelete', primary: true }}
        onPress={action('onConfirm')}
      >
        {(props) => <Link {...props} />}
      </Confirmation>
      <DeleteButton onPress={action('onDelete')} />
    </View>
  );
};

export default {
  title: 'Link',
  frames: [CenteredFrame],
  stories: [
    { name: 'Former look', render: links },
    { name: 'New look', render: (tools) => <WithRelooking>{links(tools)}</WithRelooking> },
  ],
} satisfies StoryGroup;

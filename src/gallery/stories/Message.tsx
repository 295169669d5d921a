import { View } from 'react-native';
import { ErrorMessage } from '../../components/messages/ErrorMessage';
import { Instruction } from '../../components/messages/Instruction';
import { LinksRow } from '../../components/messages/LinksRow';
import { Message } from '../../components/messages/Message';
import { WithRelooking } from '../../components/relooking';
import { PaddedScrollFrame } from '../frames';
import type { StoryGroup, StoryTools } from '../story';

const messages = ({ knobs, action }: StoryTools) => {
  const localizedText = knobs.text('localizedText', 'ui/offlineErrorSubtitle');
  return (
    <View style={{ gap: 16 }}>
      <Message localizedText={localizedText} localizedTitle="common/warning" />
      <Message type="success" localizedText={localizedText} />
      <Message type="error" localizedText={localizedText} />
      <ErrorMessage error text="ui/offlineError" />
      <Instruction path={['ui/']} instruction={['offlineError', 'offlineErrorSubtitle']} />
      <LinksRow
        links={[
          { text: 'actions/duplicate', onPress: action('duplicate') },
          {
            onPress: action('delete'),
            confirm: { initialProps: { text: 'actions/delete' }, confirmProps: { text: 'actions/confirmDelete' } },
          },
        ]}
      />
    </View>
  );
};

export default {
  title: 'Message',
  frames: [PaddedScrollFrame],
  stories: [
    { name: 'Former look', render: messages },
    { name: 'New look', render: (tools) => <WithRelooking>{messages(tools)}</WithRelooking> },
  ],
} satisfies StoryGroup;

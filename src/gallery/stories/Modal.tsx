import { View } from 'react-native';
import { LocalizedText } from '../../components/LocalizedText';
import { Modal } from '../../components/layers/Modal';
import { OwnStore } from '../OwnStore';
import type { StoryGroup } from '../story';

export default {
  title: 'Modal',
  stories: [
    {
      name: 'Default',
      render: ({ knobs, action }) => (
        <OwnStore>
          <Modal
            titlePath={knobs.text('titlePath', 'ui/offlineError')}
            dismiss={action('dismiss')}
            submit={action('submit')}
            submitButtonText="actions/save"
            cancel={knobs.boolean('cancel', true)}
            cancelButtonText="actions/cancel"
            isFullWidth={knobs.boolean('isFullWidth', false)}
            error={knobs.boolean('error', false)}
          >
            <View style={{ width: 480, padding: 24 }}>
              <LocalizedText path="ui/offlineErrorSubtitle" />
            </View>
          </Modal>
        </OwnStore>
      ),
    },
  ],
} satisfies StoryGroup;

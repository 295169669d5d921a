/*
 * Shows the global prompt in several forms, and the toasts. Neither component takes props here:
 * each reads its content from an OwnStore prepared with starting actions. Knob values therefore
 * reach the screen through those actions, and a changed key on the store makes it start over with
 * them.
 */
import { WarningIcon } from '../../components/indicators/WarningIcon';
import { Prompt } from '../../components/layers/Prompt';
import { Toasts } from '../../components/layers/Toasts';
import { WarningModal } from '../../components/layers/WarningModal';
import type { PromptRecord } from '../../core/globalUI/records';
import { currentPromptHasChanged } from '../../core/globalUI/state';
import { PushToastAction, ToastsTypes } from '../../core/toasts/state';
import { OwnStore } from '../OwnStore';
import type { Story, StoryGroup, StoryTools } from '../story';

/**
 * Takes a function rather than a finished record, because the knobs and actions are available only
 * once the story renders.
 */
const story = (name: string, record: (tools: StoryTools) => PromptRecord): Story => ({
  name,
  render: (tools) => {
    const prompt = record(tools);
    // A changed knob alters the string, so React mounts a new OwnStore with the new prompt.
    // JSON.stringify leaves out functions such as onPress, so fresh handlers on a render do not
    // change the key. The record must stay free of cycles, which would make the call throw.
    return (
      <OwnStore key={JSON.stringify(prompt)} actions={[currentPromptHasChanged(prompt)]}>
        <Prompt />
      </OwnStore>
    );
  },
});

export default {
  title: 'Prompt',
  stories: [
    story('Question', ({ knobs, action }) => ({
      localizedText: knobs.text('localizedText', 'ui/unsavedChanges/prompt'),
      details: knobs.object('details', [{ text: 'Marie Dupont' }, { text: 'Coupe et brushing, 45,00 €' }]),
      actions: [
        { localizedText: 'ui/unsavedChanges/discard', onPress: action('discard') },
        { localizedText: 'ui/unsavedChanges/save', dismissAsync: true, onPress: action('save') },
      ],
    })),
    story('Text', ({ knobs }) => ({ localizedText: knobs.text('localizedText', 'ui/autoTimeErrorSubtitle') })),
    story('Spinner', () => ({ globalSpinner: true })),
    story('Warning', ({ knobs, action }) => ({
      component: WarningModal,
      componentProps: {
        icon: WarningIcon,
        localizedTitle: knobs.text('localizedTitle', 'ui/unsavedChanges/prompt'),
        bodyText: knobs.text('bodyText', 'ui/offlineErrorSubtitle'),
        submitButtonText: 'actions/save',
        cancelButtonText: 'actions/cancel',
        displayDismissBtn: knobs.boolean('displayDismissBtn', true),
        onSubmit: action('onSubmit'),
      },
    })),
    {
      name: 'Toasts',
      // Pushes one toast for each value of ToastsTypes, so a type added there appears here too.
      render: ({ knobs }) => {
        // The title is also the key below, so editing it remounts the store and pushes the toasts
        // again with the new text. The body and duration are fixed and need no place in the key.
        const title = knobs.text('title', 'businessDescription/success/toast/title');
        return (
          <OwnStore
            key={title}
            actions={Object.values(ToastsTypes).map((type) =>
              PushToastAction({
                type,
                title,
                body: 'businessDescription/success/toast/text',
                duration: 30_000,
              }),
            )}
          >
            <Toasts />
          </OwnStore>
        );
      },
    },
  ],
} satisfies StoryGroup;

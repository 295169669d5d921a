/*
 * Shows a text input empty, labelled, over several lines and for passwords. WithValue holds the
 * typed value, starting from the "value" knob, and hands it down with a setter, so the inputs stay
 * controlled and each change can be logged.
 */
import { PasswordInput } from '../../components/inputs/PasswordInput';
import { TextInput, type TextInputProps } from '../../components/inputs/TextInput';
import { PaddedScrollFrame } from '../frames';
import type { Story, StoryGroup } from '../story';
import { WithValue } from '../WithValue';

const story = (name: string, initial: string, props: TextInputProps): Story => ({
  name,
  // The story's props are spread first, so the value, the handlers and the "disabled" knob win
  // over anything of the same name in them.
  render: ({ knobs, action }) => (
    <WithValue initial={knobs.text('value', initial)} log={action('onChangeText')}>
      {(value, setValue) => (
        <TextInput
          {...props}
          value={value}
          onChangeText={setValue}
          disabled={knobs.boolean('disabled', false)}
          onFocus={action('onFocus')}
          onBlur={action('onBlur')}
        />
      )}
    </WithValue>
  ),
});

export default {
  title: 'TextInput',
  frames: [PaddedScrollFrame],
  stories: [
    story('Default', 'Camille Laurent', { 'aria-label': 'Nom' }),
    story('Placeholder', '', { localizedPlaceholder: 'customer/placeholder/name' }),
    story('Label', 'Camille Laurent', { localizedLabel: 'customer/placeholder/name', width: 320 }),
    story('Lines', 'Préfère le matin.\nAllergique aux amandes.', { multiline: true, numberOfLines: 3, width: 320 }),
    {
      name: 'Password',
      // Renders by itself because it needs another component than the helper above; it has no
      // "disabled" knob.
      render: ({ knobs, action }) => (
        <WithValue initial={knobs.text('value', 'secret')} log={action('onChangeText')}>
          {(value, setValue) => (
            <PasswordInput aria-label="Mot de passe" value={value} onChangeText={setValue} width={320} />
          )}
        </WithValue>
      ),
    },
  ],
} satisfies StoryGroup;

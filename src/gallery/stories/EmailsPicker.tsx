import { type EmailEntry, EmailsPicker } from '../../components/pickers/EmailsPicker';
import { PaddedScrollFrame } from '../frames';
import type { StoryGroup } from '../story';
import { WithValue } from '../WithValue';

const emails = [
  { email: 'salon@example.com', selected: true, undeletable: true },
  { email: 'comptable@example.com', selected: false },
];

export default {
  title: 'EmailsPicker',
  frames: [PaddedScrollFrame],
  stories: [
    {
      name: 'Default',
      render: ({ knobs, action }) => (
        <WithValue<readonly EmailEntry[]> initial={knobs.object('emails', emails)} log={action('setEmails')}>
          {(entries, setEntries) => <EmailsPicker emails={entries} setEmails={setEntries} />}
        </WithValue>
      ),
    },
  ],
} satisfies StoryGroup;

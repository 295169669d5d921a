import { DateTime } from 'luxon';
import { LocalizedMoment } from '../../components/LocalizedMoment';
import { LocalizedText } from '../../components/LocalizedText';
import { CenteredFrame } from '../frames';
import type { StoryGroup } from '../story';

const moment = DateTime.fromISO('2026-03-01T09:05');

export default {
  title: 'Text',
  frames: [CenteredFrame],
  stories: [
    {
      name: 'LocalizedText',
      render: ({ knobs }) => (
        <LocalizedText path={knobs.text('path', 'price/label/inStock')} args={knobs.object('args', { number: 5 })} />
      ),
    },
    { name: 'LocalizedMoment', render: () => <LocalizedMoment moment={moment} format="llll" /> },
  ],
} satisfies StoryGroup;

/*
 * Shows a text looked up by path and a moment in one fixed format, both fed by knobs. The moment
 * is typed as ISO text and parsed at each render, so half-typed text reaches the component as an
 * invalid DateTime.
 */
import { DateTime } from 'luxon';
import { LocalizedMoment } from '../../components/LocalizedMoment';
import { LocalizedText } from '../../components/LocalizedText';
import { CenteredFrame } from '../frames';
import type { StoryGroup } from '../story';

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
    {
      name: 'LocalizedMoment',
      render: ({ knobs }) => (
        <LocalizedMoment moment={DateTime.fromISO(knobs.text('moment', '2026-03-01T09:05'))} format="llll" />
      ),
    },
  ],
} satisfies StoryGroup;

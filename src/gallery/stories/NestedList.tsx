/*
 * Shows the nested list over a small salon catalogue, with the selection kept by WithValue and
 * each change passed to the setSelected action. Both stories render the same component, and the
 * second differs by handing in two label texts.
 */
import { NestedList } from '../../components/lists/NestedList';
import { PaddedScrollFrame } from '../frames';
import type { StoryGroup, StoryTools } from '../story';
import { WithValue } from '../WithValue';

/**
 * Coiffure holds its items directly while Soins has one more level, so the list gets both depths.
 * 'Masque' has no isFirstLabel at all, unlike 'color', where it is false.
 */
const catalogue = {
  Coiffure: [
    { id: 'cut', name: 'Coupe femme', isFirstLabel: true, giftVoucher: true },
    { id: 'color', name: 'Couleur et mèches', isFirstLabel: false },
  ],
  Soins: {
    Visage: [
      { id: 'facial', name: 'Soin éclat', isFirstLabel: true, giftVoucher: true },
      { id: 'mask', name: 'Masque' },
    ],
    Corps: [{ id: 'massage', name: 'Massage aux pierres chaudes', isFirstLabel: true }],
  },
};

/**
 * The selection is a flat array of ids, whatever their depth: 'cut' sits under Coiffure and
 * 'facial' under Soins, Visage. The labels are spread as separate props, so without them the empty
 * object adds none.
 */
function Chosen({ knobs, action, labels }: StoryTools & { labels?: Record<string, string> }) {
  return (
    <WithValue initial={knobs.object('selected', ['cut', 'facial'])} log={action('setSelected')}>
      {(selected, setSelected) => (
        <NestedList
          data={catalogue}
          idKey="id"
          displayKey="name"
          selected={selected}
          setSelected={setSelected}
          {...knobs.object('labels', labels ?? {})}
        />
      )}
    </WithValue>
  );
}

export default {
  title: 'NestedList',
  frames: [PaddedScrollFrame],
  stories: [
    { name: 'Default', render: (tools) => <Chosen {...tools} /> },
    {
      name: 'With a label',
      render: (tools) => <Chosen {...tools} labels={{ firstLabelTrue: 'En ligne', firstLabelFalse: 'Hors ligne' }} />,
    },
  ],
} satisfies StoryGroup;

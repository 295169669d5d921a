/*
 * Shows the select in its two looks, with single and multiple choice, through one set of stories
 * built for either component. Single keeps its choice in React state, while Multiple leaves that
 * to useChosen. Two further stories, in the first look alone, cover a very long list and the
 * service picker.
 */
import { OrderedMap } from 'immutable';
import { useState } from 'react';
import type { SelectItem } from '../../components/selects/items';
import { Select } from '../../components/selects/Select';
import { SelectRelooking } from '../../components/selects/SelectRelooking';
import { ServiceSelectCard } from '../../components/selects/ServiceSelectCard';
import type { SelectProps } from '../../components/selects/selectProps';
import { PaddedScrollFrame } from '../frames';
import type { Story, StoryGroup, StoryTools } from '../story';
import { useChosen } from '../useChosen';
import { services } from './sampleServices';

/**
 * The last entry has no color, so the items come both with and without one.
 */
const colours = OrderedMap<string, SelectItem>([
  ['green', { name: 'Vert', color: '#48BB78' }],
  ['blue', { name: 'Bleu', color: '#4299E1' }],
  ['none', { name: 'Sans couleur' }],
]);

/**
 * Keys count from 0 and names from 1, so the story that starts on key '1200' has 'Produit 1201'
 * chosen.
 */
const manyItems = OrderedMap(
  Array.from({ length: 2000 }, (_, index) => [`${index}`, { name: `Produit ${index + 1}` }]),
);

interface Look {
  /** The select of one look or the other. */
  look: typeof Select | typeof SelectRelooking;
}

/**
 * The look is renamed to Field because JSX reads a lowercase tag as a built-in element. Extra
 * props are spread first, so the settings after them win: a caller cannot turn on multi or replace
 * onSelect.
 */
function Single({
  tools,
  look: Field,
  initial,
  ...props
}: Look & Partial<SelectProps> & { tools: StoryTools; initial?: string }) {
  // The initial id is read on the first render; without one the state is undefined and nothing is
  // chosen.
  const [selectedItem, setSelectedItem] = useState(initial);
  const log = tools.action('onSelect');
  return (
    <Field
      {...props}
      multi={false}
      selectedItems={undefined}
      selectedItem={selectedItem}
      onSelect={(id) => {
        log(id);
        setSelectedItem(id);
      }}
      onRemove={undefined}
      localizedPlaceholder="actions/choose"
      open={tools.knobs.boolean('open', false)}
      disabled={tools.knobs.boolean('disabled', false)}
      hasError={tools.knobs.boolean('hasError', false)}
    />
  );
}

/**
 * Starts with two chosen ids, 'cut' and 'massage', which must exist among the sample services for
 * both to be shown.
 */
function Multiple({ tools, look: Field, withCheckboxes }: Look & { tools: StoryTools; withCheckboxes: boolean }) {
  const { selectedItems, onSelect, onRemove } = useChosen(tools, ['cut', 'massage']);
  return (
    <Field
      multi
      items={services}
      selectedItems={selectedItems}
      withCheckboxes={withCheckboxes}
      displaySelectedAsSentence={tools.knobs.boolean('displaySelectedAsSentence', false)}
      onSelect={onSelect}
      onRemove={onRemove}
      localizedPlaceholder="actions/choose"
    />
  );
}

/**
 * These props pass through Single to the select unchanged, and replace its dropdown with the
 * service card.
 */
const picker = { dropdown: ServiceSelectCard, skipPositionning: true, flexWidth: true, withButton: true };

/**
 * The suffix keeps the names distinct, since both looks end up in one group: 'Chips' and 'Chips,
 * new look'.
 */
const storiesOf = (look: Look['look'], suffix: string): Story[] => [
  { name: `Default${suffix}`, render: (tools) => <Single {...{ tools, look }} items={colours} /> },
  { name: `Sets${suffix}`, render: (tools) => <Single {...{ tools, look }} items={services} initial="massage" /> },
  { name: `Chips${suffix}`, render: (tools) => <Multiple {...{ tools, look }} withCheckboxes={false} /> },
  { name: `Checkboxes${suffix}`, render: (tools) => <Multiple {...{ tools, look }} withCheckboxes /> },
];

export default {
  title: 'Select',
  frames: [PaddedScrollFrame],
  stories: [
    ...storiesOf(Select, ''),
    {
      name: 'Two thousand items',
      render: (tools) => <Single tools={tools} look={Select} items={manyItems} initial="1200" />,
    },
    {
      name: 'Service picker',
      render: (tools) => <Single tools={tools} look={Select} items={services} initial="massage" {...picker} />,
    },
    ...storiesOf(SelectRelooking, ', new look'),
  ],
} satisfies StoryGroup;

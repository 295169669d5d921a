import { OrderedMap } from 'immutable';
import { useState } from 'react';
import type { SelectItem } from '../../components/selects/items';
import { Select } from '../../components/selects/Select';
import type { StoryGroup, StoryTools } from '../story';

const services = OrderedMap<string, SelectItem>([
  [
    'hair',
    {
      name: 'Coiffure',
      color: '#4299E1',
      children: OrderedMap<string, SelectItem>([
        ['cut', { name: 'Coupe femme', color: '#4299E1' }],
        ['color', { name: 'Couleur et mèches', color: '#2B6CB0' }],
        ['blowDry', { name: 'Brushing' }],
      ]),
    },
  ],
  [
    'care',
    {
      name: 'Soins du visage et du corps',
      color: '#ED64A6',
      children: OrderedMap<string, SelectItem>([
        ['massage', { name: 'Massage', color: '#ED64A6' }],
        ['facial', { name: 'Soin du visage', color: '#B83280' }],
      ]),
    },
  ],
]);

const colours = OrderedMap<string, SelectItem>([
  ['green', { name: 'Vert', color: '#48BB78' }],
  ['blue', { name: 'Bleu', color: '#4299E1' }],
  ['none', { name: 'Sans couleur' }],
]);

const MANY = OrderedMap(Array.from({ length: 2000 }, (_, index) => [`${index}`, { name: `Produit ${index + 1}` }]));

function Single({ tools, items, initial }: { tools: StoryTools; items: typeof services; initial?: string }) {
  const [selectedItem, setSelectedItem] = useState(initial);
  const log = tools.action('onSelect');
  const { knobs } = tools;
  return (
    <Select
      items={items}
      selectedItem={selectedItem}
      onSelect={(id) => {
        log(id);
        setSelectedItem(id);
      }}
      localizedPlaceholder="actions/choose"
      disabled={knobs.boolean('disabled', false)}
      hasError={knobs.boolean('hasError', false)}
    />
  );
}

function Multiple({ tools, withCheckboxes }: { tools: StoryTools; withCheckboxes: boolean }) {
  const [selectedItems, setSelectedItems] = useState<readonly string[]>(['cut', 'massage']);
  const logs = { select: tools.action('onSelect'), remove: tools.action('onRemove') };
  return (
    <Select
      multi
      items={services}
      selectedItems={selectedItems}
      withCheckboxes={withCheckboxes}
      displaySelectedAsSentence={tools.knobs.boolean('displaySelectedAsSentence', false)}
      onSelect={(ids) => {
        logs.select(ids);
        setSelectedItems([...new Set([...selectedItems, ...[ids].flat()])]);
      }}
      onRemove={(ids) => {
        logs.remove(ids);
        setSelectedItems(selectedItems.filter((id) => ![ids].flat().includes(id)));
      }}
      localizedPlaceholder="actions/choose"
    />
  );
}

export default {
  title: 'Select',
  stories: [
    { name: 'Default', render: (tools) => <Single tools={tools} items={colours} /> },
    { name: 'Sets', render: (tools) => <Single tools={tools} items={services} initial="massage" /> },
    { name: 'Chips', render: (tools) => <Multiple tools={tools} withCheckboxes={false} /> },
    { name: 'Checkboxes', render: (tools) => <Multiple tools={tools} withCheckboxes /> },
    { name: 'Two thousand items', render: (tools) => <Single tools={tools} items={MANY} initial="1200" /> },
  ],
} satisfies StoryGroup;

import { type ComponentType, useState } from 'react';
import { AddServiceButton } from '../../components/selects/AddServiceButton';
import { InlineMultiRelooked } from '../../components/selects/InlineMultiRelooked';
import { InlineMultiSelect } from '../../components/selects/InlineMultiSelect';
import { MultiSelect } from '../../components/selects/MultiSelect';
import { MultiSelectStates, SingleMultiSelect } from '../../components/selects/SingleMultiSelect';
import type { TreeSelectProps } from '../../components/selects/TreeColumns';
import { PaddedScrollFrame } from '../frames';
import type { StoryGroup, StoryTools } from '../story';
import { services } from './sampleServices';

function Tree({ tools, look: Columns }: { tools: StoryTools; look: ComponentType<TreeSelectProps> }) {
  const [value, setValue] = useState(['cut']);
  const log = tools.action('setValue');
  return (
    <Columns
      tree={services}
      value={value}
      setValue={(ids) => {
        log(ids);
        setValue(ids);
      }}
    />
  );
}

const RelookedWithButton = (props: TreeSelectProps) => <InlineMultiRelooked {...props} withButton={AddServiceButton} />;

function InPlace({ action }: StoryTools) {
  const [selectedItems, setSelectedItems] = useState<readonly string[]>(['cut', 'color', 'massage', 'facial']);
  const logs = { select: action('onSelect'), remove: action('onRemove'), clear: action('clear') };
  return (
    <InlineMultiSelect
      items={services}
      selectedItems={selectedItems}
      localizeAllSelectedWith="actions"
      allSelectedLabel="selectAll"
      onSelect={(ids) => {
        logs.select(ids);
        setSelectedItems([...new Set([...selectedItems, ...[ids].flat()])]);
      }}
      onRemove={(ids) => {
        logs.remove(ids);
        setSelectedItems(selectedItems.filter((id) => ![ids].flat().includes(id)));
      }}
      clear={() => {
        logs.clear();
        setSelectedItems([]);
      }}
    />
  );
}

export default {
  title: 'MultiSelect',
  frames: [PaddedScrollFrame],
  stories: [
    { name: 'Default', render: (tools) => <Tree tools={tools} look={MultiSelect} /> },
    { name: 'New look', render: (tools) => <Tree tools={tools} look={RelookedWithButton} /> },
    { name: 'In place', render: (tools) => <InPlace {...tools} /> },
    {
      name: 'One category',
      render: ({ action }) => (
        <SingleMultiSelect
          categoryName="Coiffure"
          items={services}
          categoryCheckState={() => MultiSelectStates.PARTIAL}
          isItemChecked={(id) => (id === 'hair' ? MultiSelectStates.FULL : MultiSelectStates.NONE)}
          onFilterChanged={action('onFilterChanged')}
          onFilterCleared={action('onFilterCleared')}
        />
      ),
    },
  ],
} satisfies StoryGroup;

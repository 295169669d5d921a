import type { ComponentType } from 'react';
import { AddServiceButton } from '../../components/selects/AddServiceButton';
import { InlineMultiRelooked } from '../../components/selects/InlineMultiRelooked';
import { InlineMultiSelect } from '../../components/selects/InlineMultiSelect';
import { MultiSelect } from '../../components/selects/MultiSelect';
import { MultiSelectStates, SingleMultiSelect } from '../../components/selects/SingleMultiSelect';
import type { TreeSelectProps } from '../../components/selects/TreeColumns';
import { PaddedScrollFrame } from '../frames';
import type { StoryGroup, StoryTools } from '../story';
import { useChosen } from '../useChosen';
import { WithValue } from '../WithValue';
import { services } from './sampleServices';

function Tree({ tools, look: Columns }: { tools: StoryTools; look: ComponentType<TreeSelectProps> }) {
  return (
    <WithValue initial={tools.knobs.object('value', ['cut'])} log={tools.action('setValue')}>
      {(value, setValue) => (
        <Columns tree={services} value={value} setValue={setValue} maxWidth={tools.knobs.number('maxWidth', 584)} />
      )}
    </WithValue>
  );
}

const RelookedWithButton = (props: TreeSelectProps) => <InlineMultiRelooked {...props} withButton={AddServiceButton} />;

function InPlace(tools: StoryTools) {
  return (
    <InlineMultiSelect
      {...useChosen(tools, ['cut', 'color', 'massage', 'facial'])}
      items={services}
      localizeAllSelectedWith="actions"
      allSelectedLabel="selectAll"
      strongStyle={tools.knobs.boolean('strongStyle', false)}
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
      render: ({ knobs, action }) => (
        <SingleMultiSelect
          categoryName={knobs.text('categoryName', 'Coiffure')}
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

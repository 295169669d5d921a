import { LocalizedText } from '../../components/LocalizedText';
import { PeriodManager, usePeriodManager } from '../../components/pickers/PeriodManager';
import type { StoryGroup } from '../story';

function Default() {
  return (
    <PeriodManager {...usePeriodManager()}>
      <LocalizedText path="customers/menu/title" style={{ marginLeft: 18 }} />
    </PeriodManager>
  );
}

export default {
  title: 'PeriodManager',
  stories: [{ name: 'Default', render: () => <Default /> }],
} satisfies StoryGroup;

/*
 * Shows the period manager driven by its real hook, so navigation moves the date while each call
 * is also logged.
 */
import { LocalizedText } from '../../components/LocalizedText';
import { PeriodManager, usePeriodManager } from '../../components/pickers/PeriodManager';
import type { StoryGroup, StoryTools } from '../story';

function Default({ knobs, action }: StoryTools) {
  const period = usePeriodManager();
  // Called during render with a method name, it returns the press handler: logged('navToPast')
  // first logs navToPast without arguments, then calls period.navToPast().
  const logged = (name: 'navToPast' | 'navToFuture' | 'navToToday') => () => {
    action(name)();
    period[name]();
  };
  return (
    <PeriodManager
      date={period.date}
      navToPast={logged('navToPast')}
      navToFuture={logged('navToFuture')}
      navToToday={logged('navToToday')}
      navToDate={(date) => {
        action('navToDate')(date);
        period.navToDate(date);
      }}
    >
      <LocalizedText path={knobs.text('children', 'customers/menu/title')} style={{ marginLeft: 18 }} />
    </PeriodManager>
  );
}

export default {
  title: 'PeriodManager',
  stories: [{ name: 'Default', render: (tools) => <Default {...tools} /> }],
} satisfies StoryGroup;

import { legacy_createStore } from '@reduxjs/toolkit';
import { type ReactNode, useEffect, useMemo, useRef } from 'react';
import { Provider } from 'react-redux';
import { businessAccessCodesHaveChanged } from '../auth/accessCodes/actions';
import { businessHasLoaded } from '../core/business/actions';
import type { LoadedBusiness } from '../core/business/records';
import type { AnyComponent } from '../core/globalUI/records';
import {
  currentBusinessChanged,
  currentDropdownChanged,
  currentPromptHasChanged,
  routeHasChanged,
} from '../core/globalUI/state';
import type { Action } from '../core/store/action';
import { reducer } from '../core/store/reducer';
import { rootReducerWith } from '../shell/rootReducer';
import { salonSlices } from '../shell/salonSlices';
import type { StoryTools } from './story';

/** What a page asked for: the type of its action, or the screen that it opens with what it hands over. */
interface Call {
  readonly key: string;
  readonly args: unknown;
}

const opened = (name: string, props: object = {}): Call => ({
  key: [name, ...Object.keys(props)].join(' '),
  args: props,
});

const callOf = (action: Action, cards: ReadonlyMap<AnyComponent, string>) =>
  reducer<Call>({ key: action.type, args: action.payload }, (slice) =>
    slice
      .on(routeHasChanged, (call, { route }) => (route && 'name' in route ? opened(route.name, route.props) : call))
      .on(currentDropdownChanged, (call, { dropdown }) => {
        const card = dropdown && cards.get(dropdown.component);
        return card ? { key: `${card} ${dropdown.props?.['type'] ?? ''}`.trim(), args: dropdown.props } : call;
      })
      .on(currentPromptHasChanged, (call, { prompt }) => (prompt?.camera ? { key: 'camera', args: {} } : call)),
  )(undefined, action);

interface SamplePageProps {
  action: StoryTools['action'];
  businessId?: string;
  business?: LoadedBusiness;
  /** What brings the records that the page shows. */
  records?: readonly Action[];
  /** The names under which its calls are logged: by type, or by screen with the names of what it is handed. */
  calls: Readonly<Record<string, string>>;
  /** Names for cards that open above the page. */
  cards?: ReadonlyMap<AnyComponent, string>;
  children: ReactNode;
}

const NO_CARDS = new Map<AnyComponent, string>();

/** Shows a page of the administration with a salon of its own. Nothing that it dispatches gets further than the log. */
export function SamplePage({
  action: log,
  businessId = 'sample',
  business = {},
  records = [],
  calls,
  cards = NO_CARDS,
  children,
}: SamplePageProps) {
  const logged = useRef((_: Action) => {});
  useEffect(() => {
    logged.current = (dispatched) => {
      const { key, args } = callOf(dispatched, cards);
      log(calls[key] ?? key)(args);
    };
  });
  const delivery = JSON.stringify([businessId, business, records]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the text stands for the records, which are made anew each time
  const store = useMemo(() => {
    const filled = legacy_createStore(rootReducerWith(salonSlices));
    const salon = { modules: { pos: true, cameraBarcode: true }, ...business };
    filled.dispatch(businessHasLoaded({ id: businessId, business: salon, isCurrent: true }));
    filled.dispatch(currentBusinessChanged({ businessId }));
    // Until it is known that there are none, much is closed.
    filled.dispatch(businessAccessCodesHaveChanged({ accessCodes: null }));
    for (const record of records) filled.dispatch({ ...record });
    const dispatch = <Dispatched extends Action>(dispatched: Dispatched) => {
      logged.current(dispatched);
      return dispatched;
    };
    return { ...filled, dispatch };
  }, [delivery]);
  return <Provider store={store}>{children}</Provider>;
}

import { type ReactNode, type Ref, useCallback, useEffect, useImperativeHandle, useRef } from 'react';
import { type StyleProp, useWindowDimensions, View, type ViewStyle } from 'react-native';
import { shallowEqual, useDispatch, useSelector, useStore } from 'react-redux';
import type { AnyComponent, DropdownProps, DropdownRecord } from '../../core/globalUI/records';
import { currentDropdownChanged, currentPromptHasChanged } from '../../core/globalUI/state';
import type { State } from '../../core/store/state';
import { Touchable } from '../Touchable';

export interface DropdownHandle {
  /** Opens the dropdown as a press would, also when the anchor is disabled. */
  focus(): void;
}

export interface DropdownAnchorProps {
  component: AnyComponent;
  props?: DropdownProps;
  children?: ReactNode;
  disabled?: boolean;
  /** Opens near the top of the screen in place of beside the anchor. */
  center?: boolean;
  /** The height that the content will have: it opens above the anchor when it does not fit below. */
  knownHeight?: number;
  usePromptLayer?: boolean;
  /** It was closed by a press beside it. */
  onBlur?: () => void;
  style?: StyleProp<ViewStyle>;
  testID?: string;
  'aria-label'?: string;
  ref?: Ref<DropdownHandle>;
}

const CENTERED_TOP = 75;
const CLEARANCE = 3;

const isShownIn = ({ globalUI: { currentDropdown, currentPrompt } }: State, dropdown: DropdownRecord | null) =>
  dropdown !== null && [currentDropdown, currentPrompt].includes(dropdown);

/**
 * Opens `component` beside its children when they are pressed. The children are a picture of the control: buttons and
 * fields that take touches of their own stand in a disabled anchor, which opens by `focus`.
 */
export function Dropdown({
  component,
  props,
  children,
  center,
  knownHeight,
  usePromptLayer,
  onBlur,
  ...anchor
}: DropdownAnchorProps) {
  const { disabled, ref, ...view } = anchor;
  const dispatch = useDispatch();
  const store = useStore<State>();
  const { height: windowHeight } = useWindowDimensions();
  const frame = useRef<View>(null);
  const opened = useRef<DropdownRecord>(null);
  const isOpen = useSelector((state: State) => isShownIn(state, opened.current));

  const open = useCallback(
    (isStillWanted: () => boolean = () => true) => {
      frame.current?.measureInWindow((left, y, width, height) => {
        // A control that is not laid out has no frame.
        if (left === undefined || !isStillWanted()) return;
        const below = y + height;
        const fitsBelow = !knownHeight || below + knownHeight <= windowHeight;
        const top = fitsBelow ? below : y - (knownHeight ?? 0) - CLEARANCE;
        const dropdown = {
          component,
          props,
          top: center ? CENTERED_TOP : top,
          bottom: 0,
          left,
          width,
          renderAsDropdown: Boolean(usePromptLayer),
          onBlur,
        };
        opened.current = dropdown;
        dispatch(usePromptLayer ? currentPromptHasChanged(dropdown) : currentDropdownChanged(dropdown));
      });
    },
    [dispatch, component, props, center, knownHeight, usePromptLayer, onBlur, windowHeight],
  );

  useEffect(() => {
    const isShown = () => isShownIn(store.getState(), opened.current);
    if (isShown() && !shallowEqual(opened.current?.props, props)) open(isShown);
  }, [store, props, open]);

  useImperativeHandle(ref, () => ({ focus: () => open() }), [open]);

  if (disabled) {
    return (
      <View {...view} ref={frame}>
        {children}
      </View>
    );
  }
  return (
    <Touchable {...view} ref={frame} aria-expanded={isOpen} onPress={() => open()}>
      {children}
    </Touchable>
  );
}

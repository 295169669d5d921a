import { useCallback } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import type { DropdownRecord } from '../../core/globalUI/records';
import { currentDropdownChanged, screenSize } from '../../core/globalUI/state';
import type { State } from '../../core/store/state';
import { UI } from '../theme/ui';
import { Layer } from './Layer';
import { LayerBoundary } from './LayerBoundary';
import { PressBesideCard } from './OverlayCard';
import { type Placement, placementOf } from './placement';

/** What the component of a dropdown receives besides the properties that its opener gave. */
export interface DropdownContentProps {
  /** Closes the dropdown. */
  dismiss: () => void;
  computedPosition: { readonly left?: number; readonly top?: number };
  maxWidth: number;
  maxHeight?: number;
}

interface DropdownWrapperProps {
  /** Drawn in place of the store's current dropdown. */
  dropdown?: DropdownRecord;
  dismiss?: () => void;
  forceDisplayRight?: boolean;
  renderOnPromptLayer?: boolean;
}

/** The layer in which the open dropdown floats beside the control that opened it. */
export function DropdownWrapper({ dropdown, dismiss, forceDisplayRight, renderOnPromptLayer }: DropdownWrapperProps) {
  const current = useSelector((state: State) => state.globalUI.currentDropdown);
  const dispatch = useDispatch();
  const clear = useCallback(() => {
    dispatch(currentDropdownChanged(null));
  }, [dispatch]);
  const shown = dropdown ?? current;
  if (!shown) return null;
  return (
    <OpenDropdown
      dropdown={shown}
      dismiss={dismiss ?? clear}
      forceDisplayRight={forceDisplayRight}
      layer={renderOnPromptLayer ? UI.layers.prompt : UI.layers.dropdown}
    />
  );
}

interface OpenDropdownProps {
  dropdown: DropdownRecord;
  dismiss: () => void;
  forceDisplayRight?: boolean;
  layer: number;
}

function OpenDropdown({ dropdown, dismiss, forceDisplayRight, layer }: OpenDropdownProps) {
  const { component: Content, props, left, top, onBlur } = dropdown;
  const window = useWindowDimensions();
  const { width = window.width, height = window.height } = useSelector(screenSize);
  const { horizontal, vertical, maxWidth, maxHeight } = placementOf(dropdown, { width, height }, forceDisplayRight);
  const close = props?.noTouchWrap
    ? undefined
    : () => {
        onBlur?.();
        dismiss();
      };
  const content = (
    <PressBesideCard.Provider value={close}>
      <LayerBoundary dismiss={dismiss}>
        <Content
          {...props}
          computedPosition={{ left, top }}
          dismiss={dismiss}
          maxWidth={maxWidth}
          maxHeight={maxHeight}
        />
      </LayerBoundary>
    </PressBesideCard.Provider>
  );
  return (
    <Layer
      layer={layer}
      isFloating
      onDismiss={close}
      onPressOutside={close}
      style={{ backgroundColor: props?.dropdownBackGroundColor }}
    >
      {vertical ? (
        <Placed horizontal={horizontal} vertical={vertical}>
          {content}
        </Placed>
      ) : (
        <View style={[styles.filling, horizontal && { [horizontal.from]: horizontal.offset }]}>{content}</View>
      )}
    </Layer>
  );
}

/** The empty spaces before the content give way when it is larger than the room, so that it stays on the screen. */
function Placed({
  horizontal,
  vertical,
  children,
}: Pick<Placement, 'horizontal' | 'vertical'> & { children: React.ReactNode }) {
  return (
    <View style={[styles.column, vertical?.from === 'bottom' && styles.fromBottom]}>
      <View style={[styles.space, { height: vertical?.offset }]} />
      <View style={[styles.row, horizontal?.from === 'right' && styles.fromRight]}>
        <View style={[styles.space, { width: horizontal?.offset }]} />
        <View style={styles.box}>{children}</View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  filling: { position: 'absolute', top: 0, right: 0, bottom: 0, left: 0 },
  column: { flex: 1, flexDirection: 'column' },
  fromBottom: { flexDirection: 'column-reverse' },
  row: { flexDirection: 'row', maxHeight: '100%' },
  fromRight: { flexDirection: 'row-reverse' },
  space: { flexShrink: 1 },
  box: { paddingTop: 2, maxWidth: '100%' },
});

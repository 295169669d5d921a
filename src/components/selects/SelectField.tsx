import { type ReactNode, useEffect, useId, useImperativeHandle, useRef } from 'react';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { useSelector } from 'react-redux';
import type { AnyComponent } from '../../core/globalUI/records';
import type { State } from '../../core/store/state';
import { useTranslate } from '../../i18n/translation';
import { innerOutline } from '../inputs/fieldStyles';
import { Dropdown, type DropdownHandle } from '../layers/Dropdown';
import { Touchable } from '../Touchable';
import { findItem, textOf } from './items';
import { chosenIds, type SelectProps } from './selectProps';

interface SelectFieldProps {
  select: SelectProps;
  /** Opens unless the select brings a `dropdown` of its own. */
  list: AnyComponent;
  /** Of the surface that takes the press. */
  style?: StyleProp<ViewStyle>;
  /** Draws the closed select, with `beneath` under what it shows. */
  children: (isOpen: boolean, beneath?: ReactNode) => ReactNode;
}

/** What selects of both looks have in common: the closed field, and the list that a press on it opens. */
export function SelectField({ select, list, style, children }: SelectFieldProps) {
  const { ref, usePromptLayer, open = false, ...props } = select;
  const { disabled, dropdown, center, knownHeight, testID, localizedPlaceholder, placeholder } = props;
  const translate = useTranslate();
  const anchor = useRef<DropdownHandle>(null);
  const fieldId = useId();
  const isOpen = useSelector(({ globalUI: { currentDropdown, currentPrompt } }: State) =>
    [currentDropdown, currentPrompt].some((shown) => shown?.props?.['fieldId'] === fieldId),
  );
  useImperativeHandle(ref, () => ({ focus: () => anchor.current?.focus() }), []);
  useEffect(() => {
    if (open) anchor.current?.focus();
  }, [open]);

  if (disabled) return children(false);

  const chosen = chosenIds(props);
  // Chips take touches of their own, so the opening press lies beneath them.
  const hasChips = props.multi && !props.withCheckboxes && chosen.length > 0;
  const name = props['aria-label'];
  const nameOfField = () => {
    const items = chosen.flatMap((itemId) => findItem({ ...props, itemId }) ?? []);
    return [name, ...items.map((item) => textOf(item, props, translate))].join(', ');
  };
  return (
    <Dropdown
      ref={anchor}
      component={dropdown ?? list}
      props={{ ...props, fieldId }}
      disabled={hasChips}
      {...{ center, knownHeight, usePromptLayer, testID, style }}
      aria-label={name && !hasChips ? nameOfField() : undefined}
    >
      {children(
        isOpen,
        hasChips && (
          <Touchable
            aria-label={
              name ||
              (localizedPlaceholder ? translate(localizedPlaceholder) : placeholder) ||
              translate('actions/choose')
            }
            aria-expanded={isOpen}
            onPress={() => anchor.current?.focus()}
            style={[styles.beneath, innerOutline]}
          />
        ),
      )}
    </Dropdown>
  );
}

const styles = StyleSheet.create({
  beneath: { position: 'absolute', top: 0, right: 0, bottom: 0, left: 0 },
});

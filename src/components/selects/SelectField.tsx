import { type ReactNode, useId, useImperativeHandle, useRef } from 'react';
import { StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';
import type { AnyComponent } from '../../core/globalUI/records';
import type { State } from '../../core/store/rootReducer';
import { useTranslate } from '../../i18n/translation';
import { Dropdown, type DropdownHandle } from '../layers/Dropdown';
import { Touchable } from '../Touchable';
import { hasChoice, type SelectProps } from './selectProps';

interface SelectFieldProps {
  select: SelectProps;
  /** Opens unless the select brings a `dropdown` of its own. */
  list: AnyComponent;
  /** Draws the closed select, with `beneath` under what it shows. */
  children: (isOpen: boolean, beneath?: ReactNode) => ReactNode;
}

/** What selects of both looks have in common: the closed field, and the list that a press on it opens. */
export function SelectField({ select, list, children }: SelectFieldProps) {
  const { ref, usePromptLayer, ...props } = select;
  const { disabled, dropdown, center, knownHeight, testID, localizedPlaceholder, placeholder } = props;
  const translate = useTranslate();
  const anchor = useRef<DropdownHandle>(null);
  const fieldId = useId();
  const isOpen = useSelector(({ globalUI: { currentDropdown, currentPrompt } }: State) =>
    [currentDropdown, currentPrompt].some((shown) => shown?.props?.['fieldId'] === fieldId),
  );
  useImperativeHandle(ref, () => ({ focus: () => anchor.current?.focus() }), []);

  if (disabled) return children(false);

  // Chips take touches of their own, so the opening press lies beneath them.
  const hasChips = props.multi && !props.withCheckboxes && hasChoice(props);
  const label = props['aria-label'] ?? (localizedPlaceholder ? translate(localizedPlaceholder) : placeholder);
  return (
    <Dropdown
      ref={anchor}
      component={dropdown ?? list}
      props={{ ...props, fieldId }}
      disabled={hasChips}
      {...{ center, knownHeight, usePromptLayer, testID }}
      aria-label={hasChips ? undefined : props['aria-label']}
    >
      {children(
        isOpen,
        hasChips && (
          <Touchable
            aria-label={label || translate('actions/choose')}
            aria-expanded={isOpen}
            onPress={() => anchor.current?.focus()}
            style={styles.beneath}
          />
        ),
      )}
    </Dropdown>
  );
}

const styles = StyleSheet.create({ beneath: { position: 'absolute', top: 0, right: 0, bottom: 0, left: 0 } });

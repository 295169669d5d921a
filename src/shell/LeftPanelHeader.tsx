/*
 * Connects the panel's header to the dropdown in the store, so that its account button opens and
 * closes AccountMenu.
 */
import { useDispatch, useSelector } from 'react-redux';
import { currentDropdownWasToggled } from '../core/globalUI/state';
import type { State } from '../core/store/state';
import { AccountMenu } from './AccountMenu';
import { PanelHeader } from './PanelHeader';

export function LeftPanelHeader() {
  const dispatch = useDispatch();
  // Compared by reference: another open dropdown does not count.
  const isOpen = useSelector(({ globalUI }: State) => globalUI.currentDropdown?.component === AccountMenu);
  return (
    <PanelHeader
      accountIsOpen={isOpen}
      onAccount={() => dispatch(currentDropdownWasToggled({ component: AccountMenu }))}
    />
  );
}

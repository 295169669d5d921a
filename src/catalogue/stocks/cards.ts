/*
 * Builds the actions that open the stock form, the history and the batch table as cards. One
 * helper pairs each component with its props and adds the positioning flag; a card opens once the
 * caller dispatches the action.
 */
import type { AnyComponent } from '../../core/globalUI/records';
import { currentDropdownChanged } from '../../core/globalUI/state';
import { StockForm, type StockFormProps } from './StockForm';
import { StockHistory } from './StockHistory';
import { type ProductPlace, StockState } from './StockState';

/** Cards above the screen, about the stock of one product. */
const card = (component: AnyComponent, props: object) =>
  currentDropdownChanged({ component, props: { ...props, skipPositionning: true } });

export const openStockForm = (props: StockFormProps) => card(StockForm, props);
export const openStockHistory = (place: ProductPlace) => card(StockHistory, place);
export const openStockState = (place: ProductPlace) => card(StockState, place);

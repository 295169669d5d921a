/*
 * Connects a colour picker to the salon's setting: the colour is read from the store and a choice
 * is dispatched. No copy is kept here, so the picker shows a new colour once the store has it.
 */
import { useDispatch, useSelector } from 'react-redux';
import { ColorPicker } from '../../../components/pickers/ColorPicker';
import { userSetUnavailabilitiesColor } from '../../../core/business/actions';
import { currentBusinessUnavailabilitiesColor } from '../../../core/business/selectors';
import { UNAVAILABILITIES_PALETTE } from '../../../helpers/palette';

/** The grey in which the agenda draws times that can't be booked. */
export function UnavailabilitiesColorPicker() {
  const dispatch = useDispatch();
  return (
    <ColorPicker
      color={useSelector(currentBusinessUnavailabilitiesColor)}
      setColor={(color) => dispatch(userSetUnavailabilitiesColor({ color }))}
      palette={UNAVAILABILITIES_PALETTE}
      size={3}
      localizedLabel="services/unavailabilitiesColor"
    />
  );
}

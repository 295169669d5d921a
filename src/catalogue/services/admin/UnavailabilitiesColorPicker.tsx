import { useDispatch, useSelector } from 'react-redux';
import { ColorPicker } from '../../../components/pickers/ColorPicker';
import { userSetUnavailabilitiesColor } from '../../../core/business/actions';
import { currentBusinessUnavailabilitiesColor } from '../../../core/business/selectors';
import { UNAVAILABILITIES_PALETTE } from '../../../helpers/palette';
import { useTranslate } from '../../../i18n/translation';

/** The grey in which the agenda draws times that can't be booked. */
export function UnavailabilitiesColorPicker() {
  const dispatch = useDispatch();
  const translate = useTranslate();
  return (
    <ColorPicker
      color={useSelector(currentBusinessUnavailabilitiesColor)}
      setColor={(color) => dispatch(userSetUnavailabilitiesColor({ color }))}
      palette={UNAVAILABILITIES_PALETTE}
      size={3}
      aria-label={translate('services/unavailabilitiesColor')}
    />
  );
}

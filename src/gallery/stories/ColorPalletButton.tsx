/*
 * Passes the button, its title and its label key to labelledButton.
 */
import { ColorPalletButton } from '../../components/buttons/ColorPalletButton';
import { labelledButton } from '../labelledButton';

export default labelledButton('ColorPalletButton', ColorPalletButton, 'admin/colorPicker/unavailabilitiesColor');

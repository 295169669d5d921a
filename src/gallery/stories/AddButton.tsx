/*
 * Shows AddButton centred, with an editable label and logged presses.
 */
import { AddButton } from '../../components/buttons/AddButton';
import { labelledButton } from '../labelledButton';

export default labelledButton('AddButton', AddButton, 'actions/add');

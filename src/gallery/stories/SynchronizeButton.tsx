/*
 * Builds the synchronize button's story group with the shared labelledButton helper.
 */
import { SynchronizeButton } from '../../components/buttons/SynchronizeButton';
import { labelledButton } from '../labelledButton';

export default labelledButton('SynchronizeButton', SynchronizeButton, 'calendars/set/buttons/synchroPartners');

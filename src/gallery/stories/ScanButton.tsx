/*
 * Builds the scan button's story group with the shared labelledButton helper.
 */
import { ScanButton } from '../../components/buttons/ScanButton';
import { labelledButton } from '../labelledButton';

export default labelledButton('ScanButton', ScanButton, 'cameraReader/scan');

import { ExportButton } from '../../components/buttons/ExportButton';
import { labelledButton } from '../labelledButton';

export default labelledButton('ExportButton', ExportButton, 'products/set/buttons/exportStock');

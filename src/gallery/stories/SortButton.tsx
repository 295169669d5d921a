/*
 * Builds the sort button's story group with the shared labelledButton helper.
 */
import { SortButton } from '../../components/buttons/SortButton';
import { labelledButton } from '../labelledButton';

export default labelledButton('SortButton', SortButton, 'services/set/buttons/sortSets');

import { MaterialIcons } from '../MaterialIcons';
import { colors } from '../theme/colors';
import { CircledIcon } from './CircledIcon';

export const WarningIcon = () => (
  <CircledIcon backgroundColor={colors.red100}>
    <MaterialIcons name="warning" size={24} color={colors.red600} />
  </CircledIcon>
);

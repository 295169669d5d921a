import { colors } from '../theme/colors';
import { CircledIcon } from './CircledIcon';
import { InfoCircleIcon } from './icons';

interface InformationIconProps {
  color?: string;
  backgroundColor?: string;
  borderColor?: string;
}

export const InformationIcon = ({
  color = colors.green600,
  backgroundColor = colors.green100,
  borderColor,
}: InformationIconProps) => (
  <CircledIcon backgroundColor={backgroundColor} borderColor={borderColor}>
    <InfoCircleIcon color={color} />
  </CircledIcon>
);

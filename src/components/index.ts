// The interface kit as screens import it; inside the kit, controls import each other directly.
export { Button } from './buttons/Button';
export { Checkbox } from './Checkbox';
export { CheckboxIcon } from './CheckboxIcon';
export { ColorSquare } from './ColorSquare';
export { Icon } from './Icon';
export { ActivityIndicator } from './indicators/ActivityIndicator';
export { LocalizedMoment } from './LocalizedMoment';
export { LocalizedText } from './LocalizedText';
export { Dropdown } from './layers/Dropdown';
export { DropdownWrapper } from './layers/DropdownWrapper';
export { MaterialIcons } from './MaterialIcons';
export { SimpleSelect } from './selects/SimpleSelect';
export { Text } from './Text';
export { Touchable } from './Touchable';

/*
 * Gives the camera scan a button or a text link, both of which open the same prompt through
 * useCameraScan.
 */
import type { StyleProp, ViewStyle } from 'react-native';
import { View } from 'react-native';
import { Button } from '../../components/buttons/Button';
import { Link } from '../../components/buttons/Link';
import type { ScanFlow } from './BarcodeScanner';
import { useCameraScan } from './useCameraScan';

interface CameraScanButtonProps {
  payload: ScanFlow;
  isText?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** Opens the camera to read one bar code. */
export function CameraScanButton({ payload, isText, style }: CameraScanButtonProps) {
  const scan = useCameraScan(payload.onGoBack);
  // The link has no View around it, so `style` has an effect on the button alone.
  if (isText) return <Link text="cameraReader/scan" onPress={scan} />;
  return (
    <View style={style}>
      <Button noUpcase text="cameraReader/scan" onPress={scan} />
    </View>
  );
}

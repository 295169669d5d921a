import type { StyleProp, ViewStyle } from 'react-native';
import { View } from 'react-native';
import { useDispatch } from 'react-redux';
import { Button } from '../../components/buttons/Button';
import { Link } from '../../components/buttons/Link';
import { currentPromptHasChanged } from '../../core/globalUI/state';
import type { ScanFlow } from './BarcodeScanner';

interface CameraScanButtonProps {
  payload: ScanFlow;
  isText?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** Opens the camera to read one bar code. */
export function CameraScanButton({ payload, isText, style }: CameraScanButtonProps) {
  const dispatch = useDispatch();
  const scan = () => {
    dispatch(
      currentPromptHasChanged({
        localizedText: 'cameraReader/scan',
        camera: { active: true, flow: { ...payload } },
        actions: [{ localizedText: 'actions/cancel' }],
      }),
    );
  };
  if (isText) return <Link text="cameraReader/scan" onPress={scan} />;
  return (
    <View style={style}>
      <Button text="cameraReader/scan" onPress={scan} />
    </View>
  );
}

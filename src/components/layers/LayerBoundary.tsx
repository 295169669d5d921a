import { Component, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { PushToastAction } from '../../core/toasts/state';
import { bundle } from '../../platform/bundle';
import { MissingCode } from '../../platform/code';
import { Button } from '../buttons/Button';
import { Link } from '../buttons/Link';
import { LocalizedText } from '../LocalizedText';
import { WithRelooking } from '../relooking';
import { colors } from '../theme/colors';
import { UI } from '../theme/ui';

interface LayerBoundaryProps {
  /** Closes the layer. What has nothing beneath it is offered to be drawn again in place of that. */
  dismiss?: () => void;
  children: ReactNode;
}

/** A piece that fails takes only its own layer away, and says so; what lies beneath keeps what was typed. */
export function LayerBoundary({ dismiss, children }: LayerBoundaryProps) {
  const dispatch = useDispatch();
  const close = () => {
    dispatch(PushToastAction({ type: 'error', title: 'ui/layerFailure', body: 'ui/layerFailureSubtitle' }));
    dismiss?.();
  };
  return (
    <Boundary dismiss={dismiss} onFailure={dismiss && close}>
      {children}
    </Boundary>
  );
}

interface BoundaryProps extends LayerBoundaryProps {
  onFailure?: () => void;
}

class Boundary extends Component<BoundaryProps, { hasFailed: boolean; lacksCode: boolean }> {
  override state = { hasFailed: false, lacksCode: false };

  static getDerivedStateFromError(error: unknown) {
    return { hasFailed: true, lacksCode: error instanceof MissingCode };
  }

  override componentDidCatch(error: unknown) {
    if (!(error instanceof MissingCode)) this.props.onFailure?.();
  }

  override render() {
    const { hasFailed, lacksCode } = this.state;
    const { dismiss, children } = this.props;
    if (!hasFailed) return children;
    // Without its code, a layer would close again whenever it is opened.
    if (dismiss && !lacksCode) return null;
    const tryAgain = () => (lacksCode ? bundle.restart() : this.setState({ hasFailed: false }));
    return (
      <View role="alert" style={styles.notice}>
        <LocalizedText path="ui/failure" style={styles.title} />
        <WithRelooking>
          <Button text="ui/tryAgain" onPress={tryAgain} />
        </WithRelooking>
        {dismiss && <Link text="actions/cancel" onPress={dismiss} />}
      </View>
    );
  }
}

const styles = StyleSheet.create({
  notice: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 24, padding: 24 },
  title: { fontSize: 18, lineHeight: 26, color: colors.grey900, fontWeight: UI.fontWeights.semiBold },
});

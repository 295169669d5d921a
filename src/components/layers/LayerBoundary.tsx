import { Component, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { PushToastAction } from '../../core/toasts/state';
import { Button } from '../buttons/Button';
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
  return <Boundary onFailure={dismiss && close}>{children}</Boundary>;
}

interface BoundaryProps {
  onFailure?: () => void;
  children: ReactNode;
}

class Boundary extends Component<BoundaryProps, { hasFailed: boolean }> {
  override state = { hasFailed: false };

  static getDerivedStateFromError() {
    return { hasFailed: true };
  }

  override componentDidCatch() {
    this.props.onFailure?.();
  }

  override render() {
    if (!this.state.hasFailed) return this.props.children;
    if (this.props.onFailure) return null;
    return (
      <View role="alert" style={styles.notice}>
        <LocalizedText path="ui/failure" style={styles.title} />
        <WithRelooking>
          <Button text="ui/tryAgain" onPress={() => this.setState({ hasFailed: false })} />
        </WithRelooking>
      </View>
    );
  }
}

const styles = StyleSheet.create({
  notice: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 24, padding: 24 },
  title: { fontSize: 18, lineHeight: 26, color: colors.grey900, fontWeight: UI.fontWeights.semiBold },
});

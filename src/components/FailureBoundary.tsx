import { Component, type ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { bundle } from '../platform/bundle';
import { Button } from './buttons/Button';
import { CenteredNotice } from './CenteredNotice';
import { WithRelooking } from './relooking';

/** A screen that fails leaves a way to go on, in place of an empty page. */
export class FailureBoundary extends Component<{ children: ReactNode }, { hasFailed: boolean }> {
  override state = { hasFailed: false };

  static getDerivedStateFromError() {
    return { hasFailed: true };
  }

  override render() {
    if (!this.state.hasFailed) return this.props.children;
    return (
      <CenteredNotice title="ui/failure" subtitle="ui/failureSubtitle">
        <WithRelooking>
          <Button text="misc/reloadApp/reload" onPress={() => bundle.restart()} style={styles.button} />
        </WithRelooking>
      </CenteredNotice>
    );
  }
}

const styles = StyleSheet.create({ button: { marginTop: 24, minWidth: 240 } });

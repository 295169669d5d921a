/*
 * Draws the story inside the frames of its group and under the chosen look. An error boundary
 * stands outside both, so a failing frame is caught as well and its message takes the place of the
 * story.
 */
import { Component, createElement, type ReactElement, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { WithRelooking } from '../components/relooking';
import { Text } from '../components/Text';
import { colors } from '../components/theme/colors';
import type { StoryGroup } from './story';

interface StoryPreviewProps {
  frames?: StoryGroup['frames'];
  isRelooked: boolean;
  children: ReactElement;
}

/** A story in the frames of its group. */
export function StoryPreview({ frames = [], isRelooked, children }: StoryPreviewProps) {
  // The first frame ends up innermost: [A, B] gives B around A around the story. Without frames
  // the story stays as it is.
  const framed = frames.reduce((inner, Frame) => createElement(Frame, null, inner), children);
  return (
    <View testID="story" role="main" style={styles.preview}>
      <FailureShown>
        <WithRelooking enabled={isRelooked}>{framed}</WithRelooking>
      </FailureShown>
    </View>
  );
}

/** One control that fails leaves the rest of the gallery in use. */
class FailureShown extends Component<{ children: ReactNode }, { failure?: string }> {
  override state: { failure?: string } = {};

  /**
   * React calls this when something below throws while rendering; the text returned here switches
   * render to the message.
   */
  static getDerivedStateFromError(error: unknown) {
    return { failure: String(error) };
  }

  /** Another input may be one that the control can draw. */
  override componentDidUpdate(former: { children: ReactNode }, { failure }: { failure?: string }) {
    // `failure` is from before the update, so the update in which a control first fails does not
    // clear its own message. Comparing the children keeps a reset from causing another one.
    if (failure && former.children !== this.props.children) this.setState({ failure: undefined });
  }

  override render() {
    const { failure } = this.state;
    return failure ? <Text style={styles.failure}>{failure}</Text> : this.props.children;
  }
}

const styles = StyleSheet.create({
  preview: { flex: 1, backgroundColor: colors.white, overflow: 'hidden' },
  failure: { padding: 24, color: colors.red600 },
});

import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { LocalizedText } from '../LocalizedText';
import { Text } from '../Text';
import { colors } from '../theme/colors';
import { UI } from '../theme/ui';
import { MessageBadge, type MessageType } from './MessageBadge';

interface MessageProps {
  type?: MessageType;
  /** Without it, nothing is drawn unless `force` is set. */
  localizedText?: string;
  localizedArgs?: Record<string, unknown>;
  localizedTitle?: string;
  title?: string;
  /** Usually a link, on a line of its own. */
  redirectionLink?: ReactNode;
  /** Draws the box with the titles and the children only. */
  force?: boolean;
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
  titleStyle?: StyleProp<TextStyle>;
  textStyle?: StyleProp<TextStyle>;
  testID?: string;
}

export function Message({
  type = 'info',
  force = false,
  localizedText,
  localizedTitle,
  title,
  ...props
}: MessageProps) {
  if (!force && !localizedText) return null;
  const kind = KINDS[type];
  return (
    <View role={type === 'error' ? 'alert' : undefined} style={[styles.box, kind?.box, props.style]}>
      {kind && <MessageBadge type={type} />}
      <View style={styles.column}>
        {force ? (
          <>
            {title ? <Text style={styles.title}>{title}</Text> : null}
            {localizedTitle ? (
              <LocalizedText path={localizedTitle} testID={props.testID} style={[styles.title, props.titleStyle]} />
            ) : null}
          </>
        ) : (
          <>
            {localizedTitle ? (
              <LocalizedText path={localizedTitle} style={[styles.title, styles.yellowTitle, props.titleStyle]} />
            ) : null}
            <LocalizedText
              path={localizedText}
              args={props.localizedArgs}
              testID={props.testID}
              style={[styles.text, kind?.text, props.textStyle]}
            />
            {title ? <Text style={[styles.text, kind?.text]}>{title}</Text> : null}
            {props.redirectionLink}
          </>
        )}
        {props.children}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 56,
    padding: 12,
    borderRadius: 6,
    borderWidth: UI.borderWidth,
    borderColor: colors.grey300,
  },
  column: { flex: 1 },
  title: { fontSize: 14, lineHeight: 20, fontWeight: UI.fontWeights.bold },
  yellowTitle: { color: colors.yellow600 },
  text: { fontSize: 13, lineHeight: 18 },
});

const KINDS = {
  info: StyleSheet.create({
    box: { borderColor: colors.yellow400, backgroundColor: colors.yellow100 },
    text: { color: colors.yellow600 },
  }),
  success: StyleSheet.create({
    box: { borderColor: colors.green400, backgroundColor: colors.green100 },
    text: { color: colors.green600 },
  }),
  error: StyleSheet.create({ box: { borderColor: '#FC8181', backgroundColor: '#FFF5F5' }, text: {} }),
};

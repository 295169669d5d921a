import type { ReactElement } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { colors } from '../theme';

interface AdminIndexProps {
  headerComponent?: ReactElement;
  itemsListComponent: ReactElement;
  footerComponent?: ReactElement;
  itemsListStyle?: StyleProp<ViewStyle>;
  style?: StyleProp<ViewStyle>;
}

/** The page of an administration list. */
export function AdminIndex({
  headerComponent,
  itemsListComponent,
  footerComponent,
  itemsListStyle,
  style,
}: AdminIndexProps) {
  return (
    <View style={[styles.page, style]}>
      {headerComponent}
      <View style={[styles.list, itemsListStyle]}>{itemsListComponent}</View>
      {footerComponent}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.grey000 },
  list: { flex: 1, padding: 16 },
});

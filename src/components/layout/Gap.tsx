import { Children, Fragment, isValidElement, type ReactElement, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

export interface GapProps {
  /** Points. */
  gap?: number;
  direction?: 'vertical' | 'horizontal';
  children?: ReactNode;
}

const isGroup = (child: ReactNode): child is ReactElement<{ children?: ReactNode }> =>
  isValidElement(child) && child.type === Fragment;

/** Lists and groups are unpacked, and empty children dropped; the others keep their keys when one comes or goes. */
const flattened = (children: ReactNode, path = ''): [string, ReactNode][] =>
  Children.toArray(children).flatMap((child, index) => {
    const key = `${path}${isValidElement(child) ? child.key : index}`;
    return isGroup(child) ? flattened(child.props.children, key) : [[key, child]];
  });

/** Lays its children out with even space before each, the first included. */
export function Gap({ gap = 4, direction = 'vertical', children }: GapProps) {
  const isColumn = direction === 'vertical';
  return (
    <View style={!isColumn && styles.row}>
      {flattened(children).map(([key, child]) => (
        <Fragment key={key}>
          <View style={isColumn ? { height: gap } : { width: gap }} />
          {child}
        </Fragment>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({ row: { flexDirection: 'row' } });

import type { OrderedMap } from 'immutable';
import type { ComponentType } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View } from 'react-native';
import { type CheckState, leavesOf } from '../helpers/checkState';
import { Checkbox } from './Checkbox';
import { Text } from './Text';
import { colors } from './theme/colors';
import { UI } from './theme/ui';

export interface CheckboxNode {
  readonly name: string;
  readonly selected?: CheckState;
  readonly children?: CheckboxNodes;
  /** Takes no additional content. */
  readonly system?: boolean;
}

export type CheckboxNodes = OrderedMap<string, CheckboxNode>;

interface LevelProps {
  tree: CheckboxNodes;
  radio?: boolean;
  /** Given the keys of all leaves below the pressed node, it decides what that selects. */
  onPress: (keys: string[]) => void;
  /** Of the labels whose key does not pass, `effect` is the style. */
  effectOnCondition?: (key: string) => boolean;
  effect?: StyleProp<TextStyle>;
  /** Follows the labels. */
  additionnalContent?: ComponentType<{ calendarId: string }>;
  testIDPrefix?: string;
}

interface CheckboxTreeProps extends LevelProps {
  /** Of a tree of radio buttons, the sets can be pressed too. */
  multiple?: boolean;
}

/** Check boxes or radio buttons in sets. */
export const CheckboxTree = ({ multiple, ...level }: CheckboxTreeProps) =>
  [...level.tree].map(([key, node], index) => (
    <View key={key} style={[styles.branch, index === level.tree.size - 1 && styles.last]}>
      <Node {...level} id={key} node={node} isTitle={Boolean(level.radio && !multiple && node.children)} isTop />
    </View>
  ));

interface NodeProps extends Omit<LevelProps, 'tree'> {
  id: string;
  node: CheckboxNode;
  isTitle: boolean;
  isTop?: boolean;
}

function Node({ id, node, isTitle, isTop, ...level }: NodeProps) {
  const { name, selected, children } = node;
  const { additionnalContent: Content, effect, effectOnCondition } = level;
  const testID = level.testIDPrefix && `${level.testIDPrefix}-${id}`;
  return (
    <>
      {isTitle ? (
        <Text style={styles.title}>{name}</Text>
      ) : (
        <Checkbox
          checked={selected}
          radio={level.radio}
          label={name}
          color={colors.grey800}
          onPress={() => level.onPress(leavesOf(node, id))}
          style={styles.checkbox}
          labelStyle={[isTop ? styles.topLabel : styles.label, effectOnCondition?.(id) === false && effect]}
          testID={testID}
          additionnalContent={Content && !node.system && <Content calendarId={id} />}
        />
      )}
      {children &&
        [...children].map(([key, child]) => (
          <Node
            {...level}
            key={key}
            id={key}
            node={child}
            testIDPrefix={testID}
            isTitle={Boolean(level.radio && child.children)}
          />
        ))}
    </>
  );
}

const title: TextStyle = { color: colors.grey900, fontSize: 14, fontWeight: UI.fontWeights.bold };

const styles = StyleSheet.create({
  branch: {
    paddingVertical: 8,
    marginHorizontal: 12,
    borderBottomWidth: UI.borderWidth,
    borderBottomColor: colors.grey200,
  },
  last: { borderBottomWidth: 0 },
  title: { ...title, paddingVertical: 10 },
  checkbox: { paddingVertical: 10, paddingHorizontal: 0 },
  topLabel: title,
  label: { flexShrink: 1, fontSize: 13, lineHeight: 16, fontWeight: UI.fontWeights.regular },
});

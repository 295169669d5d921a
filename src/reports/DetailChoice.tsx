import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { SelectItems } from '../components/selects/items';
import { Select } from '../components/selects/Select';

interface DetailChoiceProps {
  items?: SelectItems;
  /** Translation key. */
  placeholder: string;
  /** Draws the detail of what is chosen. */
  children: (id: string) => ReactNode;
}

/** Stands below a table of figures, and opens the details of one of its rows. The choice outlasts the period. */
export function DetailChoice({ items, placeholder, children }: DetailChoiceProps) {
  const [chosen, setChosen] = useState<string>();
  return (
    <View style={styles.block}>
      <View style={styles.field}>
        <Select items={items} selectedItem={chosen} onSelect={setChosen} localizedPlaceholder={placeholder} />
      </View>
      {chosen !== undefined && children(chosen)}
    </View>
  );
}

const styles = StyleSheet.create({ block: { gap: 16 }, field: { width: 360, maxWidth: '100%' } });

/*
 * Lists the stories by group, with a search field and the switch for the new look above them. The
 * shown place belongs to the parent: a press sends a whole new place through onChange, and the
 * mark moves when that place comes back as a prop. Only the search text is kept here, so it
 * outlasts a change of story.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Checkbox } from '../components/Checkbox';
import { TextInput } from '../components/inputs/TextInput';
import { Text } from '../components/Text';
import { Touchable } from '../components/Touchable';
import { colors, UI } from '../components/theme';
import { catalogue } from './catalogue';
import type { StoryPlace } from './storyAddress';

/**
 * onChange expects a complete place. Callers spread the present one first, so choosing a story
 * keeps the look and switching the look keeps the story.
 */
interface StoryListProps {
  place: StoryPlace;
  onChange: (place: StoryPlace) => void;
}

export function StoryList({ place, onChange }: StoryListProps) {
  const [query, setQuery] = useState('');
  // The search looks at group titles, not at story names, and ignores case: "tab" finds both
  // "Tabs" and "Table". An empty query is part of every title, so all groups stay.
  const groups = catalogue.filter(({ title }) => title.toLowerCase().includes(query.toLowerCase()));
  return (
    <View role="navigation" style={styles.list}>
      <View style={styles.head}>
        <TextInput isRelooked localizedPlaceholder="actions/search" value={query} onChangeText={setQuery} />
        <Checkbox
          localizedLabel="gallery/newLook"
          checked={place.isRelooked}
          onPress={() => onChange({ ...place, isRelooked: !place.isRelooked })}
          style={styles.look}
        />
      </View>
      <ScrollView>
        {groups.map(({ title, stories }) => (
          <View key={title} style={styles.group}>
            <Text style={styles.title}>{title}</Text>
            {stories.map(({ name }) => {
              // Both parts are compared because story names repeat between groups: "Default"
              // occurs in several. If the place names a story that its group lacks, the preview
              // falls back to the first one, but no row is marked here.
              const isShown = place.group === title && place.story === name;
              return (
                <Touchable
                  key={name}
                  role="link"
                  aria-current={isShown}
                  style={[styles.story, isShown && styles.shown]}
                  onPress={() => onChange({ ...place, group: title, story: name })}
                >
                  <Text style={[styles.text, isShown && styles.shownText]}>{name}</Text>
                </Touchable>
              );
            })}
          </View>
        ))}
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  list: {
    width: 230,
    borderRightWidth: UI.borderWidth,
    borderRightColor: colors.borderGrey,
    backgroundColor: colors.grey000,
  },
  head: { padding: 12, gap: 8 },
  look: { paddingHorizontal: 0 },
  group: { paddingBottom: 8 },
  title: { paddingHorizontal: 16, paddingVertical: 6, color: colors.grey900, fontWeight: UI.fontWeights.semiBold },
  story: { minHeight: 44, paddingHorizontal: 28, justifyContent: 'center' },
  shown: { backgroundColor: colors.green100 },
  text: { color: colors.grey800, fontSize: 13 },
  shownText: { color: colors.green700 },
});

/*
 * Joins the list of stories, the preview and the two panels around one place, which names the
 * group, the story and the look. ShownStory renders the story with knobs and a logger; edits come
 * back into its state and cause the next render, while callbacks add to the log. Its key is made
 * of group and story, so another story starts without edits and with an empty log, whereas
 * switching the look keeps both.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { colors, UI } from '../components/theme';
import { ActionsPanel, type LoggedAction } from './ActionsPanel';
import { catalogue } from './catalogue';
import { KnobsPanel } from './KnobsPanel';
import { type Edits, type Knob, readKnobs } from './knobs';
import { StoryList } from './StoryList';
import { StoryPreview } from './StoryPreview';
import { onPlace, type StoryPlace, startPlace } from './storyAddress';

/**
 * With an empty catalogue the optional chaining avoids a throw, and ShownStory then finds no group
 * and draws nothing.
 */
const firstPlace = (): StoryPlace => ({
  group: catalogue[0]?.title ?? '',
  story: catalogue[0]?.stories[0]?.name ?? '',
  isRelooked: false,
});

/** Every control of the interface kit, with inputs that can be edited and a log of its callbacks. */
export function ComponentGallery() {
  const [place, setPlace] = useState(() => startPlace() ?? firstPlace());
  // What onPlace returns serves React as the clean-up of the effect.
  useEffect(() => onPlace(setPlace), []);
  return (
    <View style={styles.gallery}>
      <StoryList place={place} onChange={setPlace} />
      <ShownStory key={`${place.group}/${place.story}`} place={place} />
    </View>
  );
}

const LONGEST_LOG = 50;
/** Below this width of the window, the panels stand under the story. */
const ROOM_FOR_PANELS = 1280;

function ShownStory({ place }: { place: StoryPlace }) {
  const [edits, setEdits] = useState<Edits>({});
  const [actions, setActions] = useState<readonly LoggedAction[]>([]);
  const isNarrow = useWindowDimensions().width < ROOM_FOR_PANELS;
  const group = catalogue.find(({ title }) => title === place.group);
  // An unknown story name falls back to the first story of the group; an unknown group leaves
  // nothing to show.
  const story = group?.stories.find(({ name }) => name === place.story) ?? group?.stories[0];
  // This return has to stay below the hooks, which must run in the same order on every render.
  if (!group || !story) return null;

  const { knobs, read } = readKnobs(edits);
  // Works from the former log, so two calls within one batch are both kept.
  const action =
    (name: string) =>
    (...args: unknown[]) =>
      setActions((logged) => [{ name, args }, ...logged].slice(0, LONGEST_LOG));
  // Called as a plain function, not mounted as a component: `read` fills up during this call and
  // must be complete before KnobsPanel gets it below.
  const shown = story.render({ knobs, action });
  // Edits are held by label, so two knobs of one story with the same label would share a value.
  const edit = ({ label }: Knob, value: unknown) => setEdits((former) => ({ ...former, [label]: value }));

  return (
    <View style={[styles.story, isNarrow && styles.stacked]}>
      <StoryPreview frames={group.frames} isRelooked={place.isRelooked}>
        {shown}
      </StoryPreview>
      <View role="complementary" style={isNarrow ? styles.panelsBelow : styles.panelsBeside}>
        <KnobsPanel knobs={read} onEdit={edit} />
        <ActionsPanel actions={actions} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  gallery: { flex: 1, flexDirection: 'row', backgroundColor: colors.white },
  story: { flex: 1, flexDirection: 'row' },
  stacked: { flexDirection: 'column' },
  panelsBeside: {
    width: 260,
    borderLeftWidth: UI.borderWidth,
    borderLeftColor: colors.borderGrey,
    backgroundColor: colors.grey000,
  },
  panelsBelow: {
    height: 220,
    flexDirection: 'row',
    borderTopWidth: UI.borderWidth,
    borderTopColor: colors.borderGrey,
    backgroundColor: colors.grey000,
  },
});

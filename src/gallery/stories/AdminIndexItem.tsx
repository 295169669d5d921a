/*
 * Shows one row of the admin index in several states: with actions, with side contents, at a
 * nested level and deleted. Titles, colours and flags are read from knobs on each render, so they
 * can be changed while a story is open, and the value given in the code is only the starting one.
 * Handlers go to the action tool. Props that a story leaves out fall back to the component's own
 * defaults.
 */
import { AdminIndexItem } from '../../components/adminIndex/AdminIndexItem';
import { Text } from '../../components/Text';
import { colors } from '../../components/theme';
import { CenteredFrame } from '../frames';
import type { StoryGroup } from '../story';

/**
 * These arrays are built once and shared by several stories. Elements in an array need a key, even
 * when there is only one.
 */
const left = [<Text key="left">À gauche</Text>];
const right = [<Text key="right">À droite</Text>];

export default {
  title: 'AdminIndexItem',
  frames: [CenteredFrame],
  stories: [
    {
      name: 'Default',
      // The fullest case: both sides filled and three handlers given, with the two flags open to
      // change.
      render: ({ knobs, action }) => (
        <AdminIndexItem
          title={knobs.text('title', 'Shampooing doux')}
          color={knobs.text('color', colors.statsBlue)}
          isRootTreeStyle={knobs.boolean('isRootTreeStyle', true)}
          isDeleted={knobs.boolean('isDeleted', false)}
          additionnalContentsLeftSide={left}
          additionnalContentsRightSide={right}
          onEdit={action('onEdit')}
          onDelete={action('onDelete')}
          onDuplicate={action('onDuplicate')}
        />
      ),
    },
    {
      name: 'With actions',
      // Passes neither isRootTreeStyle nor isDeleted, so the row takes the component's defaults
      // for both.
      render: ({ knobs, action }) => (
        <AdminIndexItem
          title={knobs.text('title', 'Masque réparateur')}
          color={knobs.text('color', colors.red600)}
          onEdit={action('onEdit')}
          onDelete={action('onDelete')}
        />
      ),
    },
    {
      name: 'No root tree level',
      // The knob starts at false here and at true in the default story, which lets the two styles
      // be compared without touching a knob.
      render: ({ knobs }) => (
        <AdminIndexItem
          title={knobs.text('title', 'Brosse plate')}
          color={knobs.text('color', colors.black)}
          isRootTreeStyle={knobs.boolean('isRootTreeStyle', false)}
        />
      ),
    },
    {
      name: 'Additionnal information left side',
      render: ({ knobs }) => (
        <AdminIndexItem
          title={knobs.text('title', 'Vernis à ongles')}
          color={knobs.text('color', colors.pink)}
          additionnalContentsLeftSide={left}
        />
      ),
    },
    {
      name: 'Additionnal information right side',
      render: ({ knobs }) => (
        <AdminIndexItem
          title={knobs.text('title', 'Huile de massage')}
          color={knobs.text('color', colors.yellow400)}
          additionnalContentsRightSide={right}
        />
      ),
    },
    {
      name: 'Deleted',
      // Starts as deleted and keeps the right side filled, so the deleted look can be seen
      // together with extra content.
      render: ({ knobs }) => (
        <AdminIndexItem
          title={knobs.text('title', 'Crème de jour')}
          color={knobs.text('color', colors.white)}
          isDeleted={knobs.boolean('isDeleted', true)}
          additionnalContentsRightSide={right}
        />
      ),
    },
  ],
} satisfies StoryGroup;

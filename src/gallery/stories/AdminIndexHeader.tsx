/*
 * Shows the admin index header once with all of its handlers and side contents, then once for each
 * part alone. A story turns a part on by passing its prop, so a story with a single handler shows
 * what that handler adds to the bare header. Handlers come from the action tool, named after the
 * prop they stand in for, and the side contents come from one small helper.
 */
import { AdminIndexHeader } from '../../components/adminIndex/AdminIndexHeader';
import { Text } from '../../components/Text';
import type { StoryGroup } from '../story';

/**
 * Each word serves as its own React key, so the words of one call must differ: texts('To', 'The',
 * 'Left') gives three elements keyed To, The and Left.
 */
const texts = (...words: string[]) => words.map((word) => <Text key={word}>{word}</Text>);

export default {
  title: 'AdminIndexHeader',
  stories: [
    {
      name: 'Default',
      // Leaves isDisplayingDeleted out, so the component's own default applies here, unlike in the
      // two stories that set it.
      render: ({ action }) => (
        <AdminIndexHeader
          onCreatePress={action('onCreatePress')}
          onExportPress={action('onExportPress')}
          onSearchQueryChange={action('onSearchQueryChange')}
          onSortPress={action('onSortPress')}
          onToggleShowDeleted={action('onToggleShowDeleted')}
          onSynchronize={action('onSynchronize')}
          onScan={action('onScan')}
          additionnalContentsLeftSide={texts('Left')}
          additionnalContentsRightSide={texts('Right')}
        />
      ),
    },
    { name: 'Export', render: ({ action }) => <AdminIndexHeader onExportPress={action('onExportPress')} /> },
    {
      name: 'Search',
      render: ({ action }) => <AdminIndexHeader onSearchQueryChange={action('onSearchQueryChange')} />,
    },
    { name: 'Sort', render: ({ action }) => <AdminIndexHeader onSortPress={action('onSortPress')} /> },
    { name: 'Create', render: ({ action }) => <AdminIndexHeader onCreatePress={action('onCreatePress')} /> },
    {
      name: 'HideDeleted',
      // The flag is a fixed value, so the toggle calls its handler but the prop stays false; the
      // opposite state has its own story.
      render: ({ action }) => (
        <AdminIndexHeader isDisplayingDeleted={false} onToggleShowDeleted={action('onToggleShowDeleted')} />
      ),
    },
    {
      name: 'DisplayDeleted',
      render: ({ action }) => (
        <AdminIndexHeader isDisplayingDeleted onToggleShowDeleted={action('onToggleShowDeleted')} />
      ),
    },
    { name: 'Synchronize', render: ({ action }) => <AdminIndexHeader onSynchronize={action('onSynchronize')} /> },
    { name: 'Scan', render: ({ action }) => <AdminIndexHeader onScan={action('onScan')} /> },
    {
      name: 'Additionnal actions left',
      render: () => <AdminIndexHeader additionnalContentsLeftSide={texts('To', 'The', 'Left')} />,
    },
    {
      name: 'Additionnal actions Right',
      render: () => <AdminIndexHeader additionnalContentsRightSide={texts('To', 'The', 'Right')} />,
    },
  ],
} satisfies StoryGroup;

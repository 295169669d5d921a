/*
 * Shows the heading of a set of items, from a version with nearly every prop open to change down
 * to versions that show one feature each. Two helpers take the story's tools and return the title
 * and the common handlers, so the stories that use them stay alike. They are called inside render,
 * which is when the tools exist.
 */
import { AdminIndexItemsSet } from '../../components/adminIndex/AdminIndexItemsSet';
import { Text } from '../../components/Text';
import { CenteredFrame } from '../frames';
import type { StoryGroup, StoryTools } from '../story';

/**
 * Uses the same knob name and starting title in each story.
 */
const titleOf = ({ knobs }: StoryTools) => knobs.text('title', 'Paquet de chips');

/**
 * Returns props ready to spread. Restoring and collapsing are left out, because only some stories
 * pass handlers for them.
 */
const actionsOf = ({ action }: StoryTools) => ({
  onAdd: action('onAdd'),
  onDelete: action('onDelete'),
  onEdit: action('onEdit'),
  onSort: action('onSort'),
  onDuplicate: action('onDuplicate'),
});

const side = [<Text key="side">Contenu</Text>];

export default {
  title: 'AdminIndexItemsSet',
  frames: [CenteredFrame],
  stories: [
    {
      name: 'Default',
      // A label knob left empty gives a falsy text, which || turns into undefined. The prop then
      // counts as not passed, and the component's default label can apply instead of an empty one.
      render: (tools) => {
        const { knobs, action } = tools;
        return (
          <AdminIndexItemsSet
            title={titleOf(tools)}
            isCollapsable={knobs.boolean('isCollapsable', true)}
            isCollapsed={knobs.boolean('isCollapsed', true)}
            isDeleted={knobs.boolean('isDeleted', false)}
            addLabel={knobs.text('addLabel') || undefined}
            deleteLabel={knobs.text('deleteLabel') || undefined}
            duplicateLabel={knobs.text('duplicateLabel') || undefined}
            editLabel={knobs.text('editLabel') || undefined}
            restoreLabel={knobs.text('restoreLabel') || undefined}
            sortLabel={knobs.text('sortLabel') || undefined}
            additionnalContentsLeftSide={knobs.object('additionnalContentsLeftSide', [])}
            additionnalContentsRightSide={knobs.object('additionnalContentsRightSide', [])}
            {...actionsOf(tools)}
            onRestore={action('onRestore')}
            onToggleCollapsed={action('onToggleCollapsed')}
          />
        );
      },
    },
    {
      name: 'Collapsable',
      // No toggle handler is passed, so the collapsed state changes through its knob.
      render: (tools) => (
        <AdminIndexItemsSet
          title={titleOf(tools)}
          isCollapsable={tools.knobs.boolean('isCollapsable', true)}
          isCollapsed={tools.knobs.boolean('isCollapsed', false)}
        />
      ),
    },
    {
      name: 'Additionnal contents left',
      render: (tools) => <AdminIndexItemsSet title={titleOf(tools)} additionnalContentsLeftSide={side} />,
    },
    {
      name: 'Additionnal contents right',
      render: (tools) => <AdminIndexItemsSet title={titleOf(tools)} additionnalContentsRightSide={side} />,
    },
    { name: 'Actions', render: (tools) => <AdminIndexItemsSet title={titleOf(tools)} {...actionsOf(tools)} /> },
    {
      name: 'Deleted',
      // Passes onRestore without the common handlers, so that the deleted state is seen with that
      // one action.
      render: (tools) => (
        <AdminIndexItemsSet
          title={titleOf(tools)}
          isDeleted={tools.knobs.boolean('isDeleted', true)}
          onRestore={tools.action('onRestore')}
        />
      ),
    },
  ],
} satisfies StoryGroup;

/*
 * Shows AdminIndex put together from a real header and a single item in place of a full list. The
 * title of the item can be edited, and creating and editing go to the log.
 */
import { AdminIndex } from '../../components/adminIndex/AdminIndex';
import { AdminIndexHeader } from '../../components/adminIndex/AdminIndexHeader';
import { AdminIndexItem } from '../../components/adminIndex/AdminIndexItem';
import type { StoryGroup } from '../story';

export default {
  title: 'AdminIndex',
  stories: [
    {
      name: 'Default',
      // Header and list are handed over as ready elements, so their callbacks are bound here and
      // do not pass through AdminIndex.
      render: ({ knobs, action }) => (
        <AdminIndex
          headerComponent={<AdminIndexHeader onCreatePress={action('onCreatePress')} />}
          itemsListComponent={
            <AdminIndexItem isRootTreeStyle title={knobs.text('title', 'Dix visites')} onEdit={action('onEdit')} />
          }
        />
      ),
    },
  ],
} satisfies StoryGroup;

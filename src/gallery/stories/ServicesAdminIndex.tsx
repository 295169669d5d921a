/*
 * Renders the services admin inside a SamplePage that receives the sample services through its
 * business prop. The table of calls names what the page triggers for the action log.
 */
import {
  userDeletedService,
  userDeletedServiceSet,
  userRestoredService,
  userRestoredServiceSet,
} from '../../catalogue/services/actions';
import { ServicesAdmin } from '../../catalogue/services/admin/ServicesAdmin';
import { SamplePage } from '../SamplePage';
import { services } from '../sampleSalon';
import type { StoryGroup } from '../story';

/**
 * A key with an id name added stands for a narrower call: 'SortServices' is logged as onSortPress,
 * and 'SortServices serviceSetId' as onSetSort.
 */
const calls = {
  'Service serviceSetId': 'onServiceCreate',
  'Service serviceSetId serviceId': 'onServiceEdit',
  [userDeletedService.type]: 'onServiceDelete',
  [userRestoredService.type]: 'onServiceRestore',
  ServiceSet: 'onSetCreate',
  'ServiceSet serviceSetId': 'onSetEdit',
  [userDeletedServiceSet.type]: 'onSetDelete',
  [userRestoredServiceSet.type]: 'onSetRestore',
  SortServices: 'onSortPress',
  'SortServices serviceSetId': 'onSetSort',
};

export default {
  title: 'ServicesAdminIndex',
  stories: [
    {
      name: 'Default',
      render: ({ action }) => (
        <SamplePage action={action} business={{ services }} calls={calls}>
          <ServicesAdmin />
        </SamplePage>
      ),
    },
  ],
} satisfies StoryGroup;

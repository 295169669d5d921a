import { userDeletedCure, userRestoredCure } from '../../vouchers/actions';
import { CuresAdmin } from '../../vouchers/admin/CuresAdmin';
import { businessCuresHaveChanged } from '../../vouchers/cures';
import { SamplePage } from '../SamplePage';
import { cures } from '../sampleSalon';
import type { StoryGroup } from '../story';

const calls = {
  Cure: 'onCureCreate',
  'Cure cureId': 'onCureEdit',
  [userDeletedCure.type]: 'onCureDelete',
  [userRestoredCure.type]: 'onCureRestore',
  SortCures: 'onSortPress',
};

export default {
  title: 'CuresAdminIndex',
  stories: [
    {
      name: 'Default',
      render: ({ action }) => (
        <SamplePage action={action} records={[businessCuresHaveChanged({ cures })]} calls={calls}>
          <CuresAdmin />
        </SamplePage>
      ),
    },
  ],
} satisfies StoryGroup;

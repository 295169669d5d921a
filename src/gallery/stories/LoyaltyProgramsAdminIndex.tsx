import { userDeletedLoyaltyProgram, userRestoredLoyaltyProgram } from '../../vouchers/actions';
import { LoyaltyProgramsAdmin } from '../../vouchers/admin/LoyaltyProgramsAdmin';
import { businessLoyaltyProgramsHaveChanged } from '../../vouchers/loyaltyPrograms';
import { SamplePage } from '../SamplePage';
import { loyaltyPrograms } from '../sampleSalon';
import type { StoryGroup } from '../story';

const calls = {
  LoyaltyProgram: 'onLoyaltyProgramCreate',
  'LoyaltyProgram loyaltyProgramId': 'onLoyaltyProgramEdit',
  [userDeletedLoyaltyProgram.type]: 'onLoyaltyProgramDelete',
  [userRestoredLoyaltyProgram.type]: 'onLoyaltyProgramRestore',
  SortLoyaltyPrograms: 'onSortPress',
};

export default {
  title: 'LoyaltyProgramsAdminIndex',
  stories: [
    {
      name: 'Default',
      render: ({ action }) => (
        <SamplePage action={action} records={[businessLoyaltyProgramsHaveChanged({ loyaltyPrograms })]} calls={calls}>
          <LoyaltyProgramsAdmin />
        </SamplePage>
      ),
    },
  ],
} satisfies StoryGroup;

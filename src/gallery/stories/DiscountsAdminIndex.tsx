import { userDeletedDiscount, userRestoredDiscount } from '../../vouchers/actions';
import { DiscountsAdmin } from '../../vouchers/admin/DiscountsAdmin';
import { businessDiscountsHaveChanged } from '../../vouchers/discounts';
import { SamplePage } from '../SamplePage';
import { discounts } from '../sampleSalon';
import type { StoryGroup } from '../story';

const calls = {
  Discount: 'onDiscountCreate',
  'Discount discountId': 'onDiscountEdit',
  [userDeletedDiscount.type]: 'onDiscountDelete',
  [userRestoredDiscount.type]: 'onDiscountRestore',
  SortDiscounts: 'onSortPress',
};

export default {
  title: 'DiscountsAdminIndex',
  stories: [
    {
      name: 'Default',
      render: ({ action }) => (
        <SamplePage action={action} records={[businessDiscountsHaveChanged({ discounts })]} calls={calls}>
          <DiscountsAdmin />
        </SamplePage>
      ),
    },
  ],
} satisfies StoryGroup;

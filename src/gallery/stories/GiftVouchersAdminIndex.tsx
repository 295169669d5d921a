import { userDeletedGiftVoucher, userRestoredGiftVoucher } from '../../vouchers/actions';
import { GiftVouchersAdmin } from '../../vouchers/admin/GiftVouchersAdmin';
import { businessGiftVouchersHaveChanged } from '../../vouchers/giftVouchers';
import { SamplePage } from '../SamplePage';
import { giftVouchers } from '../sampleSalon';
import type { StoryGroup } from '../story';

const calls = {
  GiftVoucher: 'onGiftVoucherCreate',
  'GiftVoucher giftVoucherId': 'onGiftVoucherEdit',
  [userDeletedGiftVoucher.type]: 'onGiftVoucherDelete',
  [userRestoredGiftVoucher.type]: 'onGiftVoucherRestore',
  SortGiftVouchers: 'onSortPress',
};

/** In France the page would also lead to an account for online payment. */
const business = { countryCode: 'BE' };

export default {
  title: 'GiftVouchersAdminIndex',
  stories: [
    {
      name: 'Default',
      render: ({ action }) => (
        <SamplePage
          action={action}
          business={business}
          records={[businessGiftVouchersHaveChanged({ giftVouchers })]}
          calls={calls}
        >
          <GiftVouchersAdmin />
        </SamplePage>
      ),
    },
  ],
} satisfies StoryGroup;

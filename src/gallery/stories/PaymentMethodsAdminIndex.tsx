/*
 * Renders the payment methods admin inside a SamplePage filled with the sample salon's methods.
 * The table of calls gives the story's action names for what the page triggers.
 */
import { deletePaymentMethod, restorePaymentMethod } from '../../catalogue/paymentMethods/actions';
import { PaymentMethodsAdmin } from '../../catalogue/paymentMethods/PaymentMethodsAdmin';
import { businessPaymentMethodsHaveChanged } from '../../catalogue/paymentMethods/state';
import { SamplePage } from '../SamplePage';
import { paymentMethods } from '../sampleSalon';
import type { StoryGroup } from '../story';

/**
 * The two keys read from .type follow their action creators if those strings change; the other
 * keys are literals and have to be kept in step by hand.
 */
const calls = {
  AddPaymentMethod: 'onCreatePaymentMethod',
  'EditPaymentMethod paymentMethodId': 'onEditPaymentMethod',
  [deletePaymentMethod.type]: 'onDeletePaymentMethod',
  [restorePaymentMethod.type]: 'onRestorePaymentMethod',
  SortPaymentMethods: 'onSortPress',
};

export default {
  title: 'PaymentMethodsAdminIndex',
  stories: [
    {
      name: 'Default',
      render: ({ action }) => (
        <SamplePage action={action} records={[businessPaymentMethodsHaveChanged({ paymentMethods })]} calls={calls}>
          <PaymentMethodsAdmin />
        </SamplePage>
      ),
    },
  ],
} satisfies StoryGroup;

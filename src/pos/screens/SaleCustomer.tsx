import { memo } from 'react';
import { useDispatch, useSelector } from 'react-redux';
import { currentBusinessDefaultCountry } from '../../core/business/selectors';
import { CustomerPrompt } from '../../customers/prompt/CustomerPrompt';
import { userUpdatedReceiptCustomer } from '../sale/actions';
import { currentReceiptCustomer, gainOfSale } from '../sale/selectors';

/** The customer of the sale at hand. */
export const SaleCustomer = memo(function SaleCustomer() {
  const dispatch = useDispatch();
  const defaultCountry = useSelector(currentBusinessDefaultCountry);
  const { customer, phoneCountry = defaultCountry } = useSelector(currentReceiptCustomer);
  return (
    <CustomerPrompt
      isSale
      gainOf={gainOfSale}
      canEdit
      customer={customer}
      customerPhoneCountry={phoneCountry}
      setCustomer={(changed, country = phoneCountry, customerWas) =>
        dispatch(
          userUpdatedReceiptCustomer({
            customer: changed && { ...changed, phoneCountry: country },
            phoneCountry: country,
            isPicked: customerWas !== undefined,
            shownCards: customer?.loyalty,
          }),
        )
      }
      setCustomerPhoneCountry={(country) =>
        dispatch(userUpdatedReceiptCustomer({ customer, phoneCountry: country, shownCards: customer?.loyalty }))
      }
    />
  );
});

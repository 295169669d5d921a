import { useState } from 'react';
import { useDispatch, useSelector, useStore } from 'react-redux';
import { Checkbox } from '../../components/Checkbox';
import { InputsRow } from '../../components/inputs/InputsRow';
import { currentBusinessDefaultCountry } from '../../core/business/selectors';
import { secondRouteHasChanged } from '../../core/globalUI/state';
import type { State } from '../../core/store/state';
import { CustomerPrompt } from '../../customers/prompt/CustomerPrompt';
import type { Customer } from '../../customers/records';
import type { Country } from '../../helpers/countries';
import { userRequestedUpdateReceiptLineItem } from '../sale/actions';
import { currentReceiptLines, gainOfSale } from '../sale/selectors';

/** A package can be bought for somebody else. The box only shows or hides for whom. */
export function CureCustomer({ lineIndex, isForAnother }: { lineIndex: number; isForAnother: boolean }) {
  const dispatch = useDispatch();
  const [isShown, setIsShown] = useState(isForAnother);
  const openWindow = () => {
    const close = () => dispatch(secondRouteHasChanged(null));
    const props = { lineIndex, onChosen: close, validate: close, dismiss: close };
    dispatch(secondRouteHasChanged({ component: CureCustomerField, props }));
  };
  return (
    <>
      <InputsRow>
        <Checkbox
          localizedLabel="pos/sale/line/otherCureCustomerCheckBox"
          checked={isShown}
          onPress={() => setIsShown(!isShown)}
        />
      </InputsRow>
      {isShown && <CureCustomerField lineIndex={lineIndex} openWindow={openWindow} />}
    </>
  );
}

interface CureCustomerFieldProps {
  lineIndex: number;
  /** The field only leads to the window in which the customer is chosen. */
  openWindow?: () => void;
  /** Another customer was taken. */
  onChosen?: () => void;
}

function CureCustomerField({ lineIndex, openWindow, onChosen }: CureCustomerFieldProps) {
  const dispatch = useDispatch();
  const store = useStore<State>();
  const held = useSelector((state: State) => currentReceiptLines(state)[lineIndex]?.cureCustomer);
  const defaultCountry = useSelector(currentBusinessDefaultCountry);
  // It can be chosen before there is a number.
  const [chosenCountry, setChosenCountry] = useState(defaultCountry);

  const change = (customer: Customer | null, country?: Country, customerWas?: Customer) => {
    const line = currentReceiptLines(store.getState())[lineIndex];
    if (!line?.cureId) return;
    const { cureId, title, vatRate, price } = line;
    const phoneCountry = country ?? held?.phoneCountry ?? chosenCountry;
    setChosenCountry(phoneCountry);
    const cureCustomer = customer && { ...customer, phoneCountry };
    dispatch(
      userRequestedUpdateReceiptLineItem({
        ...{ lineIndex, cureId, title: title ?? '', vatRate: vatRate ?? 0, price: price ?? 0 },
        quantity: line.quantity ?? 1,
        cureCustomerId: customer?.id ?? null,
        cureCustomer,
        cureCustomerWas: customerWas ? cureCustomer : line.cureCustomerWas,
        cureCustomerPhoneCountry: phoneCountry,
      }),
    );
    if (customer && customer.id !== held?.id) onChosen?.();
  };
  const { phoneCountry, ...customer } = held ?? {};
  return (
    <CustomerPrompt
      canEdit
      isSale
      gainOf={gainOfSale}
      cureCustomer
      customer={held ? customer : null}
      customerPhoneCountry={phoneCountry ?? chosenCountry}
      setCustomer={change}
      setCustomerPhoneCountry={(country) => change(held ? customer : null, country)}
      openWindowCureCustomer={openWindow}
    />
  );
}

import { useEffect, useRef, useState } from 'react';
import { StyleSheet, type View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { Autocomplete } from '../../components/inputs/Autocomplete';
import { useFieldFrame } from '../../components/inputs/fieldStyles';
import { TextInput } from '../../components/inputs/TextInput';
import { Text } from '../../components/Text';
import { Touchable } from '../../components/Touchable';
import { colors } from '../../components/theme';
import { currentBusinessDefaultCountry } from '../../core/business/selectors';
import { currentPromptHasChanged } from '../../core/globalUI/state';
import { useTranslate } from '../../i18n/translation';
import { businessLoyaltyPrograms } from '../../vouchers/loyaltyPrograms';
import { customersSelector, selectCustomerToEdit } from '../state';
import { CustomerMatchDetails } from './CustomerMatchDetails';
import type { CustomerPromptProps } from './CustomerPrompt';
import { createdCustomer, isKept, pickedCustomer, SEARCHED_FIELDS, withField } from './customer';

type Status = 'IDLE' | 'CHOOSING_CUSTOMER' | 'EDITING_CUSTOMER';

/** A tap beside the search may also close the form: the question comes only when it is still there. */
const PAUSE_BEFORE_QUESTION = 400;

/** The name of the customer, or the search for one. */
export function CustomerField({ askForPhone, ...props }: CustomerPromptProps & { askForPhone: () => void }) {
  const { customer, customerPhoneCountry, setCustomer, canEdit, isDisabled, editOrAddOnly, isSale = false } = props;
  const { cureCustomer = false, openWindowCureCustomer } = props;
  const dispatch = useDispatch();
  const translate = useTranslate();
  const frame = useFieldFrame();
  const customers = useSelector(customersSelector);
  const defaultCountry = useSelector(currentBusinessDefaultCountry);
  const programs = useSelector(businessLoyaltyPrograms);
  const offered = { programs, isSale, defaultCountry };

  const identity = customer && (customer.id ?? customer.createdAt ?? 'new');
  const [followed, setFollowed] = useState(identity);
  const [status, setStatus] = useState<Status>(customer ? 'IDLE' : 'CHOOSING_CUSTOMER');
  if (followed !== identity) {
    setFollowed(identity);
    if (status === 'CHOOSING_CUSTOMER' || !identity) setStatus('IDLE');
  }

  const openWindow = useRef<() => void>(undefined);
  openWindow.current = openWindowCureCustomer && (() => openWindowCureCustomer(props));
  const hasCustomer = Boolean(customer);
  useEffect(() => {
    if (!hasCustomer) openWindow.current?.();
  }, [hasCustomer]);

  // Whoever types goes on without another tap: with the phone of somebody new, else where the name stands.
  const name = useRef<View>(null);
  const goOn = useRef<() => void>(undefined);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the fields are there once the customer has changed
  useEffect(() => {
    goOn.current?.();
    goOn.current = undefined;
  }, [identity]);
  const backToName = () => name.current?.focus();

  const question = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(question.current), []);

  const pick = (customerId: string) => {
    const stored = customers?.get(customerId);
    if (!stored) return setCustomer(null, defaultCountry);
    const picked = pickedCustomer(customerId, stored, offered);
    goOn.current = backToName;
    setCustomer(picked.customer, picked.country, stored);
    // The till says what is due when it comes to paying.
    if (!isSale && !cureCustomer) dispatch(selectCustomerToEdit({ customerId }));
  };
  const create = (text: string) => {
    const country = customer ? defaultCountry : customerPhoneCountry;
    const created = createdCustomer(text, Date.now(), { ...offered, defaultCountry: country });
    goOn.current = created.customer.phone ? backToName : askForPhone;
    setCustomer(created.customer, created.country);
  };
  const askToCreate = (query: string | null) => {
    if (!query?.trim()) return;
    const prompt = {
      localizedText: 'vevent/customerPrompt/createText',
      localizedArgs: { query },
      actions: [
        { localizedText: 'vevent/customerPrompt/dismiss' },
        { localizedText: 'vevent/customerPrompt/createCustomer', onPress: () => create(query) },
      ],
    };
    question.current = setTimeout(() => dispatch(currentPromptHasChanged(prompt)), PAUSE_BEFORE_QUESTION);
  };
  const askWhatToChange = () =>
    dispatch(
      currentPromptHasChanged({
        localizedText: 'vevent/customerPrompt/editText',
        actions: [
          {
            localizedText: 'vevent/customerPrompt/chooseCustomer',
            onPress: () => setStatus('CHOOSING_CUSTOMER'),
          },
          { localizedText: 'vevent/customerPrompt/editCustomer', onPress: () => setStatus('EDITING_CUSTOMER') },
        ],
      }),
    );

  if (openWindowCureCustomer || (customer && status === 'IDLE' && canEdit && !editOrAddOnly)) {
    return (
      <Touchable ref={name} onPress={openWindow.current ?? askWhatToChange} style={[frame, styles.name]}>
        <Text numberOfLines={1} style={[styles.text, !customer?.name && styles.placeholder]}>
          {customer?.name || translate('vevent/placeholder/customer')}
        </Text>
      </Touchable>
    );
  }
  if (customer && (status !== 'CHOOSING_CUSTOMER' || !canEdit || editOrAddOnly)) {
    return (
      <TextInput
        value={customer.name ?? ''}
        onChangeText={(name) => setCustomer(withField(customer, { name }, Date.now()))}
        localizedPlaceholder="customer/placeholder/name"
        autoFocus={canEdit && !editOrAddOnly}
        disabled={!canEdit}
      />
    );
  }
  return (
    <Autocomplete
      localizedPlaceholder="vevent/placeholder/customer"
      source={customers}
      match={SEARCHED_FIELDS}
      filterResults={isKept}
      subtitleComponent={CustomerMatchDetails}
      value={customer?.name}
      autoFocus={Boolean(customer)}
      disabled={!canEdit || isDisabled}
      width={200}
      onFocusedWidth={420}
      onSelect={pick}
      onCreate={create}
      onBlur={askToCreate}
    />
  );
}

const styles = StyleSheet.create({
  name: { width: 200, paddingVertical: 0 },
  text: { fontSize: 14, color: colors.grey900 },
  placeholder: { color: colors.grey700 },
});

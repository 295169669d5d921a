import { useContext, useEffect, useRef, useState } from 'react';
import { StyleSheet, type TextInput, View } from 'react-native';
import { useSelector } from 'react-redux';
import { DeleteButton } from '../../components/buttons/DeleteButton';
import { Link } from '../../components/buttons/Link';
import { RowsAreDense } from '../../components/inputs/denseRows';
import { LocalizedText } from '../../components/LocalizedText';
import { colors } from '../../components/theme/colors';
import { businessHasNacrelleLoyalty, currentBusinessDefaultCountry } from '../../core/business/selectors';
import type { Country } from '../../helpers/countries';
import { businessLoyaltyPrograms } from '../../vouchers/loyaltyPrograms';
import { businessBlacklistedNumbers } from '../blacklist/state';
import { Comment } from '../Comment';
import { Consents } from '../Consents';
import { ContactRow } from '../ContactRow';
import { CustomerCures, type CustomerCuresProps } from '../cards/CustomerCures';
import { CustomerLoyalty } from '../cards/CustomerLoyalty';
import type { GainOf } from '../cards/CustomerLoyaltyItem';
import { formsHideBirthday, formsHideGender } from '../fieldSettings';
import { NacrelleLoyalty } from '../kitty/NacrelleLoyalty';
import { initializeLoyalty } from '../loyalty';
import { storedPhone } from '../phone';
import { RenderMoreInfo } from '../RenderMoreInfo';
import type { Customer } from '../records';
import { CustomerField } from './CustomerField';
import { withField } from './customer';

export interface CustomerPromptProps {
  /** The customer that the host holds, with the phone in the national form of `customerPhoneCountry`. */
  customer?: Customer | null;
  customerPhoneCountry: Country;
  /**
   * Receives every change. The country comes when the change sets one, the stored record when a customer was picked: the
   * host keeps it as `customerWas` until it saves.
   */
  setCustomer: (customer: Customer | null, country?: Country, customerWas?: Customer) => void;
  setCustomerPhoneCountry: (country: Country) => void;
  canEdit: boolean;
  /** The search is off, as while the form shows an absence. */
  isDisabled?: boolean;
  /** Phone and e-mail can be typed without a customer. */
  allowContactOnly?: boolean;
  /** A customer who is set can be corrected, not exchanged. */
  editOrAddOnly?: boolean;
  readOnly?: boolean;
  /** Opens the appointments of the customer. */
  showVevents?: (customerId: string) => void;
  isSale?: boolean;
  /** What the sale at hand adds to the customer's cards. */
  gainOf?: GainOf;
  /** Asks for whom a package is bought. */
  cureCustomer?: boolean;
  /** The field only opens a window in which the customer is chosen. */
  openWindowCureCustomer?: (props: CustomerPromptProps) => void;
  appliedCures?: CustomerCuresProps['appliedCures'];
}

/** The customer of a visit or a sale: found or made by one field, and corrected in place. */
export function CustomerPrompt(props: CustomerPromptProps) {
  const { customer = null, customerPhoneCountry, setCustomer, canEdit, isSale = false, cureCustomer = false } = props;
  const { isDisabled = false, allowContactOnly = false, readOnly = false } = props;
  const defaultCountry = useSelector(currentBusinessDefaultCountry);
  const programs = useSelector(businessLoyaltyPrograms);
  const isBirthdayHidden = useSelector(formsHideBirthday);
  const isGenderHidden = useSelector(formsHideGender);
  const hasKitty = Boolean(useSelector(businessHasNacrelleLoyalty));

  const change = (fields: Partial<Customer>) => setCustomer(withField(customer, fields, Date.now()));
  const changeBirthday = (part: Partial<NonNullable<Customer['birthday']>>) =>
    change({ birthday: { day: null, month: null, ...customer?.birthday, ...part } });

  const completeForSale = useRef(() => {
    if (isSale && customer?.id) {
      setCustomer({ ...customer, loyalty: initializeLoyalty(customer.loyalty, programs, true) });
    }
  });
  useEffect(() => completeForSale.current(), []);

  const phoneField = useRef<TextInput>(null);
  const isSomebody = Boolean(customer?.id || customer?.name);
  const contactIsDisabled = !canEdit || (!allowContactOnly && !isSomebody && isDisabled);
  return (
    <>
      <ContactRow
        label={cureCustomer ? 'pos/sale/line/otherCureCustomer' : undefined}
        name={<CustomerField {...props} askForPhone={() => phoneField.current?.focus()} />}
        phoneField={phoneField}
        country={customerPhoneCountry}
        setCountry={props.setCustomerPhoneCountry}
        phone={customer?.phone ?? ''}
        setPhone={(phone) => change({ phone })}
        email={customer?.email ?? ''}
        setEmail={(email) => change({ email })}
        disabled={contactIsDisabled}
      >
        {canEdit && customer && !props.editOrAddOnly && (
          <DeleteButton onPress={() => setCustomer(null, defaultCountry)} />
        )}
      </ContactRow>
      {customer && (
        <>
          <RenderMoreInfo
            hasCustomer
            isBirthdayHidden={isBirthdayHidden}
            isGenderHidden={isGenderHidden}
            gender={customer.gender}
            setGender={(gender) => change({ gender })}
            birthDay={String(customer.birthday?.day || '')}
            setDay={(day) => changeBirthday({ day: Number(day) })}
            birthMonth={String(customer.birthday?.month || '')}
            setMonth={(month) => changeBirthday({ month: Number(month) })}
            readOnly={!canEdit || readOnly}
          />
          {hasKitty && customer.id && (
            <NacrelleLoyalty customerId={customer.id} customerName={customer.name} readOnly={readOnly} />
          )}
          {!cureCustomer && (
            <CustomerDetails
              key={customer.id ?? 'new'}
              {...props}
              customer={customer}
              change={change}
              isSomebody={isSomebody}
            />
          )}
        </>
      )}
    </>
  );
}

interface CustomerDetailsProps extends CustomerPromptProps {
  customer: Customer;
  change: (fields: Partial<Customer>) => void;
  isSomebody: boolean;
}

function CustomerDetails({ customer, change, isSomebody, customerPhoneCountry, ...props }: CustomerDetailsProps) {
  const { canEdit, readOnly, gainOf, showVevents, appliedCures } = props;
  const { id, name, comment } = customer;
  const [isNoting, setIsNoting] = useState(false);
  const note = () => setIsNoting(true);
  const isDense = useContext(RowsAreDense);
  const bannedNumbers = useSelector(businessBlacklistedNumbers);
  const isBanned = bannedNumbers.has(storedPhone({ phone: customer.phone ?? '', country: customerPhoneCountry }));
  const cards = {
    loyalty: customer.loyalty,
    customerName: name,
    setLoyalty: (loyalty: Customer['loyalty']) => change({ loyalty }),
    readOnly,
    gainOf,
  };
  return (
    <>
      {name && (
        <Comment
          comment={comment}
          setComment={(typed) => change({ comment: typed })}
          isEdited={isNoting}
          edit={note}
          readOnly={!canEdit}
        />
      )}
      <CustomerLoyalty {...cards} showLoyaltyOnly />
      <CustomerCures cures={customer.cures} appliedCures={appliedCures} />
      <View style={[styles.links, isDense && styles.denseLinks]}>
        {id && showVevents && <Link text="vevent/label/showCustomerVevents" onPress={() => showVevents(id)} />}
        {canEdit && name && !comment && !isNoting && <Link text="customer/label/addComment" onPress={note} />}
        {isSomebody && !readOnly && <CustomerLoyalty {...cards} showLinkOnly />}
        {isBanned && <LocalizedText path="customer/blacklisted" style={styles.banned} />}
        <Consents {...customer} change={change} readOnly={readOnly} />
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  links: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', marginBottom: 25 },
  denseLinks: { marginBottom: 10 },
  banned: { paddingHorizontal: 20, color: colors.red600 },
});

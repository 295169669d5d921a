import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { Link } from '../../components/buttons/Link';
import { Checkbox } from '../../components/Checkbox';
import { Form } from '../../components/forms/Form';
import { useErrorInView } from '../../components/forms/useErrorInView';
import { ErrorMessage } from '../../components/messages/ErrorMessage';
import { businessHasNacrelleLoyalty } from '../../core/business/selectors';
import { currentBusinessId, currentPromptHasChanged } from '../../core/globalUI/state';
import type { State } from '../../core/store/state';
import { Comment } from '../Comment';
import { Consents } from '../Consents';
import { CustomerCures } from '../cards/CustomerCures';
import { CustomerLoyalty } from '../cards/CustomerLoyalty';
import { NacrelleLoyalty } from '../kitty/NacrelleLoyalty';
import type { Customer } from '../records';
import { currentCustomerId, customerProfileWasDeleted, customerSelector } from '../state';
import { CustomerTabs } from './CustomerTabs';
import { ProfileFields } from './ProfileFields';
import { useCustomerFile } from './useCustomerFile';

interface CustomerFormProps {
  customerId?: string;
  /** What was typed to find somebody who is new. */
  customerName?: string;
  selectedTab?: number;
  readOnly?: boolean;
  dismiss: () => void;
}

/** The file of a customer: who it is, and what they had, bought and still have to come. */
export function CustomerForm({ customerId: asked, ...props }: CustomerFormProps) {
  const customerId = useSelector((state: State) => currentCustomerId(state, { customerId: asked })) ?? asked;
  const customer = useSelector((state: State) => customerSelector(state, { customerId }));
  const [arrived, setArrived] = useState(customer && asked);
  if (customer && arrived !== asked) setArrived(asked);
  // Another customer, or one who arrives late, is another file. One who is merged meanwhile goes on in the same.
  return <OpenFile key={`${asked} ${arrived === asked}`} {...props} customerId={customerId} customer={customer} />;
}

/** The question about unsaved changes stays for a moment, so that people see that they were saved. */
const MOMENT = 500;

function OpenFile(props: CustomerFormProps & { customer?: Customer }) {
  const { customerId, customer, selectedTab, readOnly = false, dismiss } = props;
  const dispatch = useDispatch();
  const businessId = useSelector(currentBusinessId) ?? '';
  const hasKitty = useSelector(businessHasNacrelleLoyalty);
  const file = useCustomerFile(props);
  const { profile, change } = file;
  const [isNoting, setIsNoting] = useState(false);
  const note = () => setIsNoting(true);
  const isSomebody = !customerId || Boolean(customer?.name);

  /** Before another screen takes the place of the file. */
  const canLeave = (proceed: () => void) => {
    if (!file.hasChanges) return proceed();
    const saveFirst = (close?: () => void) => {
      if (!file.save()) return close?.();
      setTimeout(() => {
        close?.();
        proceed();
      }, MOMENT);
    };
    dispatch(
      currentPromptHasChanged({
        localizedText: 'ui/unsavedChanges/prompt',
        actions: [
          { localizedText: 'ui/unsavedChanges/discard', onPress: proceed },
          { localizedText: 'ui/unsavedChanges/save', dismissAsync: true, onPress: saveFirst },
        ],
      }),
    );
  };

  const askBeforeDeleting = (deletedId: string) => {
    const confirm = () => {
      dispatch(customerProfileWasDeleted({ businessId, customerId: deletedId }));
      dismiss();
    };
    dispatch(
      currentPromptHasChanged({
        localizedText: 'vevent/customerPrompt/delete',
        actions: [{ localizedText: 'actions/cancel' }, { localizedText: 'actions/delete', onPress: confirm }],
      }),
    );
  };

  const cards = { loyalty: file.cards, customerName: profile.name, setLoyalty: file.editCards, readOnly };
  const ban = (
    <Checkbox key="ban" checked={file.isBanned} localizedLabel="customer/blacklist" onPress={file.pressBan} />
  );
  const { frame, trySaving } = useErrorInView(file.error, () => file.save() && dismiss());
  return (
    <Form
      ref={frame}
      headerActions={[
        { icon: 'md-arrow-back', onPress: dismiss },
        ...(readOnly ? [] : [{ icon: 'md-checkmark' as const, isMain: true, onPress: trySaving }]),
      ]}
      footerLeftActions={[
        ...(readOnly ? [] : [ban]),
        ...(readOnly || !customerId
          ? []
          : [{ text: 'actions/deleteCustomer', isLink: true, onPress: () => askBeforeDeleting(customerId) }]),
      ]}
    >
      <ErrorMessage error={file.error} text={`customer/error/${file.error}`} style={styles.error} />
      <ProfileFields {...{ profile, change, readOnly, isSomebody }} isNew={!customerId} />
      {(!customerId || profile.name !== '') && (
        <Comment
          comment={profile.comment}
          setComment={(comment) => change({ comment })}
          isEdited={isNoting}
          edit={note}
          readOnly={readOnly}
        />
      )}
      {Boolean(hasKitty) && customerId && (
        <NacrelleLoyalty customerId={customerId} customerName={profile.name} readOnly={readOnly} />
      )}
      <CustomerLoyalty {...cards} showLoyaltyOnly />
      <CustomerCures cures={customer?.cures} />
      {isSomebody && (
        <View style={styles.consents}>
          {!readOnly && profile.name !== '' && !profile.comment && !isNoting && (
            <Link text="customer/label/addComment" onPress={note} />
          )}
          {!readOnly && <CustomerLoyalty {...cards} showLinkOnly />}
          <Consents {...profile} change={change} readOnly={readOnly} />
        </View>
      )}
      <CustomerTabs {...{ customerId, selectedTab, canLeave, readOnly }} name={profile.name} />
    </Form>
  );
}

const styles = StyleSheet.create({
  // Beside the buttons of the form.
  error: { marginBottom: 20, marginRight: 140 },
  consents: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', marginBottom: 20 },
});

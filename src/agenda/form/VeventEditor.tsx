import { DateTime } from 'luxon';
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { translateVeventComment, translateVeventTitle } from '../../calendar/onlineBookingTexts';
import type { FormRule } from '../../calendar/requests';
import { veventsSelector } from '../../calendar/state';
import { attachBarCodeListener, releaseBarCodeListener, type ScanCallback } from '../../catalogue/scanning/barcodes';
import { Form } from '../../components/forms/Form';
import { ROOM_FOR_BUTTONS } from '../../components/forms/FormHeader';
import type { FormAction } from '../../components/forms/formAction';
import { useErrorInView } from '../../components/forms/useErrorInView';
import { InputsRow } from '../../components/inputs/InputsRow';
import { TextInput } from '../../components/inputs/TextInput';
import { ErrorMessage } from '../../components/messages/ErrorMessage';
import { businessCalendarTypes } from '../../core/business/calendars';
import { hasPOS } from '../../core/business/countryGates';
import type { AgendaItem } from '../../core/modalScreens';
import { canOpen, openModal } from '../../core/modals';
import type { State } from '../../core/store/state';
import { CustomerPrompt } from '../../customers/prompt/CustomerPrompt';
import { parsePrice } from '../../helpers/prices';
import { getLanguage } from '../../i18n/locale';
import { useTranslate } from '../../i18n/translation';
import { customerBearsFees, isPartOfPrice, paidBy } from '../../onlinePayment/charges';
import { useCharge } from '../../onlinePayment/useCharge';
import { AbsenceSection } from '../attendance/AbsenceSection';
import { RruleEditor, RruleSummary } from '../date/RruleForm';
import { endArgs } from '../date/ruleEdits';
import { VeventDateRow } from '../date/VeventDateRow';
import { getPeopleCalendars, getResourcesCalendars, getTimeInterval } from '../selectors';
import { VeventStepRow } from '../steps/VeventStepRow';
import { getClipboard } from './clipboard';
import {
  stepStart,
  totalDuration,
  type VeventFormState,
  withAllDay,
  withDuration,
  withoutAbsence,
  withoutStep,
  withStart,
  withStep,
} from './formState';
import { receiptOfVisit } from './openVisit';
import { veventPaymentFooterActions } from './paymentFooter';
import { useVeventForm, type VeventFormControls } from './useVeventForm';
import { VeventLinks } from './VeventLinks';

interface VeventEditorProps {
  item: AgendaItem;
  initial: VeventFormState;
  readOnly: boolean;
  dismiss: () => void;
}

export function VeventEditor({ item, initial, readOnly, dismiss }: VeventEditorProps) {
  const controls = useVeventForm({ item, initial, dismiss });
  const { form, setRrule } = controls;
  const { frame, trySaving } = useErrorInView(controls.error, controls.save);
  const [openedRule, setOpenedRule] = useState<{ readonly former: FormRule | null } | null>(null);
  const footerLeftActions = useLeftActions(item, controls, readOnly);
  const online = usePaidOnline(item, form, readOnly);
  const footerRightActions = usePaymentActions(item, controls, readOnly, online);
  useWaitingCardPayment(item, controls, readOnly);
  useScannedProducts(readOnly || form.isFrozen ? undefined : controls.goToReceiptWithProduct);
  if (openedRule && form.rrule) {
    const close = () => setOpenedRule(null);
    return <RruleEditor {...openedRule} rrule={form.rrule} setRrule={setRrule} start={form.start} dismiss={close} />;
  }
  return (
    <Form
      ref={frame}
      headerActions={[
        { icon: 'md-arrow-back', onPress: dismiss },
        ...(readOnly
          ? []
          : [{ icon: 'md-checkmark' as const, isMain: true, onPress: trySaving, loading: controls.isBusy }]),
      ]}
      footerLeftActions={footerLeftActions}
      footerRightActions={footerRightActions}
      innerWrapperStyle={styles.body}
    >
      <VeventFields
        item={item}
        controls={controls}
        readOnly={readOnly}
        isPaid={online.isPaid}
        openRule={() => setOpenedRule({ former: form.rrule })}
      />
    </Form>
  );
}

/** With the cursor alone, a browser shows no more than the first line. */
const showWhole = (field: unknown) => {
  if (field instanceof HTMLElement) field.scrollIntoView({ block: 'nearest' });
};

interface VeventFieldsProps {
  item: AgendaItem;
  controls: VeventFormControls;
  readOnly: boolean;
  isPaid: boolean;
  openRule: () => void;
}

function VeventFields({ item, controls, readOnly, isPaid, openRule }: VeventFieldsProps) {
  const { form, change, setRrule, error } = controls;
  const dispatch = useDispatch();
  const translate = useTranslate();
  const language = useSelector(getLanguage) ?? 'fr';
  const canEdit = !readOnly && !form.isFrozen;
  const showVevents = (customerId: string) =>
    controls.warnBeforeLeave(() => dispatch(openModal('CustomerForm', { customerId, readOnly })));
  return (
    <>
      <ErrorMessage error={error} text={error ?? ''} textArgs={endArgs(form.rrule)} style={styles.error} />
      {(canEdit || form.customer?.id) && (
        <View style={styles.besideButtons}>
          <CustomerPrompt
            customer={form.customer}
            customerPhoneCountry={form.customerPhoneCountry}
            setCustomer={(customer, country, customerWas) =>
              change((former) => ({
                ...former,
                customer,
                customerPhoneCountry: country ?? former.customerPhoneCountry,
                customerWas: customer ? (customerWas ?? former.customerWas) : null,
              }))
            }
            setCustomerPhoneCountry={(customerPhoneCountry) =>
              change((former) => ({ ...former, customerPhoneCountry }))
            }
            canEdit={canEdit && controls.canEditCustomer}
            readOnly={readOnly}
            isDisabled={form.showAbsence}
            {...(canOpen('CustomerForm') && { showVevents })}
          />
        </View>
      )}
      <VeventDateRow
        start={form.start}
        setStart={(start) => change((former) => withStart(former, start))}
        duration={totalDuration(form)}
        setDuration={(minutes) => change((former) => withDuration(former, minutes))}
        allDay={form.allDay}
        setAllDay={(allDay) => change((former) => withAllDay(former, allDay))}
        rrule={form.rrule}
        setRrule={(rule) => {
          setRrule(rule);
          openRule();
        }}
        canEdit={canEdit}
        allowEndTimeEdition={!form.steps[0]?.service}
        allowRepeat={canEdit && !form.rrule && !form.carried.chargeId}
        bookedFromWeb={form.bookedFromWeb}
        isPaid={isPaid}
      />
      <RruleSummary rrule={form.rrule} setRrule={setRrule} {...(canEdit && { expand: openRule })} />
      {form.showAbsence ? <Absence controls={controls} /> : <Steps item={item} controls={controls} canEdit={canEdit} />}
      {!readOnly && <VeventLinks item={item} controls={controls} />}
      {form.showTitle && (
        <InputsRow label="vevent/label/title">
          <TextInput
            autoFocus={!form.title}
            value={translateVeventTitle(form.title, language) ?? ''}
            onChangeText={(title) => change((former) => ({ ...former, title }))}
            width={420}
            disabled={readOnly}
          />
        </InputsRow>
      )}
      {form.showComment && (
        <InputsRow label="vevent/label/comment">
          <TextInput
            autoFocus={!form.comment}
            ref={form.comment ? undefined : showWhole}
            value={translateVeventComment(form.comment, translate) ?? ''}
            onChangeText={(comment) => change((former) => ({ ...former, comment }))}
            multiline
            numberOfLines={5}
            width={420}
            disabled={readOnly}
          />
        </InputsRow>
      )}
    </>
  );
}

function Steps({ item, controls, canEdit }: { item: AgendaItem; controls: VeventFormControls; canEdit: boolean }) {
  const { form, change, error } = controls;
  const types = useSelector(businessCalendarTypes);
  const interval = useSelector(getTimeInterval);
  const { calendarId = '' } = item;
  const empty = { duration: interval, calendars: [calendarId].filter(Boolean) };
  return form.steps.map((step, index) => (
    <VeventStepRow
      key={index}
      step={step}
      setStep={(changed) => change((former) => withStep(former, changed, index))}
      removeStep={() => change((former) => withoutStep(former, index, empty))}
      index={index}
      stepsCount={form.steps.length}
      start={stepStart(form, index)}
      personDriven={types.get(calendarId || (step.calendars[0] ?? '')) !== 'resources'}
      canEdit={canEdit}
      canEditPrice={!step.steps?.some(({ price }) => price)}
      hasCalendarError={error === 'vevent/error/noCalendar'}
      neighbours={[form.steps[index - 1], form.steps[index + 1]]}
      edited={item}
    />
  ));
}

function Absence({ controls: { form, change } }: { controls: VeventFormControls }) {
  const people = useSelector(getPeopleCalendars);
  const resources = useSelector(getResourcesCalendars);
  if (!people) return null;
  return (
    <AbsenceSection
      peopleCalendars={people}
      resourcesCalendars={resources ?? people.clear()}
      allDay={form.allDay}
      setAllDay={(allDay) => change((former) => withAllDay(former, allDay))}
      steps={form.steps}
      setStep={(step, index) => change((former) => withStep(former, step, index))}
      reason={form.reason}
      setReason={(reason) => change((former) => ({ ...former, reason }))}
      absDuration={form.absDuration}
      setAbsDuration={(absDuration) => change((former) => ({ ...former, absDuration }))}
      onDelete={() => change(withoutAbsence)}
    />
  );
}

function useLeftActions(item: AgendaItem, controls: VeventFormControls, readOnly: boolean): FormAction[] {
  const { form, change } = controls;
  const clipboard = useSelector(getClipboard);
  if (readOnly) return [];
  const isPast = DateTime.now() > form.start;
  const isOpened = Boolean(item.id);
  const lock: FormAction = {
    text: 'vevent/label/locked',
    isActive: form.locked,
    activeColor: form.canToggleLock ? '#3C8C3C' : '#8FBF8F',
    onPress: () => form.canToggleLock && change((former) => ({ ...former, locked: !former.locked })),
  };
  const honored: FormAction[] = [
    {
      text: 'vevent/label/honored',
      isActive: form.honored === true,
      activeColor: '#45b4e3',
      onPress: () => controls.setHonored(true),
    },
    {
      text: 'vevent/label/notHonored',
      isActive: isPast && form.honored === false,
      activeColor: '#C81C34',
      isDeactived: !isPast,
      onPress: () => isPast && controls.setHonored(false),
    },
  ];
  const remove: FormAction = {
    onPress: controls.remove,
    confirm: {
      initialProps: { text: 'actions/delete', isDestructive: true },
      confirmProps: { text: 'actions/confirmDelete', isDestructive: true },
    },
  };
  return [
    ...(form.showAbsence ? [] : [lock]),
    ...(isOpened && !form.rrule && !form.isFrozen && !form.showAbsence ? honored : []),
    ...(isOpened ? [{ text: 'actions/copy', onPress: controls.copy }] : []),
    ...(isOpened && !form.isFrozen ? [{ text: 'actions/cut', onPress: controls.cut }] : []),
    ...(!isOpened && clipboard ? [{ text: 'actions/paste', onPress: controls.paste }] : []),
    ...(isOpened ? [remove] : []),
  ];
}

/** While the form is open, a scanned product is added to the sale of the visit. */
function useScannedProducts(sell: ScanCallback | undefined) {
  const current = useRef(sell);
  useEffect(() => {
    current.current = sell;
  });
  const isOn = sell !== undefined;
  useEffect(() => {
    if (!isOn) return;
    const listen: ScanCallback = (...scanned) => current.current?.(...scanned);
    attachBarCodeListener(listen);
    return () => releaseBarCodeListener(listen);
  }, [isOn]);
}

/** A visit of a day is cashed by its services. */
const canBeCashed = ({ isFrozen, rrule, steps }: VeventFormState): boolean =>
  isFrozen || (!rrule && (steps.length > 1 || Boolean(steps[0]?.service)));

/** A card has paid the visit and no receipt was made, as when a page closed: opened, the visit leads there at once. */
function useWaitingCardPayment({ id = '' }: AgendaItem, { goToPayment }: VeventFormControls, readOnly: boolean) {
  const hasRegister = useSelector(hasPOS);
  const stored = useSelector((state: State) => veventsSelector(state).get(id));
  const lead = useRef(!readOnly && hasRegister && stored?.tpeChargeIds && !stored.receipt ? goToPayment : undefined);
  useEffect(() => {
    lead.current?.();
    lead.current = undefined;
  }, []);
}

/** What was paid when the visit was booked, as the payment platform knows it. Once there is a receipt, nobody asks. */
function usePaidOnline({ id = '' }: AgendaItem, { isFrozen, honored }: VeventFormState, readOnly: boolean) {
  const stored = useSelector((state: State) => veventsSelector(state).get(id));
  const answer = useCharge(isFrozen || readOnly ? null : stored?.chargeId);
  const paid = answer.charge && stored ? paidBy(answer.charge, customerBearsFees([stored])) : 0;
  // A deposit can be a part of the price, and what is kept when nobody came is none of it.
  const isPaidAhead = paid > 0 && answer.charge && !isPartOfPrice(answer.charge) && honored !== false;
  return { ...answer, stored, paid, isPaid: Boolean(isFrozen ? stored?.chargeId : isPaidAhead) };
}

function usePaymentActions(
  item: AgendaItem,
  controls: VeventFormControls,
  readOnly: boolean,
  { stored, charge, paid, hasFailed, retry }: ReturnType<typeof usePaidOnline>,
): FormAction[] {
  const { form, goToReceipt, goToPayment, goToRefund } = controls;
  const dispatch = useDispatch();
  const hasRegister = useSelector(hasPOS);
  const receipt = useSelector((state: State) => receiptOfVisit(state, item));
  const { chargeId, isPrePayment, isDeposit, paymentMethod } = stored ?? {};
  if (form.showAbsence || (form.isFrozen && !canOpen('POSReceipt'))) return [];
  // What was charged, kept or given back when nobody came is settled.
  if (chargeId && form.honored === false && !form.isFrozen) return [];
  if (hasFailed) {
    const unknown = { text: 'common/alreadyPaid', arg: '?' };
    return [{ texts: [unknown] }, { text: 'ui/tryAgain', isMain: true, onPress: retry }];
  }
  const totalPrice = form.steps.reduce((sum, { price }) => sum + parsePrice(price), 0);
  const now = DateTime.now();
  return veventPaymentFooterActions({
    readOnly,
    isFrozen: form.isFrozen && hasRegister,
    hasPOS: hasRegister,
    hasPOSFunc: () => hasRegister && canBeCashed(form),
    totalPrice,
    onlinePaymentMethod: paymentMethod,
    onlinePaymentChargeId: chargeId,
    isDeposit: isDeposit ? 'partial' : null,
    isPrePayment,
    alreadyPaidAmount: paid,
    chargeLoaded: Boolean(charge),
    deposit: isDeposit ? paid : 0,
    remainingPriceToPay: totalPrice - paid,
    isPast: now > form.start,
    isMinOneWeekOld: now.diff(form.start, 'days').days >= 7,
    currentVevents: stored,
    goToReceipt: () => goToReceipt(),
    goToPayment,
    goToRefund,
    goToExistingReceipt: () => {
      if (!receipt) return;
      const ticket = openModal('POSReceipt', { periodId: receipt.periodId, receiptId: receipt.id, asRoute: true });
      controls.warnBeforeLeave(() => dispatch(ticket));
    },
  });
}

const styles = StyleSheet.create({
  // Each row keeps a distance below it. More of it would make small tablets scroll, until "Répéter" lies under a button.
  body: { paddingBottom: 0 },
  error: { marginBottom: 25 },
  besideButtons: { marginRight: ROOM_FOR_BUTTONS },
});

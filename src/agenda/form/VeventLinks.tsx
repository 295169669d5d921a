import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { CameraScanButton } from '../../catalogue/scanning/CameraScanButton';
import { Link } from '../../components/buttons/Link';
import { businessCalendarTypes } from '../../core/business/calendars';
import { useCameraReader } from '../../core/business/countryGates';
import { businessHasTimeClockModuleEnabledSelector } from '../../core/business/selectors';
import type { AgendaItem } from '../../core/modalScreens';
import { getAbsenceReasonNoWork } from '../../staff/absences/state';
import { canAddStep, proposedCalendars, withAbsence } from './formState';
import type { VeventFormControls } from './useVeventForm';

interface VeventLinksProps {
  item: AgendaItem;
  controls: VeventFormControls;
}

/** What a visit can have besides: more services, a title, a note; or it becomes an absence. */
export function VeventLinks({ item, controls: { form, change, goToReceiptWithProduct } }: VeventLinksProps) {
  const types = useSelector(businessCalendarTypes);
  const hasTimeClock = useSelector(businessHasTimeClockModuleEnabledSelector);
  const noWork = useSelector(getAbsenceReasonNoWork);
  const canScan = useSelector(useCameraReader) && !form.showAbsence && !form.isFrozen;
  const isExtensible = canAddStep(form) && !form.isFrozen;
  const isForAbsence =
    hasTimeClock &&
    !isExtensible &&
    !form.isFrozen &&
    !form.customer?.id &&
    !form.customer?.name &&
    !form.showAbsence &&
    types.get(item.calendarId ?? '') === 'people';
  const addStep = () =>
    change((former) => {
      const calendars = proposedCalendars(former.steps, (id) => types.get(id));
      return { ...former, steps: [...former.steps, { duration: 0, calendars }] };
    });
  const links: [text: string, isShown: boolean, onPress: () => void][] = [
    ['vevent/label/addService', isExtensible, addStep],
    ['vevent/label/addTitle', !form.showTitle, () => change((former) => ({ ...former, showTitle: true }))],
    ['vevent/label/addComment', !form.showComment, () => change((former) => ({ ...former, showComment: true }))],
    ['vevent/label/addAbsence', isForAbsence, () => change((former) => withAbsence(former, null))],
    [
      'veventForm/absence/noPeriodWork',
      isForAbsence,
      () => change((former) => withAbsence(former, noWork?.[0] ?? null)),
    ],
  ];
  const shown = links.filter(([, isShown]) => isShown);
  if (shown.length === 0 && !canScan) return null;
  return (
    <View style={styles.links}>
      {shown.map(([text, , onPress]) => (
        <Link key={text} text={text} onPress={onPress} />
      ))}
      {canScan && <CameraScanButton isText payload={{ onGoBack: goToReceiptWithProduct }} />}
    </View>
  );
}

const styles = StyleSheet.create({
  links: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', marginBottom: 25 },
});

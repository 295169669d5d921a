import type { DateTime } from 'luxon';
import { StyleSheet, View } from 'react-native';
import { useDispatch, useSelector, useStore } from 'react-redux';
import { masterRestricts } from '../../auth/accessCodes/selectors';
import { deleteVevent } from '../../calendar/actions';
import { translateVeventComment, translateVeventTitle } from '../../calendar/onlineBookingTexts';
import {
  RRULE_UPDATE_ALL,
  RRULE_UPDATE_FUTURE,
  RRULE_UPDATE_INSTANCE,
  type RruleUpdateType,
} from '../../calendar/requests';
import { rruleSentence } from '../../calendar/rruleSentence';
import { wayToSettle } from '../../calendar/wayToSettle';
import { Confirmation } from '../../components/buttons/Confirmation';
import { Link } from '../../components/buttons/Link';
import { Icon } from '../../components/Icon';
import { LocalizedText } from '../../components/LocalizedText';
import { Text } from '../../components/Text';
import { colors, UI } from '../../components/theme';
import { currentPromptHasChanged } from '../../core/globalUI/state';
import { canOpen, openModal } from '../../core/modals';
import type { State } from '../../core/store/state';
import { formatDate, parseDate } from '../../helpers/dates';
import { FALLBACK_LANGUAGE } from '../../i18n/languages';
import { getLanguage } from '../../i18n/locale';
import { useTranslate } from '../../i18n/translation';
import { type CustomerAppointment, listedRule } from './appointments';

interface CustomerVeventItemProps {
  appointment: CustomerAppointment;
  canLeave: (proceed: () => void) => void;
  readOnly: boolean;
  now: DateTime;
}

const STATUS_COLORS = { honored: '#45b4e3', notHonored: '#C81C34', passed: '#aaa', future: '#aaa' } as const;

const statusOf = ({ start, first: { honored } }: CustomerAppointment, now: DateTime): keyof typeof STATUS_COLORS => {
  if (start >= formatDate(now, 'isoMinute')) return 'future';
  return honored ? 'honored' : honored === false ? 'notHonored' : 'passed';
};

/** One visit, with the ways to change it and to take it off. */
export function CustomerVeventItem({ appointment, canLeave, readOnly, now }: CustomerVeventItemProps) {
  const { id, first, steps, stepIds, start, rrule } = appointment;
  const dispatch = useDispatch();
  const store = useStore<State>();
  const translate = useTranslate();
  const language = useSelector(getLanguage) ?? FALLBACK_LANGUAGE;
  const services = useSelector((state: State) => state.services);
  const needsCode = useSelector((state: State) => masterRestricts(state, 'canDeleteVevent'));
  const at = parseDate(start, 'isoMinute');
  const status = statusOf(appointment, now);
  const names = steps.flatMap(({ service }) => services.get(service ?? '')?.name ?? []);
  const note = translateVeventTitle(first.title, language) || translateVeventComment(first.comment, translate);
  const occurence = rrule && { occurence: start };

  const edit = () =>
    canLeave(() => {
      dispatch(openModal('VeventForm', { initialVevent: { id, sequence: stepIds, ...occurence } }));
    });
  const remove = (rruleUpdateType?: RruleUpdateType) => {
    const way = rrule ? undefined : wayToSettle(store.getState(), 'cancel', stepIds);
    if (way) {
      canLeave(() => dispatch(way));
      return;
    }
    dispatch(
      deleteVevent({
        veventId: id,
        initialSequence: stepIds,
        ...(rrule && { rruleUpdateType, initialOccurence: start }),
      }),
    );
  };
  const askWhatToRemove = () => {
    const choice = (text: string, type: RruleUpdateType) => ({
      localizedText: `vevent/rruleDeletePrompt/${text}`,
      onPress: () => remove(type),
    });
    dispatch(
      currentPromptHasChanged({
        localizedText: 'vevent/rruleDeletePrompt/text',
        actions: [
          choice('updateRrule', RRULE_UPDATE_ALL),
          choice('updateFuture', RRULE_UPDATE_FUTURE),
          choice('updateInstance', RRULE_UPDATE_INSTANCE),
        ],
      }),
    );
  };

  const startRemoving = () => (rrule ? askWhatToRemove() : remove());
  const askForCode = () => {
    const judged = (isAllowed: boolean) => {
      if (!isAllowed) return;
      dispatch(currentPromptHasChanged(null));
      startRemoving();
    };
    dispatch(
      currentPromptHasChanged({
        localizedText: 'accessCode/alert',
        accessCode: { typeOfCallBack: 'deleteVevent', callBackAfter: judged },
        actions: [{ localizedText: 'actions/cancel' }],
      }),
    );
  };

  return (
    <View style={styles.card}>
      <View style={styles.date}>
        <Text style={styles.bold}>{formatDate(at, 'shortWeekdayDateYear')}</Text>
        <LocalizedText path="vevent/preview/atTime" />
        <Text style={styles.bold}>{formatDate(at, 'LT')}</Text>
      </View>
      <View style={[styles.status, { backgroundColor: STATUS_COLORS[status] }]}>
        <LocalizedText path={`vevent/label/${status}`} style={styles.statusText} />
      </View>
      <View style={styles.content}>
        <View style={styles.services}>
          {first.newCustomer && <Icon name="user" size={16} color={colors.grey800} />}
          {first.selectedCalendars && <Icon name="ios-star" size={16} color={colors.grey800} />}
          <Text style={styles.names}>{names.join(' + ')}</Text>
        </View>
        {rrule && <Text style={styles.series}>{rruleSentence(listedRule(rrule), translate)}</Text>}
        {note && <Text style={styles.bold}>{note}</Text>}
      </View>
      {!readOnly && canOpen('VeventForm') && (
        <View style={styles.links}>
          <Link text="actions/edit" onPress={edit} />
          <Confirmation
            // The next date of a series asks for its own second press.
            key={start}
            initialProps={{ text: 'actions/delete' }}
            confirmProps={{ text: 'actions/confirmDelete' }}
            onPress={needsCode ? askForCode : startRemoving}
          >
            {(step) => <Link {...step} style={styles.remove} />}
          </Confirmation>
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: 16,
    marginBottom: 12,
    paddingVertical: 12,
    paddingHorizontal: 16,
    borderRadius: 5,
    backgroundColor: colors.white,
  },
  date: { flexDirection: 'row', gap: 4, width: 170 },
  bold: { fontWeight: UI.fontWeights.bold },
  status: { width: 84, paddingVertical: 4, borderRadius: 3 },
  statusText: { color: colors.white, fontSize: 12, fontWeight: UI.fontWeights.bold, textAlign: 'center' },
  content: { flex: 1, minWidth: 100, gap: 4 },
  services: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  names: { flexShrink: 1 },
  series: { color: colors.grey800 },
  links: { flexDirection: 'row', marginLeft: 'auto' },
  // The question takes two lines in the same place: a longer one would squeeze the names, and move from below the finger.
  remove: { width: 124, paddingVertical: 0, justifyContent: 'center' },
});

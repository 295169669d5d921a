/*
 * Draws the form in which one calendar is created or changed, and turns what was typed into a
 * store action. `draftOf` reads the store into plain form values, the inputs replace parts of that
 * draft, and `recordOf` turns it back into a record. Whether there is a `calendarId` decides how
 * it is saved: with it the opening draft and the edited one are compared and the changes
 * dispatched, without it the whole record goes out.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { useDispatch, useSelector, useStore } from 'react-redux';
import { calendarSkills } from '../../catalogue/services/formulas';
import { businessServicesTreeForSkills } from '../../catalogue/services/state';
import { Link } from '../../components/buttons/Link';
import { Checkbox } from '../../components/Checkbox';
import { RecordForm } from '../../components/forms/RecordForm';
import { InputsRow } from '../../components/inputs/InputsRow';
import { TextInput } from '../../components/inputs/TextInput';
import { Message } from '../../components/messages/Message';
import { ColorPicker } from '../../components/pickers/ColorPicker';
import { AddServiceButton } from '../../components/selects/AddServiceButton';
import { InlineMultiRelooked } from '../../components/selects/InlineMultiRelooked';
import type { SelectItem } from '../../components/selects/items';
import { type Described, serviceDetails } from '../../components/selects/serviceDetails';
import {
  getCalendar,
  getCalendarSet,
  userCreatedCalendar,
  userUpdatedCalendarInfo,
} from '../../core/business/calendars';
import { env } from '../../core/environment';
import { currentBusinessId, screenSize } from '../../core/globalUI/state';
import { openProfessionalPage } from '../../core/publicPages';
import type { State } from '../../core/store/state';
import { changedFields } from '../../helpers/changedFields';
import { editedList } from '../../helpers/lists';
import { useTranslate } from '../../i18n/translation';
import { useCollaboratorCodes } from './collaboratorCodes';

interface CalendarProps {
  calendarSetId: string;
  /** Absent of a new calendar. */
  calendarId?: string;
  /**
   * Called after saving, and also by the button that adds a service; on that way the draft is not
   * saved.
   */
  dismiss: () => void;
}

/**
 * An entry of the tree of skills. One with a `serviceId` is chosen under that id, any other under
 * its key in the tree, so `skills` can hold both kinds.
 */
type SkillItem = SelectItem & Described & { readonly serviceId?: string };

function draftOf(state: State, { calendarSetId, calendarId }: Pick<CalendarProps, 'calendarSetId' | 'calendarId'>) {
  const stored = getCalendar(state, { calendarSetId, calendarId });
  // Only a new calendar borrows the colour of its set. One that exists without a colour keeps
  // null, otherwise the form would show a colour that was never saved for it.
  const color = calendarId ? stored?.color : getCalendarSet(state, { calendarSetId })?.color;
  return {
    name: stored?.name ?? '',
    shortName: stored?.shortName ?? '',
    color: color ?? null,
    webHidden: Boolean(stored?.webHidden),
    collaboratorCode: stored?.collaboratorCode ?? '',
    /** Services, and the pauses of packages in which the calendar is busy. */
    skills: calendarId ? calendarSkills(state.services, calendarId) : [],
  };
}

/**
 * Turns the empty texts of `draftOf` back into absent fields: a short name of "" or "  " becomes
 * undefined. Both drafts pass through here before they are compared, so spaces typed into an empty
 * short name leave undefined on both sides.
 */
const recordOf = ({ shortName, collaboratorCode, ...draft }: ReturnType<typeof draftOf>) => ({
  ...draft,
  shortName: shortName.trim() || undefined,
  collaboratorCode: collaboratorCode || undefined,
});

/** Somebody of the staff, a cabin or a device: a column of the agenda, and what can be booked there. */
export function Calendar({ calendarSetId, calendarId, dismiss }: CalendarProps) {
  const dispatch = useDispatch();
  const translate = useTranslate();
  const store = useStore<State>();
  const skillsTree = useSelector((state: State) => businessServicesTreeForSkills(state, { peopleContext: true }));
  const { width = 0 } = useSelector(screenSize);
  // Read once and without subscribing, so later changes in the store don't overwrite what is being
  // typed. It must not follow the draft, as `save` needs the opening values for its comparison.
  const [initial] = useState(() => draftOf(store.getState(), { calendarSetId, calendarId }));
  const [draft, setDraft] = useState(initial);
  const [isNameMissing, setIsNameMissing] = useState(false);
  const { name, shortName, color, webHidden, skills, collaboratorCode } = draft;
  const usesCodes = useCollaboratorCodes(calendarSetId);
  // Merges into the latest draft and not into that of this render, so two changes in a row don't
  // undo each other.
  const change = (changes: Partial<typeof draft>) => setDraft((former) => ({ ...former, ...changes }));

  const save = () => {
    // The form stays open and nothing is dispatched. The error also asks for an empty name, so it
    // goes with the first letter typed.
    if (!name) return setIsNameMissing(true);
    if (calendarId) {
      const { skills: wanted, ...calendar } = changedFields(recordOf(initial), recordOf(draft));
      const present = calendarSkills(store.getState().services, calendarId);
      // Services may have changed in the store while the form was open, so the edit is worked out
      // from three lists: those at opening, those chosen and those held now. Without `skills`
      // among the changes, `services` stays undefined.
      const services = wanted && editedList({ loaded: initial.skills, wanted, present });
      dispatch(
        userUpdatedCalendarInfo({ initialCalendarSetId: calendarSetId, calendarSetId, calendarId, calendar, services }),
      );
    } else {
      // There is no stored record to compare with, so untouched fields go out too, such as the
      // colour taken from the set.
      const { skills: services, ...calendar } = recordOf(draft);
      dispatch(userCreatedCalendar({ calendarSetId, calendar, services }));
    }
    dismiss();
  };

  return (
    <RecordForm save={save} dismiss={dismiss} error={isNameMissing && !name && 'calendars/calendar/errors/missingName'}>
      <InputsRow label="calendars/calendar/labels/name">
        <TextInput width={500} value={name} autoFocus={!calendarId} onChangeText={(typed) => change({ name: typed })} />
      </InputsRow>
      <InputsRow label="services/service/labels/shortName">
        <TextInput width={500} value={shortName} onChangeText={(typed) => change({ shortName: typed })} />
      </InputsRow>
      <InputsRow label="calendars/calendar/labels/color">
        <ColorPicker color={color} setColor={(chosen) => change({ color: chosen })} />
      </InputsRow>
      <InputsRow label="calendars/calendar/labels/visibility">
        <Checkbox
          checked={webHidden}
          localizedLabel="calendars/calendar/labels/webHiddenForPros"
          onPress={() => change({ webHidden: !webHidden })}
        />
      </InputsRow>
      <InputsRow label="calendars/calendar/labels/services">
        <InlineMultiRelooked
          tree={skillsTree}
          value={skills}
          setValue={(chosen) => change({ skills: chosen })}
          getItemId={({ serviceId }: SkillItem, key) => serviceId ?? key}
          itemSubtitle={(item: SkillItem) => serviceDetails(item, translate).trim()}
          maxWidth={width - MARGINS}
          withButton={AddServiceButton}
          onButtonClick={dismiss}
        />
      </InputsRow>
      {env.proHostName ? <PicturesNote /> : null}
      {usesCodes && (
        <InputsRow largeLabel label="calendars/calendar/labels/collaboratorCode" wrapperStyle={styles.code}>
          <TextInput
            width={500}
            localizedPlaceholder="calendars/calendar/placeholder/collaboratorCode"
            value={collaboratorCode}
            onChangeText={(typed) => change({ collaboratorCode: typed })}
          />
        </InputsRow>
      )}
    </RecordForm>
  );
}

/** Pictures of the staff are added on the web site for professionals. */
function PicturesNote() {
  const businessId = useSelector(currentBusinessId);
  return (
    <Message
      localizedTitle="calendars/collaboratorsPicture"
      localizedText="calendars/addPictures"
      redirectionLink={
        <Link
          text="calendars/clickHere"
          onPress={() => openProfessionalPage(businessId, '/admin/calendarsSettings/calendars')}
        />
      }
    />
  );
}

/** What stands beside the columns of services. */
const MARGINS = 190;

const styles = StyleSheet.create({ code: { marginTop: 25 } });

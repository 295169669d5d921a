import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { InputsRow } from '../../../components/inputs/InputsRow';
import { IntegerInput } from '../../../components/inputs/IntegerInput';
import { ToggleSwitch } from '../../../components/inputs/ToggleSwitch';
import { LocalizedText } from '../../../components/LocalizedText';
import { InlineMultiRelooked } from '../../../components/selects/InlineMultiRelooked';
import { businessCalendarsTree } from '../../../core/business/calendars';
import { useTranslate } from '../../../i18n/translation';
import type { PartProps } from './draft';
import { CALENDAR_TYPES, changedSkills, countSkilled, NEEDED, type Skills } from './skills';

const LABELS = { people: 'serviceForm/peopleRequired', resources: 'serviceForm/ressourcesRequired' } as const;

/** Who can do the service, and how many of them it takes at once. */
export function ServiceSkills({ draft, change, salon: { calendarTypes } }: PartProps) {
  const translate = useTranslate();
  const tree = useSelector(businessCalendarsTree);
  const changeSkills = (changes: Partial<Skills>) => change(changedSkills(calendarTypes, draft, changes));
  return (
    <>
      <InputsRow label="services/service/labels/skilledCalendars">
        <InlineMultiRelooked
          tree={tree}
          value={draft.skilledCalendars}
          setValue={(skilledCalendars) => changeSkills({ skilledCalendars })}
        />
      </InputsRow>
      <InputsRow>
        <View style={styles.quantities}>
          <ToggleSwitch
            label={translate('serviceForm/multi/switch')}
            labelPosition="right"
            isChecked={draft.showSkillQuantities}
            onToggle={(isOn) =>
              change(
                isOn
                  ? { showSkillQuantities: true }
                  : { showSkillQuantities: false, neededPeopleQuantity: null, neededResourcesQuantity: null },
              )
            }
          />
          {draft.showSkillQuantities &&
            CALENDAR_TYPES.filter((type) => countSkilled(calendarTypes, draft, type) > 0).map((type) => (
              <View key={type} style={styles.quantity}>
                <LocalizedText path={LABELS[type]} />
                <IntegerInput
                  width={80}
                  aria-label={translate(LABELS[type])}
                  noNegativeValue
                  value={draft[NEEDED[type]] ?? 1}
                  setValue={(needed) => changeSkills({ [NEEDED[type]]: Number.isNaN(needed) ? 0 : needed })}
                />
              </View>
            ))}
        </View>
      </InputsRow>
    </>
  );
}

const styles = StyleSheet.create({
  quantities: { alignItems: 'flex-start', gap: 12 },
  quantity: { flexDirection: 'row', alignItems: 'center', gap: 12 },
});

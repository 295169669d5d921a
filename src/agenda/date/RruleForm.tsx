import type { DateTime } from 'luxon';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import type { FormRule } from '../../calendar/requests';
import { rruleSentence } from '../../calendar/rruleSentence';
import { Link } from '../../components/buttons/Link';
import { Form } from '../../components/forms/Form';
import { InputsRow } from '../../components/inputs/InputsRow';
import { IntegerInput } from '../../components/inputs/IntegerInput';
import { ErrorMessage } from '../../components/messages/ErrorMessage';
import { Select } from '../../components/selects/Select';
import { Text } from '../../components/Text';
import { rruleConfig } from '../../components/theme/rruleConfig';
import { useTranslate } from '../../i18n/translation';
import { editedRule, endArgs, endsBeforeStart } from './ruleEdits';
import { RruleMonthlyFields, RruleUntilFields, RruleWeeklyFields, RruleYearlyFields } from './ruleFields';

interface RruleFormProps {
  rrule?: FormRule | null;
  setRrule: (rule: FormRule | null) => void;
  /** Without it the rule can only be read. */
  expand?: () => void;
}

/** How something repeats, in words. */
export function RruleSummary({ rrule, setRrule, expand }: RruleFormProps) {
  const translate = useTranslate();
  if (!rrule) return null;
  return (
    <InputsRow label="vevent/label/repeat" rowStyle={styles.wrapped} inputsStyle={styles.whole}>
      <Text numberOfLines={2}>{rruleSentence(rrule, translate)}</Text>
      {expand && <Link text="actions/edit" onPress={expand} />}
      {expand && <Link text="actions/delete" onPress={() => setRrule(null)} />}
    </InputsRow>
  );
}

interface RruleEditorProps {
  /** Before the editor was opened: none of what begins to repeat. */
  former: FormRule | null;
  rrule: FormRule;
  setRrule: (rule: FormRule | null) => void;
  start: DateTime;
  dismiss: () => void;
}

const FIELDS = {
  DAILY: null,
  WEEKLY: RruleWeeklyFields,
  MONTHLY: RruleMonthlyFields,
  YEARLY: RruleYearlyFields,
} as const;

/** How often, on which days and for how long something repeats. It stands in place of the form that it belongs to. */
export function RruleEditor({ former, rrule, setRrule, start, dismiss }: RruleEditorProps) {
  const [refused, setRefused] = useState<Pick<FormRule, 'until'> | null>(null);
  const updateRrule = (change: Partial<FormRule>) => {
    const isRefused = endsBeforeStart(change, start);
    setRefused(isRefused ? change : null);
    if (!isRefused) setRrule(editedRule(rrule, change));
  };
  const goBack = () => {
    setRrule(former);
    dismiss();
  };
  const { freq, interval } = rrule;
  const Fields = FIELDS[freq];
  return (
    <Form
      headerActions={[
        { icon: 'md-arrow-back', onPress: goBack },
        { icon: 'md-checkmark', isMain: true, onPress: dismiss },
      ]}
    >
      <ErrorMessage
        error={refused}
        text="vevent/error/rrule/endsBeforeStart"
        textArgs={endArgs(refused)}
        style={styles.error}
      />
      <InputsRow label={`rrule/label/freq/${freq}`}>
        <IntegerInput
          value={Number(interval) || null}
          setValue={(typed) => updateRrule({ interval: typed === null ? '' : Math.max(1, typed || 1) })}
          nullify
          width={60}
          centered
          keyboardType="numeric"
        />
        <Select
          items={rruleConfig.frequencies}
          selectedItem={freq}
          onSelect={(chosen) => updateRrule({ freq: chosen as FormRule['freq'] })}
          localizeWith="rrule/freq"
        />
      </InputsRow>
      {Fields && <Fields rrule={rrule} updateRrule={updateRrule} />}
      <RruleUntilFields rrule={rrule} updateRrule={updateRrule} start={start} />
    </Form>
  );
}

const styles = StyleSheet.create({
  error: { marginBottom: 25 },
  wrapped: { flexWrap: 'wrap', alignContent: 'center' },
  whole: { maxWidth: '100%' },
});

/*
 * Lets the user set up the targets of an automated campaign. The chosen campaign selects an entry
 * of AUTOMATED_OFFERS, and that entry decides which types, periods, sending day and services
 * appear. Each control passes its part to update, which sends the whole targets object to the
 * wizard through change, so the step keeps no state of its own. The way on stays closed until
 * currentQuote finds a quote for the wizard and the offered services.
 */
import { View } from 'react-native';
import { useSelector } from 'react-redux';
import { Checkbox } from '../../components/Checkbox';
import { InfoCircleIcon } from '../../components/indicators/icons';
import { LocalizedText } from '../../components/LocalizedText';
import { Choice } from '../../components/selects/Choice';
import { colors } from '../../components/theme/colors';
import { campaignLabel, genderLabel, typeLabel, unitBeforeLabel } from '../labels';
import { bindingAllServices } from '../state';
import { AUTOMATED_OFFERS, type AutomatedTargets, GENDERS, periodModeOf, STANDING_RULES } from '../targets';
import { currentQuote, type StepProps } from '../wizard';
import { CampaignPresentation } from './CampaignPresentation';
import { CampaignStepContainer } from './CampaignStepContainer';
import { Duration } from './Duration';
import { PeriodFilterRow } from './PeriodFilterRow';
import { stepStyles } from './stepStyles';
import { TargetServices } from './TargetServices';

/** Whom a standing rule meets, and when. */
export function AutomatedFiltersStep({ targets, ...step }: StepProps & { targets: AutomatedTargets }) {
  const { wizard, change, footer, prev, next } = step;
  const offered = useSelector(bindingAllServices);
  // Merges at the top level alone. Callers that alter something nested, such as sendBefore or
  // period, must spread the old value themselves or its other fields are lost.
  const update = (part: Partial<AutomatedTargets>) => change({ targets: { ...targets, ...part } });
  // A campaign that offers no types or no periods has an empty list here, and the matching control
  // is then left out.
  const { periods, types, showsServices, showsSendingDay } = AUTOMATED_OFFERS[targets.campaign];
  const { sendBefore } = targets;
  // The number may be typed text, a plain number or null, hence the conversion. '0', 0, null and
  // an empty field all convert to 0 and tick the box, while '3' does not. Pressing the box
  // switches between 0 and 1 and leaves the unit alone.
  const isSameDay = Number(sendBefore.num) === 0;
  // Choosing another campaign also sets the period's mode with periodModeOf. The period rows below
  // hide their checkboxes, so the mode has to follow from the campaign here, while dates and
  // durations already filled in are kept.
  return (
    <CampaignStepContainer prev={prev} next={next} isNextDisable={!currentQuote(wizard, offered)}>
      <CampaignPresentation />
      <View style={stepStyles.row}>
        <Choice
          values={STANDING_RULES}
          labelOf={campaignLabel}
          value={targets.campaign}
          onSelect={(campaign) => update({ campaign, period: { ...targets.period, mode: periodModeOf(campaign) } })}
        />
        <Choice
          values={GENDERS}
          labelOf={genderLabel}
          value={targets.gender}
          onSelect={(gender) => update({ gender })}
        />
        {types.length > 0 && (
          <Choice values={types} labelOf={typeLabel} value={targets.type} onSelect={(type) => update({ type })} />
        )}
      </View>
      {periods.length > 0 && (
        <View>
          <LocalizedText role="heading" path="date/period" style={stepStyles.title} />
          {periods.map((mode) => (
            <PeriodFilterRow
              key={mode}
              mode={mode}
              targets={targets}
              updatePeriod={(period) => update({ period })}
              hideCheckBox
            />
          ))}
        </View>
      )}
      {showsSendingDay && (
        <View style={stepStyles.section}>
          <LocalizedText role="heading" path="admin/smsAndEmails/automated/sendSms" style={stepStyles.title} />
          <View style={stepStyles.row}>
            <Duration
              number={sendBefore.num}
              unit={sendBefore.unit}
              unitLabel={unitBeforeLabel}
              setNumber={(num) => update({ sendBefore: { ...sendBefore, num } })}
              setUnit={(unit) => update({ sendBefore: { ...sendBefore, unit } })}
            />
            <Checkbox
              localizedLabel="date/sameDay"
              checked={isSameDay}
              color={colors.grey}
              onPress={() => update({ sendBefore: { ...sendBefore, num: isSameDay ? 1 : 0 } })}
            />
          </View>
        </View>
      )}
      <View style={stepStyles.info}>
        <InfoCircleIcon />
        <LocalizedText path="admin/smsAndEmails/automated/infoSend" style={stepStyles.text} />
      </View>
      {showsServices && <TargetServices wizard={wizard} change={change} />}
      {footer}
    </CampaignStepContainer>
  );
}

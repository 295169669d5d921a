/*
 * Lets the user choose the targets of a one-off campaign by gender, type, period and services. The
 * type selects an entry of PUNCTUAL_OFFERS, which decides whether period rows and services appear,
 * and the best customers type adds a minimum number of appointments. Controls report through
 * update to the wizard, which holds the values. The way on opens once currentQuote finds a quote
 * for them.
 */
import { View } from 'react-native';
import { useSelector } from 'react-redux';
import { InfoCircleIcon } from '../../components/indicators/icons';
import { TextInput } from '../../components/inputs/TextInput';
import { LocalizedText } from '../../components/LocalizedText';
import { Choice } from '../../components/selects/Choice';
import { genderLabel, typeLabel } from '../labels';
import { bindingAllServices } from '../state';
import { GENDERS, PUNCTUAL_OFFERS, PUNCTUAL_TYPES, type PunctualTargets } from '../targets';
import { currentQuote, type StepProps } from '../wizard';
import { CampaignPresentation } from './CampaignPresentation';
import { CampaignStepContainer } from './CampaignStepContainer';
import { PeriodFilterRow } from './PeriodFilterRow';
import { stepStyles } from './stepStyles';
import { TargetServices } from './TargetServices';

/** Who gets a single campaign. */
export function PunctualFiltersStep({ targets, ...step }: StepProps & { targets: PunctualTargets }) {
  const { wizard, change, footer, prev, next } = step;
  const offered = useSelector(bindingAllServices);
  // Replaces whole top-level fields and leaves the others alone. Switching the type therefore
  // keeps the period, and a minimum typed earlier is there again when the user comes back to best
  // customers.
  const update = (part: Partial<PunctualTargets>) => change({ targets: { ...targets, ...part } });
  // An empty periods list hides the heading along with the rows. Otherwise there is one row per
  // mode, in list order, and unlike in the automated step each shows its checkbox, since here the
  // user picks the mode.
  const { periods, showsServices } = PUNCTUAL_OFFERS[targets.type];
  // The minimum is stored as typed text, and null shows as an empty field. The 100 in that field
  // is a placeholder, so it counts for nothing until a number is typed.
  return (
    <CampaignStepContainer prev={prev} next={next} isNextDisable={!currentQuote(wizard, offered)}>
      <CampaignPresentation />
      <View style={stepStyles.row}>
        <Choice
          values={GENDERS}
          labelOf={genderLabel}
          value={targets.gender}
          onSelect={(gender) => update({ gender })}
        />
        <Choice
          values={PUNCTUAL_TYPES}
          labelOf={typeLabel}
          value={targets.type}
          onSelect={(type) => update({ type })}
        />
      </View>
      {targets.type === 'FILTER_BY_BEST_CUSTOMERS' && (
        <View style={stepStyles.section}>
          <View style={stepStyles.row}>
            <LocalizedText path="admin/smsAndEmails/instruction/quotation/bestClients1" style={stepStyles.text} />
            <TextInput
              value={String(targets.byBest.minAppointment ?? '')}
              onChangeText={(minAppointment) => update({ byBest: { minAppointment } })}
              placeholder="100"
              inputMode="numeric"
              inputWrapperStyle={stepStyles.number}
            />
            <LocalizedText path="admin/smsAndEmails/instruction/quotation/bestClients2" style={stepStyles.text} />
          </View>
          <View style={stepStyles.info}>
            <InfoCircleIcon />
            <LocalizedText path="admin/smsAndEmails/instruction/quotation/bestClientsWarning" style={stepStyles.text} />
          </View>
        </View>
      )}
      {periods.length > 0 && (
        <View>
          <LocalizedText role="heading" path="date/period" style={stepStyles.title} />
          {periods.map((mode) => (
            <PeriodFilterRow key={mode} mode={mode} targets={targets} updatePeriod={(period) => update({ period })} />
          ))}
        </View>
      )}
      {showsServices && <TargetServices wizard={wizard} change={change} />}
      {footer}
    </CampaignStepContainer>
  );
}

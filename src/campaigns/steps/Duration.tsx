/*
 * Pairs a numeric text field with a choice of unit, both controlled by the caller.
 */
import { TextInput } from '../../components/inputs/TextInput';
import { Choice } from '../../components/selects/Choice';
import { type TypedNumber, UNITS, type Unit } from '../targets';
import { stepStyles } from './stepStyles';

interface DurationProps {
  number: TypedNumber;
  unit: Unit;
  unitLabel: (unit: Unit) => string;
  /**
   * Receives the raw text, unparsed and possibly empty. On the way in, null shows as an empty
   * field, whereas 0 is kept and shows as 0.
   */
  setNumber: (number: string) => void;
  setUnit: (unit: Unit) => void;
}

/** A number of days or months. */
export const Duration = ({ number, unit, unitLabel, setNumber, setUnit }: DurationProps) => (
  <>
    <TextInput
      value={String(number ?? '')}
      onChangeText={setNumber}
      localizedPlaceholder="date/duration"
      inputMode="numeric"
      inputWrapperStyle={stepStyles.number}
    />
    <Choice values={UNITS} labelOf={unitLabel} value={unit} onSelect={setUnit} />
  </>
);

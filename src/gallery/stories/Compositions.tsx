/*
 * Shows components side by side as they would meet on a page: a form footer, rows of mixed fields,
 * and a table with long texts. The fields and the table are drawn in both looks from the same
 * data, so that differences in height, alignment or wrapping come from the look and not from the
 * content. Values are fixed and handlers only report, so these stories are for checking layout and
 * not for entering data.
 */
import { OrderedMap } from 'immutable';
import { DateTime } from 'luxon';
import { View } from 'react-native';
import { Checkbox } from '../../components/Checkbox';
import { Form } from '../../components/forms/Form';
import type { FormAction } from '../../components/forms/formAction';
import { Autocomplete } from '../../components/inputs/Autocomplete';
import { InputsRow } from '../../components/inputs/InputsRow';
import { InputWithUnit } from '../../components/inputs/InputWithUnit';
import { IntegerInput } from '../../components/inputs/IntegerInput';
import { PhoneInput } from '../../components/inputs/PhoneInput';
import { PriceInput } from '../../components/inputs/PriceInput';
import { PriceInputWithUnit } from '../../components/inputs/PriceInputWithUnit';
import { TextInput } from '../../components/inputs/TextInput';
import { ColorPicker } from '../../components/pickers/ColorPicker';
import { DatePicker } from '../../components/pickers/DatePicker';
import { TimePicker } from '../../components/pickers/TimePicker';
import { TimePickerInput } from '../../components/pickers/TimePickerInput';
import { WithRelooking } from '../../components/relooking';
import { Select } from '../../components/selects/Select';
import { SelectRelooking } from '../../components/selects/SelectRelooking';
import type { TableCells } from '../../components/tables/cells';
import { Table } from '../../components/tables/Table';
import { colors } from '../../components/theme';
import { France } from '../../helpers/countries';
import { OwnStore } from '../OwnStore';
import type { StoryGroup, StoryTools } from '../story';

/** An appointment that was opened, with everything that its footer can hold. */
const appointmentFooter = ({ action, knobs }: StoryTools): Record<'left' | 'right', FormAction[]> => ({
  left: [
    { text: 'vevent/label/locked', activeColor: colors.green600, isActive: knobs.boolean('locked', true) },
    { text: 'vevent/label/honored', activeColor: '#45b4e3', isActive: knobs.boolean('honored', false) },
    { text: 'vevent/label/notHonored', activeColor: '#C81C34', isDeactived: true },
    { text: 'actions/copy', onPress: action('copy') },
    { text: 'actions/cut', onPress: action('cut') },
    {
      isDestructive: true,
      onPress: action('delete'),
      confirm: { initialProps: { text: 'actions/delete' }, confirmProps: { text: 'actions/confirmDelete' } },
    },
  ],
  right: [
    { text: 'pos/veventToReceipt', isLink: true, numberOfLines: 3, onPress: action('receipt') },
    {
      texts: [
        { text: 'common/total', arg: '97,00 €' },
        { text: 'common/deposit/title', arg: '20,00 €' },
      ],
    },
    { text: 'common/leftToPay', arg: '77,00 €', isMain: true, onPress: action('payment') },
  ],
});

/**
 * Serves both the select and the autocomplete. The select's chosen item is one of these keys, so
 * renaming lea means changing it there too.
 */
const people = OrderedMap([
  ['lea', { name: 'Léa Fontaine', color: '#48BB78' }],
  ['noah', { name: 'Noah Garnier', color: '#4299E1' }],
]);

/**
 * The text has no offset, so Luxon reads it in the local zone and the picker shows the same day
 * everywhere. A fixed day also keeps the drawing from changing over time.
 */
const noon = DateTime.fromISO('2026-03-10T12:00');

/**
 * Builds two-dimensional content from three labelled rows, mixing inputs of many kinds so that
 * their heights and baselines can be compared.
 */
const fields = ({ action }: StoryTools, isNew: boolean) => {
  // The select has a separate component for the new look, so it is chosen here. The name needs its
  // capital, because JSX treats a lower-case tag as a built-in element and not as a variable.
  const Choice = isNew ? SelectRelooking : Select;
  return (
    <View style={{ padding: 24 }}>
      <InputsRow label="customer/placeholder/name">
        <TextInput value="Camille Laurent" width={180} />
        <Choice items={people} selectedItem="lea" onSelect={action('select')} />
        <DatePicker date={noon} onSelect={action('date')} aria-label="Date" />
        <TimePicker hours={9} minutes={30} onHoursSelect={action('hours')} onMinutesSelect={action('minutes')} />
      </InputsRow>
      <InputsRow label="customer/placeholder/phone">
        <PhoneInput
          country={France}
          onCountryChange={action('country')}
          number="06 12 34 56 78"
          onNumberChange={action('number')}
        />
        <PriceInput value={4500} setValue={action('price')} />
        <IntegerInput value={2} setValue={action('integer')} width={80} />
        <ColorPicker color="#4299E1" setColor={action('color')} />
      </InputsRow>
      <InputsRow label="controls/hours">
        <InputWithUnit value={45} setValue={action('minutes')} unit="min" />
        <PriceInputWithUnit value={4500} setValue={action('price')} unit="€" />
        <TimePickerInput
          rangeHour="09"
          rangeMinutes="30"
          editorHours={[[570, 720]]}
          index={0}
          j={0}
          onChange={action('range')}
        />
        <Autocomplete source={people} match={['name']} placeholder="Léa" width={160} />
        <Checkbox checked label="Léa" />
      </InputsRow>
    </View>
  );
};

/**
 * One short text, one that must wrap or be cut in a narrow column, one long name and one amount.
 */
const texts = [
  'Coupe femme',
  'Couleur, coupe et brushing, avec un soin profond aux huiles végétales et un massage du cuir chevelu',
  'Camille Laurent-Desmoulins de la Rochefoucauld',
  '45,00 €',
];

/**
 * The middle row is reversed so that a column holds both short and long texts: the first has Coupe
 * femme, 45,00 €, then Coupe femme. The copy is needed because reverse works in place; without it,
 * all three rows would be the same reversed array.
 */
const longRows = [texts, [...texts].reverse(), texts];
/**
 * Adds a pressable cell after the texts, so four texts become five cells. That number must match
 * the header's.
 */
const formatRow = (row: readonly string[]): TableCells => [
  ...row.map((text) => ({ text })),
  { text: 'products/set/buttons/sortAlphabetically', onPress: () => {} },
];
/**
 * Prefixes each title to form its full key, so customer becomes pos/period/receipts/customer. The
 * five entries line up with the five cells of a row.
 */
const header = ['customer', 'status', 'actions', 'total', 'sequence'].map((title) => `pos/period/receipts/${title}`);

export default {
  title: 'Compositions',
  stories: [
    {
      name: 'Footer of an appointment',
      // The footer is built inside render because its locked and honored flags are knobs. Its
      // sample amounts agree with each other: a total of 97 less a deposit of 20 leaves 77 to pay.
      // The form is drawn inside OwnStore.
      render: (tools) => {
        const { left, right } = appointmentFooter(tools);
        return (
          <OwnStore>
            <Form footerLeftActions={left} footerRightActions={right} />
          </OwnStore>
        );
      },
    },
    { name: 'Row of fields', render: (tools) => fields(tools, false) },
    {
      name: 'Row of fields, new look',
      // The new look needs both parts: the wrapper for the components that adapt by themselves,
      // and true for the select, which has to be swapped.
      render: (tools) => <WithRelooking>{fields(tools, true)}</WithRelooking>,
    },
    { name: 'Long texts', render: () => <Table header={header} data={longRows} formatRow={formatRow} /> },
    {
      name: 'Long texts, new look',
      // Takes the same header, rows and formatter as the story before, so only the wrapper
      // differs.
      render: () => (
        <WithRelooking>
          <Table header={header} data={longRows} formatRow={formatRow} />
        </WithRelooking>
      ),
    },
  ],
} satisfies StoryGroup;

import type { ComponentProps, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { InputsRow } from '../components/inputs/InputsRow';
import { PhoneInput } from '../components/inputs/PhoneInput';
import { TextInput } from '../components/inputs/TextInput';
import { isUpright } from '../core/globalUI/state';
import type { Country } from '../helpers/countries';

interface ContactRowProps {
  label?: string;
  /** The field of the name. */
  name: ReactNode;
  country: Country;
  setCountry: (country: Country) => void;
  phone: string;
  phoneField?: ComponentProps<typeof PhoneInput>['ref'];
  setPhone: (phone: string) => void;
  email: string;
  setEmail: (email: string) => void;
  disabled: boolean;
  /** Follows the fields. */
  children?: ReactNode;
}

/** Who somebody is, and how to reach them. */
export const ContactRow = ({ label = 'vevent/label/customer', disabled, children, ...contact }: ContactRowProps) => (
  <InputsRow label={label} inputsStyle={styles.row}>
    <View style={styles.fields}>
      {contact.name}
      <PhoneInput
        ref={contact.phoneField}
        country={contact.country}
        onCountryChange={contact.setCountry}
        number={contact.phone}
        onNumberChange={contact.setPhone}
        width={256}
        disabled={disabled}
      />
      <View style={[styles.email, useSelector(isUpright) && styles.emailBelow]}>
        <TextInput
          value={contact.email}
          onChangeText={contact.setEmail}
          localizedPlaceholder="customer/placeholder/email"
          keyboardType="email-address"
          autoComplete="off"
          autoCapitalize="none"
          flexWidth
          disabled={disabled}
        />
      </View>
      {children}
    </View>
  </InputsRow>
);

const styles = StyleSheet.create({
  row: { flex: 1, marginRight: 0 },
  fields: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 18, rowGap: 8 },
  // Takes what room there is, since addresses are long; what follows it stays beside it.
  email: { flexGrow: 1, flexShrink: 1, flexBasis: 130, maxWidth: 320 },
  emailBelow: { flexBasis: 340, maxWidth: 340 },
});

import { useState } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { Button } from '../../components/buttons/Button';
import { Icon } from '../../components/Icon';
import { PhoneInput } from '../../components/inputs/PhoneInput';
import { TextInput } from '../../components/inputs/TextInput';
import { LocalizedText } from '../../components/LocalizedText';
import { WithRelooking } from '../../components/relooking';
import { colors, UI } from '../../components/theme';
import { currentBusinessDefaultCountry } from '../../core/business/selectors';
import { currentBusinessId } from '../../core/globalUI/state';
import { PushToastAction } from '../../core/toasts/state';
import { getAuthToken } from '../../data/accounts';
import { callLambda } from '../../data/functions';
import { isAPhoneNumber } from '../../helpers/phoneNumbers';
import { digitsOf } from '../../helpers/texts';
import { useTranslate } from '../../i18n/translation';
import { UpsellPicture, type UpsellType } from './UpsellPicture';

/** A text, with the arguments of its placeholders. */
type Benefit = string | readonly [key: string, args: Readonly<Record<string, unknown>>];

export interface UpsellProps {
  upsellType: UpsellType;
  /** The group of its texts, in `upsell`. */
  word: string;
  /** By their keys below `info`. */
  benefits: readonly Benefit[];
  headings?: readonly string[];
  subtitle?: string;
  description?: string;
  condition?: string;
  footer?: string;
}

/** Presents a module that the salon lacks, and takes the wish to be called about it. */
export function Upsell({ upsellType, word, ...page }: UpsellProps) {
  const [isSent, setIsSent] = useState(false);
  const { height } = useWindowDimensions();
  const offer = `upsell/${word}/requestNotSent`;
  const picture = <UpsellPicture upsellType={upsellType} height={height < 1000 ? 340 : 450} />;
  if (isSent) {
    return (
      <WithRelooking>
        <ScrollView style={styles.page} contentContainerStyle={styles.thanks}>
          <LocalizedText role="heading" path={`upsell/${word}/requestSent/title`} style={styles.title} />
          <LocalizedText path={`upsell/${word}/requestSent/info`} style={styles.text} />
          {picture}
        </ScrollView>
      </WithRelooking>
    );
  }
  return (
    <WithRelooking>
      <ScrollView style={styles.page} contentContainerStyle={styles.offer}>
        <View style={styles.columns}>
          <View style={styles.column}>
            <LocalizedText role="heading" path={`${offer}/title`} style={styles.title} />
            {page.subtitle && <LocalizedText path={`${offer}/${page.subtitle}`} style={styles.text} />}
            <CallMeForm upsellType={upsellType} onSent={() => setIsSent(true)} />
          </View>
          <Benefits {...page} offer={offer} />
        </View>
        {picture}
      </ScrollView>
    </WithRelooking>
  );
}

interface BenefitsProps extends Omit<UpsellProps, 'upsellType' | 'word'> {
  offer: string;
}

const Benefits = ({ offer, benefits, headings = ['titleInfo'], description, condition, footer }: BenefitsProps) => (
  <View style={styles.column}>
    {description && <LocalizedText path={`${offer}/info/${description}`} style={styles.text} />}
    {headings.map((heading) => (
      <LocalizedText key={heading} path={`${offer}/info/${heading}`} style={styles.heading} />
    ))}
    {benefits.map((benefit) => {
      const [key, args] = typeof benefit === 'string' ? [benefit] : benefit;
      return (
        <View key={key} style={styles.benefit}>
          <Icon name="md-checkmark" size={20} color={colors.green600} />
          <LocalizedText path={`${offer}/info/${key}`} args={args} style={styles.text} />
        </View>
      );
    })}
    {condition && <LocalizedText path={`${offer}/info/${condition}`} style={styles.text} />}
    {footer && <LocalizedText path={`${offer}/info/${footer}`} style={styles.heading} />}
  </View>
);

function CallMeForm({ upsellType, onSent }: { upsellType: UpsellType; onSent: () => void }) {
  const dispatch = useDispatch();
  const translate = useTranslate();
  const businessId = useSelector(currentBusinessId);
  const ownCountry = useSelector(currentBusinessDefaultCountry);
  const [name, setName] = useState('');
  const [number, setNumber] = useState('');
  const [country, setCountry] = useState(ownCountry);
  const [showsErrors, setShowsErrors] = useState(false);
  const [isSending, setIsSending] = useState(false);
  const hasName = name.trim() !== '';
  const hasNumber = isAPhoneNumber({ number, country });

  const send = async () => {
    setShowsErrors(!hasName || !hasNumber);
    if (isSending || !hasName || !hasNumber) return;
    setIsSending(true);
    try {
      const phone = `+${country.callingCodes[0]}${digitsOf(number)}`;
      const request = { businessId, userToken: await getAuthToken(), name, phone, upsellType };
      if (!(await callLambda('createUpsellInZoho', request))) throw new Error('The request was not recorded.');
      onSent();
    } catch (error) {
      console.warn('The request could not be sent.', error);
      dispatch(PushToastAction({ type: 'error', body: 'upsell/common/notSent' }));
      setIsSending(false);
    }
  };
  return (
    <View style={styles.form}>
      <TextInput
        value={name}
        maxLength={64}
        onChangeText={(typed) => {
          setName(typed);
          setShowsErrors(false);
        }}
        aria-label={translate('upsell/common/inputName')}
        localizedPlaceholder="upsell/common/inputName"
        customStyle={showsErrors && !hasName ? OUTLINED : undefined}
      />
      {showsErrors && !hasName && <LocalizedText path="upsell/common/inputErrorName" style={styles.error} />}
      <PhoneInput
        country={country}
        onCountryChange={setCountry}
        number={number}
        onNumberChange={(typed) => {
          setNumber(typed);
          setShowsErrors(false);
        }}
        width={360}
        customStyle={showsErrors && !hasNumber ? OUTLINED : undefined}
      />
      {showsErrors && !hasNumber && <LocalizedText path="upsell/common/inputErrorNumber" style={styles.error} />}
      <Button text="upsell/common/buttonSubmit" onPress={send} disabled={isSending} style={styles.button} />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.white },
  offer: { gap: 24, padding: 32 },
  thanks: { alignItems: 'center', gap: 16, padding: 48 },
  columns: { flexDirection: 'row', flexWrap: 'wrap', gap: 32 },
  column: { flex: 1, flexBasis: 360, gap: 12 },
  title: { fontSize: 24, lineHeight: 32, fontWeight: UI.fontWeights.bold, color: colors.grey900 },
  heading: { fontSize: 16, lineHeight: 24, fontWeight: UI.fontWeights.semiBold, color: colors.grey900 },
  text: { flexShrink: 1, fontSize: 14, lineHeight: 20, color: colors.grey800 },
  benefit: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  form: { gap: 8, maxWidth: 360 },
  error: { fontSize: 13, lineHeight: 18, color: colors.red600 },
  button: { marginTop: 8 },
  outlined: { borderColor: colors.red600 },
});

const OUTLINED = { customWrapperBorder: styles.outlined };

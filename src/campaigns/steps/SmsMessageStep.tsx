import { useEffect, useMemo, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { TextInput } from '../../components/inputs/TextInput';
import { LocalizedText } from '../../components/LocalizedText';
import { WarningModal } from '../../components/layers/WarningModal';
import { Instruction } from '../../components/messages/Instruction';
import { Text } from '../../components/Text';
import { colors } from '../../components/theme/colors';
import { businessSlug, currentBusinessCountryCode } from '../../core/business/selectors';
import { pushPromptToQueue } from '../../core/globalUI/state';
import { ifPossible } from '../../helpers/errors';
import { useTranslate } from '../../i18n/translation';
import { openAddress } from '../../platform/links';
import { ErrorMsg } from '../kit/ErrorMsg';
import { Pastille } from '../kit/Pastille';
import { analyzeSmsText, messagePrice, type PieceKind, withPlainLineFeeds } from '../message';
import { fetchShortLink } from '../shortLink';
import { bindingAllServices } from '../state';
import { currentQuote, type StepProps } from '../wizard';
import { CampaignStepContainer } from './CampaignStepContainer';
import { StopMention } from './StopMention';
import { stepStyles } from './stepStyles';

const TEXT_AREA = 'admin/smsAndEmails/instruction/textArea';
const INSTRUCTIONS = ['longer', 'allowedChar', 'euroSymbole', 'replacedChar', 'dontForget'];

/** The message that the customers get. */
export function SmsMessageStep({ wizard, change, footer, prev, next }: StepProps) {
  const translate = useTranslate();
  const dispatch = useDispatch();
  const offered = useSelector(bindingAllServices);
  const { text } = wizard;
  const message = useMemo(() => analyzeSmsText(text), [text]);
  const { length, smsCount, errors, pieces } = message;
  const setText = (typed: string) => change({ text: withPlainLineFeeds(typed) });
  const link = useShortLink((found) => {
    if (!text.includes(found)) setText(`${text} \n${translate('admin/smsAndEmails/takeRdv')}: ${found}`);
  });
  const quote = currentQuote(wizard, offered);
  const goOn = () => {
    if (!quote || smsCount <= 1) return next();
    const card = {
      localizedTitle: `${TEXT_AREA}/confirmation`,
      bodyText: 'admin/smsAndEmails/newCampaign/warningDevisHT',
      bodyTextArgs: { numberOfSMS: smsCount, priceHT: messagePrice({ ...quote, smsCount }) },
      submitButtonText: 'common/submit',
      cancelButtonText: 'common/cancel',
      displayDismissBtn: true,
      onSubmit: next,
    };
    dispatch(pushPromptToQueue({ component: WarningModal, componentProps: card }));
  };
  return (
    <CampaignStepContainer prev={prev} next={goOn} isNextDisable={errors.length > 0 || !quote}>
      <Instruction path={[`${TEXT_AREA}/`]} instruction={INSTRUCTIONS} />
      <View style={stepStyles.divider} />
      <View style={styles.columns}>
        <View style={styles.column}>
          <LocalizedText role="heading" path="admin/smsAndEmails/newCampaign/contentHeader" style={stepStyles.title} />
          {link && <ShortLink link={link} text={text} addLink={() => setText(`${text} ${link}`.trim())} />}
          <TextInput
            value={text}
            onChangeText={setText}
            multiline
            numberOfLines={5}
            localizedPlaceholder="admin/smsAndEmails/txtMsg"
          />
          <View style={stepStyles.row}>
            <LocalizedText path={`${TEXT_AREA}/long`} style={stepStyles.text} />
            <LocalizedText path={`${TEXT_AREA}/char`} args={{ length }} style={stepStyles.title} />
            <LocalizedText path={`${TEXT_AREA}/soit`} args={{ numberOfSMS: smsCount }} style={stepStyles.text} />
          </View>
        </View>
        <View style={styles.column}>
          <LocalizedText role="heading" path="admin/smsAndEmails/newCampaign/preview" style={stepStyles.title} />
          <View style={stepStyles.message} testID="sms-preview">
            <Text style={stepStyles.text}>
              {pieces.map((piece, place) => (
                <Text key={place} style={pieceStyles[piece.kind]}>
                  {piece.text}
                </Text>
              ))}
            </Text>
            <StopMention />
          </View>
          <Legend />
        </View>
      </View>
      <ErrorMsg errors={errors} />
      {footer}
    </CampaignStepContainer>
  );
}

/** Reads the short link to the page of the salon, and hands it on once when it is there. */
function useShortLink(found: (link: string) => void): string {
  const slug = useSelector(businessSlug);
  const countryCode = useSelector(currentBusinessCountryCode);
  const [link, setLink] = useState('');
  const hasFound = useRef(found);
  hasFound.current = found;
  useEffect(() => {
    let isWanted = true;
    ifPossible(fetchShortLink({ slug, countryCode })).then((address = '') => {
      if (!isWanted) return;
      setLink(address);
      if (address) hasFound.current(address);
    });
    return () => {
      isWanted = false;
    };
  }, [slug, countryCode]);
  return link;
}

function ShortLink({ link, text, addLink }: { link: string; text: string; addLink: () => void }) {
  if (!text.includes(link)) {
    return <LocalizedText path="admin/smsAndEmails/addLink" onPress={addLink} style={[stepStyles.text, styles.link]} />;
  }
  return (
    <View style={stepStyles.row}>
      <Text onPress={() => openAddress(link)} style={[stepStyles.text, styles.link]}>
        {link.replace(/^\w+:\/\//, '')}
      </Text>
      <LocalizedText path="admin/smsAndEmails/shortLink" style={stepStyles.text} />
    </View>
  );
}

function Legend() {
  const translate = useTranslate();
  return (
    <View style={[stepStyles.row, styles.legend]}>
      <LocalizedText path="admin/smsAndEmails/charNotAvailable" style={stepStyles.text} />
      <Pastille type="danger" text={translate('admin/smsAndEmails/red')} />
      <LocalizedText path="admin/smsAndEmails/charReplaced" style={stepStyles.text} />
      <Pastille type="warning" text={translate('admin/smsAndEmails/yellow')} />
    </View>
  );
}

const styles = StyleSheet.create({
  columns: { flexDirection: 'row', gap: 24 },
  column: { flex: 1, gap: 8 },
  link: { textDecorationLine: 'underline' },
  legend: { gap: 6 },
});

const pieceStyles: Readonly<Record<PieceKind, object>> = StyleSheet.create({
  valid: {},
  replaced: { backgroundColor: colors.yellow400 },
  refused: { backgroundColor: colors.red600, color: colors.white },
});

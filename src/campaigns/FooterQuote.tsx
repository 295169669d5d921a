import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch, useSelector, useStore } from 'react-redux';
import { Button } from '../components/buttons/Button';
import { LocalizedText } from '../components/LocalizedText';
import type { State } from '../core/store/state';
import { PushToastAction } from '../core/toasts/state';
import { useLatest } from '../data/useLatest';
import { deepEqual } from '../helpers/deepEqual';
import { quotedPrice } from './message';
import { fetchQuote } from './requests';
import { bindingAllServices } from './state';
import { stepStyles } from './steps/stepStyles';
import { hasItsNumbers, isAutomated, type TargetsRequest } from './targets';
import { askedTargets, type ChangeWizard, currentQuote, type Wizard } from './wizard';

interface FooterQuoteProps {
  wizard: Wizard;
  change: ChangeWizard;
  /** Messages that the text takes, once it was agreed on. */
  smsCount?: number;
}

/** The price of the chosen targets, or the button that asks for it. */
export function FooterQuote({ wizard, change, smsCount = 1 }: FooterQuoteProps) {
  const dispatch = useDispatch();
  const store = useStore<State>();
  const latest = useLatest();
  const offered = useSelector(bindingAllServices);
  const [asked, setAsked] = useState<TargetsRequest>();
  const quote = currentQuote(wizard, offered);
  const total = quote && { hits: quote.hits * smsCount, smsPrice: quote.smsPrice };
  const { targets } = wizard;
  const wanted = askedTargets(wizard, offered);
  const isLoading = asked !== undefined && deepEqual(asked, wanted);

  const estimate = () => {
    setAsked(wanted);
    latest(
      fetchQuote(store.getState(), wanted),
      (answer) => {
        setAsked(undefined);
        change({ quotation: { asked: wanted, quote: answer } });
      },
      () => {
        setAsked(undefined);
        dispatch(PushToastAction({ type: 'error', body: 'smsCampaign/failed/quotation' }));
      },
    );
  };
  return (
    <>
      <View style={[stepStyles.divider, styles.atEnd]} />
      <View style={styles.footer}>
        {total ? (
          <LocalizedText
            path={`admin/smsAndEmails/${isAutomated(targets) ? 'automated/estimation' : 'newCampaign/devisHT'}`}
            args={
              isAutomated(targets)
                ? { numSMS: total.hits, priceSMS: quotedPrice(total) }
                : { totalNumberOfSMS: total.hits, priceHT: quotedPrice(total) }
            }
            style={[stepStyles.title, styles.quote]}
          />
        ) : (
          <Button
            text={isLoading ? 'punctuation/threeDots' : 'admin/smsAndEmails/estimateCampaign'}
            onPress={estimate}
            disabled={isLoading || !hasItsNumbers(targets)}
            style={styles.button}
          />
        )}
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  atEnd: { marginTop: 'auto' },
  footer: { minHeight: 44, flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end' },
  quote: { flexShrink: 1 },
  button: { height: 44 },
});

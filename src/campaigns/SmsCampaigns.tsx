import { useCallback, useEffect, useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { FooterQuote } from './FooterQuote';
import type { CampaignCard } from './home/CampaignTypeCards';
import { SmsCampaignsHome } from './home/SmsCampaignsHome';
import { analyzeSmsText } from './message';
import { AutomatedFiltersStep } from './steps/AutomatedFiltersStep';
import { CampaignConfirmationStep } from './steps/CampaignConfirmationStep';
import { CampaignSenderStep } from './steps/CampaignSenderStep';
import { PunctualFiltersStep } from './steps/PunctualFiltersStep';
import { SmsMessageStep } from './steps/SmsMessageStep';
import { isAutomated } from './targets';
import { type CampaignType, newWizard, targetsFor, type Wizard } from './wizard';

type Page = 'home' | 'creationStep1' | 'creationStep2' | 'creationStep3' | 'creationStep4';

const smsCountOf = ({ text }: Wizard) => analyzeSmsText(text).smsCount;

const NOTICE_DURATION = 10_000;

/** The SMS campaigns of the salon, and the steps to a new one. */
export function SmsCampaigns() {
  const [page, setPage] = useState<Page>('home');
  const [type, setType] = useState<CampaignType>('punctual');
  const [wizard, setWizard] = useState<Wizard>(() => newWizard());
  const [wasJustCreated, setJustCreated] = useState(false);
  const change = useCallback((part: Partial<Wizard>) => setWizard((former) => ({ ...former, ...part })), []);
  useEffect(() => {
    if (!wasJustCreated) return;
    const timer = setTimeout(() => setJustCreated(false), NOTICE_DURATION);
    return () => clearTimeout(timer);
  }, [wasJustCreated]);

  const create = (card: CampaignCard) => {
    change({ targets: targetsFor(card) });
    setType(card === 'punctual' ? 'punctual' : 'automated');
    setPage('creationStep1');
  };
  const finishCampaign = () => {
    setJustCreated(true);
    setWizard(({ services }) => newWizard(services));
    setPage('home');
  };
  const { targets } = wizard;
  const step = (prev: Page, next: Page, smsCount = 1) => ({
    wizard,
    change,
    prev: () => setPage(prev),
    next: () => setPage(next),
    footer: <FooterQuote wizard={wizard} change={change} smsCount={smsCount} />,
  });
  const pages = {
    home: () => (
      <SmsCampaignsHome type={type} showType={setType} wasJustCreated={wasJustCreated} createCampaign={create} />
    ),
    creationStep1: () =>
      isAutomated(targets) ? (
        <AutomatedFiltersStep {...step('home', 'creationStep2')} targets={targets} />
      ) : (
        <PunctualFiltersStep {...step('home', 'creationStep2')} targets={targets} />
      ),
    creationStep2: () => <SmsMessageStep {...step('creationStep1', 'creationStep3')} />,
    creationStep3: () => <CampaignSenderStep {...step('creationStep2', 'creationStep4', smsCountOf(wizard))} />,
    creationStep4: () => (
      <CampaignConfirmationStep {...step('creationStep3', 'home', smsCountOf(wizard))} next={finishCampaign} />
    ),
  } satisfies Record<Page, () => React.ReactNode>;
  return (
    // Each page begins at its top.
    <ScrollView key={page} contentContainerStyle={styles.page}>
      {pages[page]()}
    </ScrollView>
  );
}

const styles = StyleSheet.create({ page: { padding: 20 } });

import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { Button } from '../../components/buttons/Button';
import type { DropdownContentProps } from '../../components/layers/DropdownWrapper';
import { Modal } from '../../components/layers/Modal';
import { WarningModal } from '../../components/layers/WarningModal';
import { Tabs } from '../../components/navigation/Tabs';
import { colors } from '../../components/theme/colors';
import { UI } from '../../components/theme/ui';
import { pushPromptToQueue } from '../../core/globalUI/state';
import { PushToastAction } from '../../core/toasts/state';
import { updateMap } from '../../data/database';
import type { AutomatedCampaign } from '../records';
import { AutomatedCampaignSummary } from './AutomatedCampaignSummary';
import { AutomatedCampaignUsage } from './AutomatedCampaignUsage';

const TABS = [{ title: 'admin/smsAndEmails/automated/summary' }, { title: 'admin/smsAndEmails/automated/use' }];

interface AutomatedCampaignDetailsProps extends DropdownContentProps {
  businessId: string;
  campaign: AutomatedCampaign & { readonly keyCampaign: string };
  /** Reads the list again. */
  reload: () => void;
}

const failure = PushToastAction({ type: 'error', body: 'smsCampaign/failed/status' });

/** What a standing campaign does and has sent, and the ways to suspend or end it. */
export function AutomatedCampaignDetails({ businessId, campaign, reload, dismiss }: AutomatedCampaignDetailsProps) {
  const dispatch = useDispatch();
  const [tab, setTab] = useState(0);
  const { status, keyCampaign } = campaign;

  const become = async (next: AutomatedCampaign['status']) => {
    const path = `business_sms_campaigns_automated/${businessId}/${keyCampaign}`;
    try {
      // A colleague may have ended it meanwhile.
      await updateMap(path, { status: next }, { whenLate: failure });
      dismiss();
      reload();
    } catch (error) {
      console.warn(error);
      dispatch(failure);
    }
  };
  const stop = () => {
    const card = {
      localizedTitle: 'admin/smsAndEmails/stopCampaign',
      bodyText: 'admin/smsAndEmails/automated/confirmStopCampaign',
      submitButtonText: 'common/submit',
      cancelButtonText: 'common/cancel',
      displayDismissBtn: true,
      onSubmit: () => become('stopped'),
    };
    dispatch(pushPromptToQueue({ component: WarningModal, componentProps: card }));
  };
  return (
    <Modal
      titlePath="admin/smsAndEmails/automated/title"
      dismiss={dismiss}
      style={styles.card}
      childrenStyle={styles.content}
    >
      <Tabs tabs={TABS} activeTab={tab} onTabClick={setTab} style={styles.tabs} />
      {tab === 0 ? <AutomatedCampaignSummary campaign={campaign} /> : <AutomatedCampaignUsage campaign={campaign} />}
      {(status === 'scheduled' || status === 'suspended') && (
        <View style={styles.buttons}>
          <Button secondary text="actions/stop" onPress={stop} style={styles.stop} textStyle={styles.stopText} />
          {status === 'scheduled' ? (
            <Button text="actions/suspend" onPress={() => become('suspended')} style={styles.button} />
          ) : (
            <Button text="actions/restart" onPress={() => become('scheduled')} style={styles.button} />
          )}
        </View>
      )}
    </Modal>
  );
}

const styles = StyleSheet.create({
  // The buttons below the summary stay in view.
  card: { maxHeight: '100%' },
  content: { width: 780, maxWidth: '100%', padding: 20, gap: 16 },
  tabs: { flexGrow: 0, flexShrink: 0, flexBasis: 'auto' },
  buttons: { flexDirection: 'row', justifyContent: 'flex-end', gap: 12 },
  button: { height: 44, minWidth: 140 },
  stop: { height: 44, minWidth: 140, borderWidth: UI.borderWidth, borderColor: colors.red600, boxShadow: 'none' },
  stopText: { color: colors.red600 },
});

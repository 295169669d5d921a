import { type ReactNode, useEffect, useState } from 'react';
import { CenteredNotice } from '../components/CenteredNotice';
import { speakAsDevice } from '../i18n/start';
import { useIsInitialised, useTranslate } from '../i18n/translation';
import { onSettingsFault, type SettingsFault } from '../platform/settings';

/** Says what is wrong with the settings in place of the application, which can't start without them. */
export function SettingsGate({ children }: { children: ReactNode }) {
  const translate = useTranslate();
  const textsAreReady = useIsInitialised();
  const [fault, setFault] = useState<SettingsFault>();
  const isFaulty = fault !== undefined;
  useEffect(() => onSettingsFault(setFault), []);
  useEffect(() => {
    if (isFaulty) speakAsDevice().catch(console.warn);
  }, [isFaulty]);
  if (!fault) return children;
  if (!textsAreReady) return null;
  const { part } = fault;
  return (
    <CenteredNotice
      title="ui/settingsFault/title"
      subtitle={part ? translate('ui/settingsFault/part', { part }) : 'ui/settingsFault/noJson'}
    />
  );
}

import { type ComponentType, Suspense, useEffect, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useDispatch, useSelector, useStore } from 'react-redux';
import type { AnyComponent, AttachmentProps, PromptAction, PromptRecord } from '../../core/globalUI/records';
import { currentPromptHasChanged, displayNextPompt } from '../../core/globalUI/state';
import type { State } from '../../core/store/state';
import { useTranslate } from '../../i18n/translation';
import { ActivityIndicator } from '../indicators/ActivityIndicator';
import { innerOutline } from '../inputs/fieldStyles';
import { LocalizedText } from '../LocalizedText';
import { Touchable } from '../Touchable';
import { colors } from '../theme/colors';
import { UI } from '../theme/ui';
import { DropdownWrapper } from './DropdownWrapper';
import { Layer } from './Layer';
import { LayerBoundary } from './LayerBoundary';
import { OverlayCard } from './OverlayCard';

interface PromptProps {
  /** What prompts show in place of a text, by their `key`. */
  contents?: Readonly<Record<string, AnyComponent>>;
  /** What they show below it, by the field of the prompt that describes it. */
  attachments?: PromptAttachments;
}

export type PromptAttachments = { readonly [Name in keyof AttachmentProps]?: ComponentType<AttachmentProps[Name]> };

/** Shows the current prompt, and the queued ones after it, one at a time. */
export function Prompt(shown: PromptProps) {
  const prompt = useSelector(({ globalUI }: State) => globalUI.currentPrompt);
  const someWait = useSelector(({ globalUI }: State) => globalUI.promptQueue.length > 0);
  const dispatch = useDispatch();
  useEffect(() => {
    if (!prompt && someWait) dispatch(displayNextPompt());
  }, [prompt, someWait, dispatch]);
  if (!prompt) return null;

  const dismiss = () => {
    dispatch(currentPromptHasChanged(null));
  };
  if (prompt.globalSpinner) {
    return (
      <Layer layer={UI.layers.prompt}>
        <ActivityIndicator />
      </Layer>
    );
  }
  const { component: Content, props } = prompt;
  if (prompt.renderAsDropdown && Content) {
    return (
      <DropdownWrapper
        dropdown={{ ...prompt, component: Content }}
        dismiss={dismiss}
        forceDisplayRight={props?.forceDisplayRight}
        renderOnPromptLayer
      />
    );
  }
  if (Content) {
    return (
      <Layer layer={UI.layers.prompt} style={prompt.customStyle}>
        <LayerBoundary dismiss={dismiss}>
          <Content onDismiss={dismiss} dismiss={dismiss} {...prompt.componentProps} />
        </LayerBoundary>
      </Layer>
    );
  }
  return <MessageBox {...shown} prompt={prompt} dismiss={dismiss} />;
}

interface MessageBoxProps extends PromptProps {
  prompt: PromptRecord;
  dismiss: () => void;
}

const ACKNOWLEDGEMENT: readonly PromptAction[] = [{ text: 'OK' }];

function MessageBox({ prompt, dismiss, contents, attachments }: MessageBoxProps) {
  const { actions = ACKNOWLEDGEMENT, details, localizedText, localizedArgs } = prompt;
  const translate = useTranslate();
  const press = usePressedAction(prompt, dismiss);
  return (
    <OverlayCard
      role="alertdialog"
      aria-label={localizedText ? translate(localizedText, localizedArgs) : prompt.text}
      layer={UI.layers.prompt}
      onDismiss={dismiss}
      onPressOutside={dismiss}
      style={styles.box}
    >
      <ScrollView style={styles.content}>
        <View style={styles.message}>
          <LayerBoundary dismiss={dismiss}>
            <PromptMessage prompt={prompt} contents={contents} />
          </LayerBoundary>
        </View>
        {details && (
          <View style={styles.details}>
            {details.map((line, index) => (
              <LocalizedText
                key={index}
                path={line.localizedText}
                args={line.localizedArgs}
                rawText={line.localizedText ? null : line.text}
                style={styles.detail}
              />
            ))}
          </View>
        )}
        <LayerBoundary dismiss={dismiss}>
          <Attachments prompt={prompt} attachments={attachments} />
        </LayerBoundary>
      </ScrollView>
      {actions.length > 0 && (
        <View style={styles.actions}>
          {actions.map((action, index) => (
            <Touchable
              key={index}
              onPress={() => press.run(action, index)}
              aria-busy={press.waitingFor === index}
              style={[styles.action, index > 0 && styles.separated, innerOutline]}
            >
              <ActionLabel action={action} />
              {press.waitingFor === index && (
                <ActivityIndicator
                  discrete
                  inline
                  size="small"
                  color={colors.green500}
                  containerStyle={styles.spinner}
                />
              )}
            </Touchable>
          ))}
        </View>
      )}
    </OverlayCard>
  );
}

/** Runs the handler of a pressed action, and closes the prompt when the action says so. */
function usePressedAction(prompt: PromptRecord, dismiss: () => void) {
  const store = useStore<State>();
  const [waiting, setWaiting] = useState<{ prompt: PromptRecord; index: number }>();
  const waitingFor = waiting?.prompt === prompt ? waiting.index : undefined;
  const run = ({ dismissAsync, captureDismiss, onPress }: PromptAction, index: number) => {
    if (index === waitingFor) return;
    if (dismissAsync) {
      setWaiting({ prompt, index });
      onPress?.(() => {
        setWaiting(undefined);
        // By now another prompt may be shown, which is not this action's to close.
        if (store.getState().globalUI.currentPrompt === prompt) dismiss();
      });
    } else if (captureDismiss) {
      onPress?.(dismiss, (next) => store.dispatch({ ...next }));
    } else {
      dismiss();
      onPress?.();
    }
  };
  return { run, waitingFor };
}

function PromptMessage({ prompt, contents }: Pick<MessageBoxProps, 'prompt' | 'contents'>) {
  const { key, localizedText, localizedArgs, text, testID } = prompt;
  const Body = key ? contents?.[key] : undefined;
  if (Body) {
    return (
      <Suspense fallback={<ActivityIndicator discrete inline color={colors.green500} />}>
        <Body />
      </Suspense>
    );
  }
  return (
    <LocalizedText
      path={localizedText}
      args={localizedArgs}
      rawText={localizedText ? null : text}
      testID={localizedText ? testID : undefined}
      style={styles.text}
    />
  );
}

function Attachments({ prompt, attachments = {} }: Pick<MessageBoxProps, 'prompt' | 'attachments'>) {
  const { camera, accessCode, accessCodeRelooked } = prompt;
  const { camera: Scanner, accessCode: Pad, accessCodeRelooked: NewPad } = attachments;
  return (
    <Suspense fallback={<ActivityIndicator discrete inline color={colors.green500} />}>
      {Scanner && camera?.active && <Scanner props={camera.flow} />}
      {Pad && accessCode && <Pad {...accessCode} />}
      {NewPad && accessCodeRelooked && <NewPad {...accessCodeRelooked} />}
    </Suspense>
  );
}

function ActionLabel({ action }: { action: PromptAction }) {
  const { localizedText, subLocalizedText, subText } = action;
  return (
    <View style={styles.label}>
      <LocalizedText
        path={localizedText}
        args={action.localizedTextArgs}
        rawText={localizedText ? null : action.text}
        testID={action.testID}
        style={styles.labelText}
      />
      {subLocalizedText ? (
        <LocalizedText path={subLocalizedText} args={action.subLocalizedTextArgs} style={styles.subText} />
      ) : null}
      {subText ? <LocalizedText rawText={subText} style={styles.subText} /> : null}
    </View>
  );
}

const line = { borderColor: colors.grey200 };

const styles = StyleSheet.create({
  box: { minWidth: 450, maxWidth: 720, margin: 20 },
  content: { flexGrow: 0 },
  message: { paddingVertical: 32, paddingHorizontal: 32 },
  text: { color: colors.grey900, fontSize: 20, lineHeight: 28, textAlign: 'center' },
  details: { paddingVertical: 16, paddingHorizontal: 32, borderTopWidth: UI.borderWidth, ...line },
  detail: {
    color: colors.grey900,
    fontSize: 14,
    lineHeight: 22,
    textAlign: 'center',
    fontWeight: UI.fontWeights.bold,
  },
  actions: { flexDirection: 'row', borderTopWidth: UI.borderWidth, ...line },
  action: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    minHeight: 60,
    paddingVertical: 12,
    paddingHorizontal: 16,
  },
  separated: { borderLeftWidth: UI.borderWidth, ...line },
  label: { flexShrink: 1 },
  labelText: {
    color: colors.green700,
    fontSize: 16,
    lineHeight: 22,
    textAlign: 'center',
    fontWeight: UI.fontWeights.bold,
  },
  subText: { color: colors.grey800, fontSize: 13, lineHeight: 18, textAlign: 'center' },
  spinner: { marginLeft: 10 },
});

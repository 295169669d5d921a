import { useDispatch, useSelector } from 'react-redux';
import { Checkbox } from '../components/Checkbox';
import { showMarketingSMS } from '../core/business/countryGates';
import { currentPromptHasChanged } from '../core/globalUI/state';

interface Refused {
  readonly skipReminders?: boolean | null;
  readonly skipMarketingSMS?: boolean | null;
}

interface ConsentsProps extends Refused {
  change: (refused: { skipReminders: boolean } | { skipMarketingSMS: boolean }) => void;
  readOnly?: boolean;
}

/** Which messages the customer wants. */
export function Consents({ skipReminders, skipMarketingSMS, change, readOnly }: ConsentsProps) {
  const dispatch = useDispatch();
  const hasMarketing = useSelector(showMarketingSMS);
  const askAboutReminders = () =>
    dispatch(
      currentPromptHasChanged({
        localizedText: skipReminders ? 'customer/addRemainderPopUp' : 'customer/skipRemainderPopUp',
        actions: [
          { localizedText: 'actions/cancel' },
          { localizedText: 'actions/confirm', onPress: () => change({ skipReminders: !skipReminders }) },
        ],
      }),
    );
  return (
    <>
      <Checkbox
        checked={!skipReminders}
        localizedLabel="customer/label/SMS/reminders/checkbox"
        onPress={askAboutReminders}
        disabled={readOnly}
      />
      {hasMarketing && (
        <Checkbox
          checked={!skipMarketingSMS}
          localizedLabel="customer/label/SMS/marketing/checkbox"
          onPress={() => change({ skipMarketingSMS: !skipMarketingSMS })}
          disabled={readOnly}
        />
      )}
    </>
  );
}

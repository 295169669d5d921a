import { StyleSheet, View } from 'react-native';
import { Checkbox } from '../../../components/Checkbox';
import { InputsRow } from '../../../components/inputs/InputsRow';
import { ErrorMessage } from '../../../components/messages/ErrorMessage';
import type { PartProps } from './draft';

const CHOICES = [
  ['BOOKABLE', 'services/service/bookableService'],
  ['DISPLAYED', 'services/service/labels/visibility_DISPLAYED'],
  ['WEB_HIDDEN', 'services/service/labels/visibility_WEB_HIDDEN'],
] as const;

/** What customers see of the service online. */
export const ServiceVisibility = ({ draft, change, isForbidden }: PartProps & { isForbidden: boolean }) => (
  <InputsRow label="services/service/labels/visibility">
    {isForbidden ? (
      <ErrorMessage error text="services/service/labels/forbidden/long" />
    ) : (
      <View role="radiogroup">
        {CHOICES.map(([visibility, label]) => (
          <Checkbox
            key={visibility}
            radio
            checked={draft.visibility === visibility}
            localizedLabel={label}
            onPress={() => change({ visibility })}
            style={styles.choice}
          />
        ))}
      </View>
    )}
  </InputsRow>
);

const styles = StyleSheet.create({ choice: { paddingLeft: 0 } });

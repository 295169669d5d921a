import type { OrderedMap } from 'immutable';
import { DateTime } from 'luxon';
import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { Button } from '../../../components/buttons/Button';
import { LocalizedText } from '../../../components/LocalizedText';
import { OverlayCard } from '../../../components/layers/OverlayCard';
import { Text } from '../../../components/Text';
import { colors, UI } from '../../../components/theme';
import { formatDate } from '../../../helpers/dates';
import { keepEqual } from '../../../helpers/keepEqual';
import { businessAllCures, businessEmittedCures } from '../../../vouchers/cures';
import { expiryOf } from '../../../vouchers/validity';
import type { ApplicableCure } from '../../sale/records';

interface CuresWarningProps {
  applicableCures: OrderedMap<string, ApplicableCure>;
  /** Packages that were taken off the payments: they are not proposed again. */
  removedCures: readonly string[];
  apply: (cure: ApplicableCure) => void;
  ignoreAllCures: () => void;
  children: ReactNode;
}

/** Proposes, one after the other, the packages of the customer that can pay for this sale. */
export function CuresWarning({ applicableCures, removedCures, apply, ignoreAllCures, children }: CuresWarningProps) {
  const [proposed, setProposed] = useState(applicableCures.toObject());
  const [ignored, setIgnored] = useState<readonly string[]>([]);
  const current = keepEqual(proposed, applicableCures.toObject());
  if (current !== proposed) {
    setProposed(current);
    setIgnored([]);
  }
  const [cure, ...others] = Object.values(current).filter(
    ({ id }) => !removedCures.includes(id) && !ignored.includes(id),
  );
  const ignore = (id: string) => {
    setIgnored([...ignored, id]);
    if (others.length === 0) ignoreAllCures();
  };
  return (
    <>
      {children}
      {cure && <CureCard key={cure.id} cure={cure} ignore={() => ignore(cure.id)} apply={() => apply(cure)} />}
    </>
  );
}

interface CureCardProps {
  cure: ApplicableCure;
  ignore: () => void;
  apply: () => void;
}

function CureCard({ cure, ignore, apply }: CureCardProps) {
  const definition = useSelector(businessAllCures).get(cure.modelId ?? '');
  const emitted = useSelector(businessEmittedCures).get(cure.id);
  const left = emitted?.quantity ?? definition?.quantity ?? 0;
  const expires = definition?.expires && (emitted?.expires ?? expiryOf(definition, DateTime.now()));
  return (
    <OverlayCard layer={UI.layers.prompt} style={styles.card}>
      <Text role="heading" style={styles.name}>
        {definition?.name}
      </Text>
      <LocalizedText
        path="pos/cureWarnings/customerHasCure"
        args={{ number: cure.quantity, count: cure.quantity }}
        style={styles.text}
      />
      <LocalizedText
        path="pos/cureWarnings/customerRemainingCureQuantity"
        args={{ number: left, count: left }}
        style={styles.text}
      />
      {expires && (
        <LocalizedText
          path="pos/cureWarnings/cureExpires"
          args={{ expires: formatDate(DateTime.fromMillis(expires), 'dashedDate') }}
          style={styles.text}
        />
      )}
      <View style={styles.buttons}>
        <Button secondary text="pos/cureWarnings/buttons/ignore" onPress={ignore} />
        <Button text="pos/cureWarnings/buttons/apply" onPress={apply} />
      </View>
    </OverlayCard>
  );
}

const styles = StyleSheet.create({
  card: { width: 480, padding: 28, gap: 8 },
  name: { marginBottom: 8, color: colors.grey900, fontSize: 18, textAlign: 'center', fontWeight: UI.fontWeights.bold },
  text: { color: colors.grey900, fontSize: 14, lineHeight: 20, textAlign: 'center' },
  buttons: { flexDirection: 'row', justifyContent: 'center', gap: 12, marginTop: 16 },
});

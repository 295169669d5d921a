import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { businessProducts } from '../../catalogue/products/state';
import { productStock } from '../../catalogue/products/stock';
import { Button } from '../../components/buttons/Button';
import { LocalizedText } from '../../components/LocalizedText';
import { OverlayCard } from '../../components/layers/OverlayCard';
import { WithRelooking } from '../../components/relooking';
import { colors, UI } from '../../components/theme';
import { userResolvedStockWarnings } from '../sale/actions';
import { currentReceiptLinesWithStockError, currentReceiptLinesWithStockWarnings } from '../sale/selectors';

interface Adjustment {
  readonly lineIndex: number;
  readonly quantity: number;
}

interface StockAlertProps {
  paymentRouteProps: Readonly<Record<string, unknown>>;
  paidTotal?: number;
  dismiss: () => void;
}

/** Tells, one after the other, which products run low and which are not there in the quantity that is sold. */
export function StockAlert({ paymentRouteProps, paidTotal, dismiss }: StockAlertProps) {
  const dispatch = useDispatch();
  const products = useSelector(businessProducts);
  // As they were when the card opened, whatever a colleague sells meanwhile.
  const [warnings] = useState([...useSelector(currentReceiptLinesWithStockWarnings)]);
  const [errors] = useState(useSelector(currentReceiptLinesWithStockError));
  const [place, setPlace] = useState(0);
  const [receiptOps, setReceiptOps] = useState<readonly Adjustment[]>([]);

  const goOn = (chosen = receiptOps) => {
    setReceiptOps(chosen);
    if (place + 1 < warnings.length + errors.length) return setPlace(place + 1);
    dispatch(userResolvedStockWarnings({ receiptOps: chosen, paymentRouteProps, paidTotal }));
    dismiss();
  };

  const warning = warnings[place];
  if (warning) {
    const [productId, left] = warning;
    const product = products.get(productId);
    // Sold out is sold out, however much more is sold.
    const args = {
      count: Math.max(left, 0),
      quantity: left,
      productName: product?.name,
      threshold: product?.stockThreshold,
    };
    return (
      <StockCard texts={['stockWarning/alert1', 'stockWarning/alert2']} args={args}>
        <Button text="actions/ok" onPress={() => goOn()} />
      </StockCard>
    );
  }
  const error = errors[place - warnings.length];
  if (!error) return null;
  const product = products.get(error.productId ?? '');
  const stock = productStock(product);
  const isThere = stock > 0;
  return (
    <StockCard
      texts={[`stockError/alert1/${isThere ? 'notEnough' : 'notAtAll'}`, 'stockError/alert2']}
      args={{ productName: product?.name }}
    >
      <Button secondary noUpcase text="pos/sale/stockError/ignore" onPress={() => goOn()} />
      <Button
        noUpcase
        text={`pos/sale/stockError/${isThere ? 'autoAdjustAdd' : 'autoAdjustRemove'}`}
        textArgs={{ productStock: stock, count: stock }}
        onPress={() => goOn([...receiptOps, { lineIndex: error.originalLineIndex, quantity: stock }])}
      />
    </StockCard>
  );
}

interface StockCardProps {
  texts: readonly string[];
  args: Record<string, unknown>;
  children: ReactNode;
}

const StockCard = ({ texts, args, children }: StockCardProps) => (
  <WithRelooking>
    <OverlayCard layer={UI.layers.modalForm} style={styles.card}>
      {texts.map((text, index) => (
        <LocalizedText
          key={text}
          path={`pos/sale/${text}`}
          args={args}
          style={[styles.text, index === 0 && styles.first]}
        />
      ))}
      <View style={styles.buttons}>{children}</View>
    </OverlayCard>
  </WithRelooking>
);

const styles = StyleSheet.create({
  card: { width: 480, padding: 28, gap: 8 },
  text: { color: colors.grey900, fontSize: 14, lineHeight: 20, textAlign: 'center' },
  first: { fontSize: 16, lineHeight: 24, fontWeight: UI.fontWeights.bold },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 12, marginTop: 16 },
});

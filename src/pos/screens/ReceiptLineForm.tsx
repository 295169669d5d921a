import { memo } from 'react';
import { StyleSheet } from 'react-native';
import { useDispatch } from 'react-redux';
import { Link } from '../../components/buttons/Link';
import { TextInput } from '../../components/inputs/TextInput';
import {
  userRemovedReceiptLine,
  userUpdatedReceiptLinePrice,
  userUpdatedReceiptLineSeller,
  userUpdatedReceiptLineSellers,
  userUpdatedReceiptLineStepPrice,
  userUpdatedReceiptLineStepSeller,
  userUpdatedReceiptLineStepSellers,
  userUpdatedReceiptLineTitle,
} from '../sale/actions';
import type { CurrentReceiptLine, CurrentReceiptLineStep } from '../sale/records';
import { ReceiptLineAppointmentSelect } from '../visits/ReceiptLineAppointmentSelect';
import { CureCustomer } from './CureCustomer';
import { LineItemField } from './LineItemField';
import { LinePrice, LineQuantity } from './LineQuantity';
import { kindOf } from './lineItems';
import { SaleRow } from './SaleRow';
import { SellerField } from './SellerField';

interface ReceiptLineFormProps {
  line: CurrentReceiptLine;
  index: number;
  /** The sale hands over what was ordered online. */
  isOnlineOrder: boolean;
  /** Opens the choice of what is sold by itself. */
  opensChoice: boolean;
  /** The sale waits for whoever sold it: the fields say where nobody stands. */
  asksForSellers: boolean;
}

/** One line of the sale at hand. It is drawn again only when the line itself has changed. */
export const ReceiptLineForm = memo(function ReceiptLineForm({
  line,
  index: lineIndex,
  isOnlineOrder,
  opensChoice,
  asksForSellers,
}: ReceiptLineFormProps) {
  const dispatch = useDispatch();
  const kind = kindOf(line);
  const { steps } = line;
  const hasSteps = Boolean(steps?.length);
  const stepHasPrice = steps?.some(({ price }) => price !== undefined && price !== null) ?? false;
  const isOrdered = isOnlineOrder && kind === 'product';
  return (
    <>
      <SaleRow
        label={`pos/sale/line/${kind}`}
        amounts={
          kind !== 'appointment' && (
            <>
              {kind !== 'other' && <LineQuantity line={line} lineIndex={lineIndex} />}
              <LinePrice
                price={line.price}
                setPrice={(price) => dispatch(userUpdatedReceiptLinePrice({ lineIndex, price: price ?? 0 }))}
                disabled={stepHasPrice}
              />
            </>
          )
        }
      >
        {kind === 'other' ? (
          <TextInput
            width={FIELD_WIDTH}
            value={line.title ?? ''}
            onChangeText={(title) => dispatch(userUpdatedReceiptLineTitle({ lineIndex, title }))}
            localizedPlaceholder="pos/sale/line/placeholder/title"
          />
        ) : kind === 'appointment' ? (
          <ReceiptLineAppointmentSelect opensChoice={opensChoice} />
        ) : (
          <LineItemField
            kind={kind}
            line={line}
            lineIndex={lineIndex}
            opensChoice={opensChoice}
            disabled={(kind === 'service' && Boolean(line.comingFromAppointment)) || isOrdered}
          />
        )}
        {!hasSteps && kind !== 'appointment' && (
          <SellerField
            sold={line}
            disabled={isOrdered}
            isAsked={asksForSellers}
            setSeller={(seller) => dispatch(userUpdatedReceiptLineSeller({ lineIndex, seller }))}
            setSellers={(sellers) => dispatch(userUpdatedReceiptLineSellers({ lineIndex, sellers }))}
          />
        )}
        <Link
          text="actions/delete"
          onPress={() => dispatch(userRemovedReceiptLine({ lineIndex }))}
          style={styles.delete}
        />
      </SaleRow>
      {steps?.map((step, stepIndex) => (
        <StepForm key={stepIndex} {...{ step, stepIndex, lineIndex, asksForSellers }} />
      ))}
      {kind === 'cure' && <CureCustomer lineIndex={lineIndex} isForAnother={Boolean(line.cureCustomer)} />}
    </>
  );
});

interface StepFormProps {
  step: CurrentReceiptLineStep;
  stepIndex: number;
  lineIndex: number;
  asksForSellers: boolean;
}

/** One service of a composed one: who did it, and what it costs when it has a price of its own. */
function StepForm({ step, stepIndex, lineIndex, asksForSellers }: StepFormProps) {
  const dispatch = useDispatch();
  const place = { lineIndex, stepIndex };
  return (
    <SaleRow
      amounts={
        <LinePrice
          canBeEmpty
          price={step.price}
          setPrice={(price) => dispatch(userUpdatedReceiptLineStepPrice({ ...place, price }))}
        />
      }
    >
      <LineItemField disabled kind="service" line={step} lineIndex={lineIndex} />
      <SellerField
        sold={step}
        isAsked={asksForSellers}
        setSeller={(seller) => dispatch(userUpdatedReceiptLineStepSeller({ ...place, seller }))}
        setSellers={(sellers) => dispatch(userUpdatedReceiptLineStepSellers({ ...place, sellers }))}
      />
    </SaleRow>
  );
}

const FIELD_WIDTH = 208;

const styles = StyleSheet.create({
  delete: { paddingHorizontal: 4 },
});

import { type ReactNode, useCallback, useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { businessProducts } from '../../catalogue/products/state';
import { businessAllServices } from '../../catalogue/services/state';
import { LocalizedText } from '../../components/LocalizedText';
import { SidewaysStrip } from '../../components/layout/SidewaysStrip';
import { Touchable } from '../../components/Touchable';
import { colors, UI } from '../../components/theme';
import { hasPOS, hideDeferredPayment } from '../../core/business/countryGates';
import { currentBusinessId } from '../../core/globalUI/state';
import type { State } from '../../core/store/state';
import { ServerAnswer, useServerAnswer } from '../../data/ServerAnswer';
import { DeferredPaymentsPreview } from '../../pos/deferredPayments/DeferredPaymentsPreview';
import { currentPeriodDeletedReceipts } from '../../pos/periods/selectors';
import { businessAllCures } from '../../vouchers/cures';
import { businessAllGiftVouchers } from '../../vouchers/giftVouchers';
import { CustomerProductsPreview } from './CustomerProductsPreview';
import { CustomerReceiptsPreview } from './CustomerReceiptsPreview';
import { CustomerStatsPreview } from './CustomerStatsPreview';
import { CustomerTechnicalForm } from './CustomerTechnicalForm';
import { CustomerVevents } from './CustomerVevents';
import { boughtProducts, fetchCustomerHistory } from './history';

interface CustomerTabsProps {
  customerId?: string;
  name: string;
  /** Counted from 1, as other screens ask for them. */
  selectedTab?: number;
  canLeave: (proceed: () => void) => void;
  readOnly: boolean;
}

interface Tab {
  readonly index: number;
  readonly title: string;
  readonly content: () => ReactNode;
}

/** What the customer had, bought and still has to come. */
export function CustomerTabs({ customerId, name, selectedTab = 1, canLeave, readOnly }: CustomerTabsProps) {
  const businessId = useSelector(currentBusinessId) ?? '';
  const hasRegister = useSelector(hasPOS);
  const hasInstalments = !useSelector(hideDeferredPayment) && hasRegister;
  const services = useSelector(businessAllServices);
  const ask = useCallback(
    () => fetchCustomerHistory({ businessId, customerId: customerId ?? '', hasPOS: hasRegister }),
    [businessId, customerId, hasRegister],
  );
  const products = useSelector(businessProducts);
  const cures = useSelector(businessAllCures);
  const giftVouchers = useSelector(businessAllGiftVouchers);
  const { answer, reload } = useServerAnswer(customerId ? ask : undefined);

  const deletedReceipts = useSelector(currentPeriodDeletedReceipts);
  const deletedCount = useRef(deletedReceipts.length);
  useEffect(() => {
    if (deletedReceipts.length > deletedCount.current) reload();
    deletedCount.current = deletedReceipts.length;
  }, [deletedReceipts, reload]);

  const ofRegister: readonly Tab[] = [
    {
      index: 2,
      title: 'customer/label/receipt',
      content: () => (
        <ServerAnswer
          answer={answer}
          isEmpty={({ receipts }) => !receipts.length}
          emptyText="customer/label/noReceipts"
        >
          {({ receipts }) => (
            <CustomerReceiptsPreview items={receipts} {...{ products, services, cures, giftVouchers }} />
          )}
        </ServerAnswer>
      ),
    },
    {
      index: 3,
      title: 'customer/label/products',
      content: () => (
        <ServerAnswer
          answer={answer}
          isEmpty={({ receipts }) => !boughtProducts(receipts).length}
          emptyText="customer/label/noProducts"
        >
          {({ receipts }) => <CustomerProductsPreview products={boughtProducts(receipts)} catalogue={products} />}
        </ServerAnswer>
      ),
    },
  ];
  const tabs: readonly Tab[] = [
    {
      index: 1,
      title: 'customer/label/appointment',
      content: () => <CustomerVevents customerId={customerId} canLeave={canLeave} readOnly={readOnly} />,
    },
    ...(hasRegister ? ofRegister : []),
    {
      index: 4,
      title: 'customer/label/technicalForm',
      content: () => <CustomerTechnicalForm customerId={customerId} customerName={name} />,
    },
    {
      index: 5,
      title: 'customer/label/stats',
      content: () => (
        <ServerAnswer answer={answer} emptyText="customer/label/noStats">
          {({ stats }) => <CustomerStatsPreview hasPOS={hasRegister} {...{ stats, services, products }} />}
        </ServerAnswer>
      ),
    },
    ...(hasInstalments
      ? [
          {
            index: 6,
            title: 'customer/label/deferredPayments',
            content: () => <DeferredPaymentsPreview customerId={customerId} />,
          },
        ]
      : []),
  ];
  // Somebody can ask once more for the tab with which the file was opened.
  const request = useSelector(({ globalUI }: State) => globalUI.currentRoute);
  const [followed, setFollowed] = useState(request);
  const [selected, setSelected] = useState(selectedTab);
  if (followed !== request) {
    setFollowed(request);
    setSelected(selectedTab);
  }
  const current = tabs.find(({ index }) => index === selected) ?? tabs[0];

  return (
    <View>
      <SidewaysStrip style={styles.strip}>
        <View role="tablist" style={styles.bar}>
          {tabs.map(({ index, title }) => (
            <Touchable
              key={index}
              role="tab"
              aria-selected={index === current?.index}
              onPress={() => setSelected(index)}
              style={[styles.tab, index === current?.index && styles.currentTab]}
            >
              <LocalizedText path={title} style={index === current?.index && styles.currentTitle} />
            </Touchable>
          ))}
        </View>
      </SidewaysStrip>
      <View role="tabpanel">{current?.content()}</View>
    </View>
  );
}

const styles = StyleSheet.create({
  strip: { marginBottom: 20 },
  bar: { flexDirection: 'row' },
  tab: {
    minHeight: 44,
    justifyContent: 'center',
    paddingHorizontal: 16,
    borderBottomWidth: 2,
    borderBottomColor: 'transparent',
  },
  currentTab: { borderBottomColor: colors.grey900 },
  currentTitle: { fontWeight: UI.fontWeights.bold },
});

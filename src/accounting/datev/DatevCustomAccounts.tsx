import { StyleSheet, View } from 'react-native';
import { PAYMENT_GROUPS } from '../../catalogue/paymentMethods/groups';
import { LocalizedText } from '../../components/LocalizedText';
import { colors, UI } from '../../components/theme';
import type { DatevAccounts } from './datevAccounts';
import { TextInputLeftLabel } from './TextInputLeftLabel';

interface Column<Group extends keyof DatevAccounts> {
  readonly group: Group;
  /** Of its texts. */
  readonly path: string;
  readonly accounts: readonly (keyof DatevAccounts[Group])[];
}

const REVENUE: Column<'konto'> = {
  group: 'konto',
  path: 'konto',
  accounts: [
    'service',
    'product',
    'giftVoucherOrCureNoVAT',
    'discount',
    'bankNoVAT',
    'bankWithdrawalNoVAT',
    'tipNoVAT',
    'tipWithdrawalNoVAT',
    'tipWithVAT',
    'negativeCorrectionNoVAT',
    'positiveCorrectionNoVAT',
    'privateWithdrawalNoVAT',
    'goodsPurchaseWithdrawal7VAT',
    'goodsPurchaseWithdrawal19VAT',
    'employeeBonus7VAT',
    'employeeBonus19VAT',
    'newspaper7VAT',
    'smallAttention7VAT',
    'smallAttention19VAT',
    'adSpending7VAT',
    'adSpending19VAT',
  ],
};

const OWN_METHODS: Column<'gegenkontoBrivaneMethods'> = {
  group: 'gegenkontoBrivaneMethods',
  path: 'gegenkontoBrivane',
  accounts: ['cash', 'brivaneOnlinePayment', 'creditCard', 'electronicCardReaderTerminal', 'cheque'],
};

const METHODS_OF_SALON: Column<'gegenkontoUserMethods'> = {
  group: 'gegenkontoUserMethods',
  path: 'gegenkontoUser',
  accounts: PAYMENT_GROUPS,
};

interface DatevCustomAccountsProps {
  customDatev: DatevAccounts;
  setCustomDatev: (accounts: DatevAccounts) => void;
}

/** The accounts of the salon's own chart. */
export const DatevCustomAccounts = (props: DatevCustomAccountsProps) => (
  <View style={styles.block}>
    <LocalizedText role="heading" path="datevSettings/CustomDatev/title" style={styles.title} />
    <View style={styles.columns}>
      <AccountsColumn {...props} column={REVENUE} />
      <AccountsColumn {...props} column={OWN_METHODS} />
      <AccountsColumn {...props} column={METHODS_OF_SALON} />
    </View>
  </View>
);

const labelOf = (account: string): string => (account === 'giftVoucherOrCureNoVAT' ? 'giftVoucherOrCure' : account);

function AccountsColumn<Group extends keyof DatevAccounts>({
  column: { group, path, accounts },
  customDatev,
  setCustomDatev,
}: DatevCustomAccountsProps & { column: Column<Group> }) {
  const held: Readonly<Record<string, string>> = customDatev[group];
  return (
    <View style={styles.column}>
      <LocalizedText role="heading" path={`datevSettings/CustomDatev/${path}/title`} style={styles.columnTitle} />
      {accounts.map(String).map((account) => (
        <TextInputLeftLabel
          key={account}
          label={`datevSettings/CustomDatev/${path}/${labelOf(account)}`}
          value={held[account]}
          onChangeText={(text) => setCustomDatev({ ...customDatev, [group]: { ...held, [account]: text } })}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  block: { gap: 16 },
  title: { fontSize: 16, lineHeight: 22, fontWeight: UI.fontWeights.semiBold, color: colors.grey900 },
  columns: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'flex-start', gap: 32 },
  column: { width: 272, gap: 8 },
  columnTitle: { fontSize: 14, lineHeight: 20, fontWeight: UI.fontWeights.semiBold, color: colors.grey900 },
});

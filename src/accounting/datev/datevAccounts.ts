import type { Part } from '../../helpers/overlay';

/** With which accounts bookings reach DATEV. */
export const ExportTypes = { SKR3: 'SKR3', SKR4: 'SKR4', CUSTOM: 'CUSTOM' } as const;

export type DatevExportType = (typeof ExportTypes)[keyof typeof ExportTypes];

/** The accounts of the usual chart, from which a salon's own chart starts. */
export const SKR3 = {
  konto: {
    service: '8400',
    product: '8401',
    giftVoucherOrCureNoVAT: '1796',
    discount: '8400',
    bankNoVAT: '1360',
    bankWithdrawalNoVAT: '1360',
    tipNoVAT: '1792',
    tipWithVAT: '8410',
    tipWithdrawalNoVAT: '1792',
    tipWithdrawalWithVAT: '8410',
    negativeCorrectionNoVAT: '2309',
    positiveCorrectionNoVAT: '2709',
    privateWithdrawalNoVAT: '1800',
    goodsPurchaseWithdrawal7VAT: '3300',
    goodsPurchaseWithdrawal19VAT: '3400',
    employeeBonus7VAT: '4140',
    employeeBonus19VAT: '4140',
    newspaper7VAT: '4600',
    smallAttention7VAT: '4653',
    smallAttention19VAT: '4653',
    adSpending7VAT: '4600',
    adSpending19VAT: '4600',
  },
  gegenkontoBrivaneMethods: {
    cash: '1000',
    brivaneOnlinePayment: '1251',
    creditCard: '1251',
    electronicCardReaderTerminal: '1251',
    cheque: '1361',
  },
  gegenkontoUserMethods: {
    cash: '1000',
    debitCard: '1250',
    creditCard: '1251',
    electronicServiceProvider: '1252',
    prepaidCard: '1251',
    voucher: '1796',
    openBalance: '1361',
    none: '1361',
  },
};

export type DatevAccounts = typeof SKR3;

/** How a German salon hands its bookings to its tax adviser. */
export interface DatevSettings {
  /** Who managed the salon when, the oldest first: his tips bear VAT. */
  readonly owners?: readonly {
    readonly calendarId?: string | null;
    readonly from: number;
    readonly to?: number | null;
  }[];
  readonly exportType?: DatevExportType;
  readonly customDatev?: Part<DatevAccounts>;
}

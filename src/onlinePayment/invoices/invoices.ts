export interface Invoice {
  readonly number?: string;
  readonly createdAt: number;
  /** Taxes included. */
  readonly amount?: number;
  readonly status: string;
  readonly conditions?: string;
}

export interface ListedInvoice extends Invoice {
  readonly id: string;
  /** Every second row is darker. */
  readonly isDark: boolean;
}

/** Newest first. Drafts are not shown, but keep their place. */
export const listedInvoices = (invoices: Readonly<Record<string, Invoice>>): readonly ListedInvoice[] =>
  Object.entries(invoices)
    .sort(([, one], [, other]) => other.createdAt - one.createdAt)
    .map(([id, invoice], index) => ({ ...invoice, id, isDark: index % 2 === 1 }))
    .filter(({ status }) => status !== 'draft');

interface Look {
  readonly backgroundColor: string;
  readonly color: string;
  readonly fontSize?: number;
}

const PLAIN: Look = { backgroundColor: '#FFFFFF', color: '#5F706A' };

const LOOKS: Readonly<Record<string, Look>> = {
  paid: { backgroundColor: '#C6F6D5', color: '#22543D' },
  sent: { backgroundColor: '#FEEBC8', color: '#7B341E' },
  overdue: { backgroundColor: '#FED7D7', color: '#742A2A' },
  partially_paid: { backgroundColor: '#63B3ED', color: '#FFFFFF', fontSize: 10 },
  void: { backgroundColor: '#5F706A', color: '#FFFFFF' },
};

export const statusLookOf = (status: string): Look => LOOKS[status] ?? PLAIN;

import { operatorAddress } from '../campaigns/operator';
import { recipientsIn, sendExport } from '../exports/sending';
import { tableFile } from '../exports/tableFile';
import { isRecord, Refusal } from '../http/exchange';
import { modules } from '../modules';
import { transactionsList, writtenList } from '../payments/exportedList';
import { onlineOperations } from '../payments/onlineOperations';
import { invoiceAddress } from '../payments/pages';
import { readSalon } from '../salons';
import { forSalon, requiredText } from './function';

export const onlinePaymentFunctions = {
  getCustomerSearchApiKey: forSalon(async (_request, businessId, { uid }, { searchKeys }) => ({
    apiKey: await searchKeys.ofBusiness(businessId, uid),
  })),

  /** Mails a list of payments: as a tablet has written it, or of days that it doesn't hold. */
  sendEmailExportData: forSalon(async (request, businessId, _caller, { database, outbox }) => {
    const salon = readSalon(database, businessId);
    const to = recipientsIn(request['emails']);
    const fetchList = async () => {
      const days = isRecord(request['actions']) ? request['actions'] : {};
      const { balances = [] } = await onlineOperations['connect.retrieveStripe']({ database, businessId }, days);
      return transactionsList(balances, salon, request['hadStripeTpeEnabledOnce'] === true);
    };
    const table = request['noData'] === true ? await fetchList() : writtenList(request, salon);
    await sendExport(outbox, {
      ...{ to, language: salon.language, what: table.name, salon: salon.name },
      file: tableFile(table, 'csv'),
    });
    return {};
  }),

  /** The address of an invoice, which serves for some minutes. */
  downloadInvoices: forSalon((request, businessId, _caller, { database }) => {
    const [invoiceId] = Object.values(request['invoiceIds'] ?? {});
    if (typeof invoiceId !== 'string') throw new Refusal(400, '"invoiceIds" is missing.');
    return invoiceAddress({ database, businessId }, invoiceId);
  }),

  /** Somebody asks to be called about a module that the salon lacks. */
  createUpsellInZoho: forSalon(async (request, businessId, { email }, { database, outbox }) => {
    // The operator copies commands from this message: none may begin in what was typed.
    const [name, phone, wanted] = ['name', 'phone', 'upsellType'].map((field) =>
      requiredText(request, field).replace(/\s+/g, ' ').slice(0, 64),
    );
    const { name: salon } = readSalon(database, businessId);
    const command = modules.some((each) => each.name === wanted)
      ? ['', 'To switch it on:', '', `npm run control -- module ${businessId} ${wanted} on`]
      : [];
    await outbox.send({
      to: operatorAddress,
      subject: `${salon} asks for the module "${wanted}"`,
      text: [`${name} (${email}) asks to be called: ${phone}`, ...command].join('\n'),
    });
    return { recorded: true };
  }),
};

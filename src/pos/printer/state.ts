import { action, preparedAction } from '../../core/store/action';

/** Put for every failed connection; the journal keeps it. */
export const starPrinterConnectionError = preparedAction('STAR_PRINTER_CONNECTION_ERROR', () => undefined);

export const printTechnicalFormAction = action<{
  customerName: string;
  technicalForms: readonly (readonly string[])[];
  technicalTitle: string;
}>('PRINT_TECHNICAL_FORM');

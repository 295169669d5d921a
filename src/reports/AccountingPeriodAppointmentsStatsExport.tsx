/*
 * Turns the answer of RecipientsForm into a request for the export of one period. The request goes
 * to the submitExport of the opener if there is one, and otherwise into the store as an action. In
 * both cases the chosen addresses are dispatched afterwards as the new export list.
 */
import { useDispatch, useSelector } from 'react-redux';
import { businessTimeZone, currentBusiness, currentBusinessCountryCode } from '../core/business/selectors';
import { currentBusinessId } from '../core/globalUI/state';
import type { ModalScreens } from '../core/modalScreens';
import { formatDate } from '../helpers/dates';
import { updateEmailsExportList, userRequestedStatisticsExport } from './exportRequests';
import { RecipientsForm } from './RecipientsForm';

type AccountingPeriodAppointmentsStatsExportProps = ModalScreens['AccountingPeriodAppointmentsStatsExport'] & {
  readonly dismiss: () => void;
};

/** Asks to whom the figures of a period are sent, and in which format. */
export function AccountingPeriodAppointmentsStatsExport({
  periodId,
  periodType,
  periodStart,
  periodEnd,
  submitExport,
  dismiss,
}: AccountingPeriodAppointmentsStatsExportProps) {
  const dispatch = useDispatch();
  const businessId = useSelector(currentBusinessId) ?? '';
  const businessName = useSelector(currentBusiness)?.name;
  const locale = useSelector(currentBusinessCountryCode);
  const timezone = useSelector(businessTimeZone);
  return (
    <RecipientsForm
      dismiss={dismiss}
      onSubmit={({ emails: recipients, format }) => {
        // The form hands over unticked addresses as well, each with its mark, so they are dropped
        // here.
        const emails = recipients.filter(({ selected }) => selected).map(({ email }) => email);
        const request = {
          businessName,
          emails,
          format,
          periodId,
          periodType,
          locale,
          periodStart: periodStart ? formatDate(periodStart, 'isoDay') : null,
          periodEnd: periodEnd ? formatDate(periodEnd, 'isoDay') : null,
        };
        // The opener's function gets the business, its time zone and the moment of sending on top.
        // The action carries none of these three.
        if (submitExport) submitExport({ ...request, requestedAt: Date.now(), businessId, timezone });
        else dispatch(userRequestedStatisticsExport(request));
        dispatch(updateEmailsExportList({ emails }));
      }}
    />
  );
}

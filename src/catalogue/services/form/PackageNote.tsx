import { StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';
import { userCanCreateSequences } from '../../../auth/state';
import { Message } from '../../../components/messages/Message';
import { Touchable } from '../../../components/Touchable';
import { useCustomerCarePhone } from '../../../core/business/customerCare';
import { env } from '../../../core/environment';
import { currentBusinessId } from '../../../core/globalUI/state';
import { openAddress } from '../../../platform/links';

interface PackageNoteProps {
  serviceSetId: string;
  isPackage?: boolean;
}

/** Packages are put together elsewhere: on the web site for professionals, or by the customer service. */
export function PackageNote({ serviceSetId, isPackage }: PackageNoteProps) {
  const businessId = useSelector(currentBusinessId);
  const canCompose = useSelector(userCanCreateSequences);
  const tel = useCustomerCarePhone();
  if (!isPackage) {
    return tel ? (
      <Message
        localizedTitle="message/info"
        localizedText="services/service/creation/package/noRights/customerMessage"
        localizedArgs={{ tel }}
        style={styles.note}
      />
    ) : null;
  }
  if (!canCompose || !env.proHostName) return null;
  const path = `/admin/calendarsSettings/services/${serviceSetId}/new`;
  return (
    <Touchable onPress={() => openAddress(`${env.proHostName}/?@=${businessId}&path=${path}`)} style={styles.note}>
      <Message
        localizedTitle="services/service/warningTitle"
        localizedText="services/service/creation/package/rights/message"
      />
    </Touchable>
  );
}

const styles = StyleSheet.create({ note: { marginBottom: 25 } });

import { View } from 'react-native';
import { useSelector } from 'react-redux';
import { LocalizedText } from '../../components/LocalizedText';
import { PrestaServices } from '../kit/PrestaServices';
import { bindingAllSelectedServices, bindingAllServices } from '../state';
import type { ChangeWizard, Wizard } from '../wizard';
import { stepStyles } from './stepStyles';

/** The services whose appointments count. */
export function TargetServices({ wizard: { services }, change }: { wizard: Wizard; change: ChangeWizard }) {
  const tree = useSelector(bindingAllSelectedServices);
  const offered = useSelector(bindingAllServices);
  return (
    <View style={stepStyles.section}>
      <LocalizedText role="heading" path="admin/smsAndEmails/targetServices" style={stepStyles.title} />
      <PrestaServices
        servicesTree={tree}
        servicesSelected={services === 'all' ? offered : services.filter((id) => offered.includes(id))}
        updateServicesSelected={(ids) => change({ services: ids.length === offered.length ? 'all' : ids })}
      />
    </View>
  );
}

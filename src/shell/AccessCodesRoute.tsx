import { useSelector } from 'react-redux';
import { AccessCodesForm } from '../auth/accessCodes/AccessCodesForm';
import { permissions } from './routes/moduleTrees';

interface AccessCodesRouteProps {
  accessCodeId?: string;
  dismiss: () => void;
}

/** The form of an access code, with the menus of this salon to choose from. */
export const AccessCodesRoute = (props: AccessCodesRouteProps) => (
  <AccessCodesForm {...props} rights={useSelector(permissions)} />
);

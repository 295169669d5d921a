import { PasswordConfirmation } from '../auth/PasswordConfirmation';
import { TicketCard } from '../pos/printer/TicketCard';
import { ReaderOnPage } from '../pos/terminal/ReaderOnPage';
import { Notifications } from './connection/Notifications';
import { ModalRouter } from './ModalRouter';
import { SecondRouteModal } from './SecondRouteModal';

/** Layers that open only for a signed-in professional; which lies above which is told by the theme's layers. */
export const SignedInLayers = () => (
  <>
    <ModalRouter />
    <SecondRouteModal />
    <PasswordConfirmation />
    <Notifications />
    <TicketCard />
    <ReaderOnPage />
  </>
);

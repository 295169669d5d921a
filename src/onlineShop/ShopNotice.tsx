import { StyleSheet } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { Link } from '../components/buttons/Link';
import { Message } from '../components/messages/Message';
import { currentModuleTab } from '../core/business/selectors';
import { userNavigatedToModuleTab } from '../core/globalUI/state';
import { ROUTES } from '../core/routeNames';

const PAGES = {
  products: { text: 'links/onlineShopProductsTab', goToMenu: ROUTES.CLICK_AND_COLLECT_PRODUCTS },
  settings: { text: 'links/onlineShopSettingsTabs', goToMenu: ROUTES.CLICK_AND_COLLECT_SETTINGS },
} as const;

/** Leads to another page of the shop's menu. */
export function ShopLink({ to }: { to: keyof typeof PAGES }) {
  const dispatch = useDispatch();
  const tab = useSelector(currentModuleTab);
  const { text, goToMenu } = PAGES[to];
  const open = () => dispatch(userNavigatedToModuleTab({ tab, navigateProps: { goToMenu } }));
  return <Link text={text} onPress={open} style={styles.link} />;
}

interface ShopNoticeProps {
  /** The beginning of the keys of its title and text. */
  name: string;
  to: keyof typeof PAGES;
}

/** Says why customers don't see what is switched on, and leads to where that changes. */
export const ShopNotice = ({ name, to }: ShopNoticeProps) => (
  <Message
    localizedTitle={`onlineShop/alert/${name}Title`}
    localizedText={`onlineShop/alert/${name}Text`}
    redirectionLink={<ShopLink to={to} />}
  />
);

const styles = StyleSheet.create({ link: { alignSelf: 'flex-start', paddingHorizontal: 0 } });

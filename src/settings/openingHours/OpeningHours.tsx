import { StyleSheet, View } from 'react-native';
import { Tabs } from '../../components/navigation/Tabs';
import { colors } from '../../components/theme';
import { AppOpeningHours } from './AppOpeningHours';
import { OnlineBookingDelays } from './OnlineBookingDelays';
import { OpeningHoursExceptions } from './OpeningHoursExceptions';
import { RegularOpeningHours } from './RegularOpeningHours';

const TABS = [
  { title: 'openingHours/regular', component: () => <RegularOpeningHours /> },
  { title: 'openingHours/exceptions', component: () => <OpeningHoursExceptions /> },
  { title: 'openingHours/app', component: () => <AppOpeningHours /> },
  { title: 'openingHours/delays', component: () => <OnlineBookingDelays /> },
];

/** When the salon opens, what its agenda shows of the day, and until when customers book online. */
export const OpeningHours = () => (
  <View style={styles.page}>
    <Tabs tabs={TABS} scrollableTabs currentTabStyle={styles.tab} />
  </View>
);

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.grey000 },
  tab: { padding: 20, gap: 16 },
});

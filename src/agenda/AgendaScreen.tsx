import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { EmptyState } from '../components/layout/EmptyState';
import { businessName } from '../core/business/selectors';

export function AgendaScreen() {
  const name = useSelector(businessName);
  return (
    <View style={styles.content}>
      <EmptyState localizedText="agenda/welcome" args={{ name }} />
    </View>
  );
}

const styles = StyleSheet.create({
  content: { flex: 1, alignItems: 'center', justifyContent: 'center' },
});

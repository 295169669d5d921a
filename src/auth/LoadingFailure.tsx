import { StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { Button } from '../components/buttons/Button';
import { Link } from '../components/buttons/Link';
import { CenteredNotice } from '../components/CenteredNotice';
import { WithRelooking } from '../components/relooking';
import { changeBusiness, userSelectBusiness } from '../core/business/actions';
import type { State } from '../core/store/state';
import { bundle } from '../platform/bundle';
import { type FailedLoading, userRequestedUnauth, userRetriedLoading } from './state';

/** The way out of a loading that failed: once more, another salon, or back to the sign-in. */
export function LoadingFailure({ businessId, lacksCode }: FailedLoading) {
  const dispatch = useDispatch();
  const hasOthers = useSelector(({ auth }: State) => businessId && auth.availableBusinessName);
  const load = () => dispatch(businessId ? userSelectBusiness(businessId) : userRetriedLoading());
  return (
    <CenteredNotice title="auth/loading/failed" subtitle="auth/loading/failedSubtitle">
      <WithRelooking>
        <View style={styles.ways}>
          <Button text="auth/loading/retry" onPress={lacksCode ? bundle.restart : load} />
          {hasOthers && (
            <Link text="auth/button/changeBusiness" onPress={() => dispatch(changeBusiness())} style={styles.link} />
          )}
          <Link text="auth/link/logout" onPress={() => dispatch(userRequestedUnauth())} style={styles.link} />
        </View>
      </WithRelooking>
    </CenteredNotice>
  );
}

const styles = StyleSheet.create({ ways: { marginTop: 24, minWidth: 240 }, link: { alignSelf: 'center' } });

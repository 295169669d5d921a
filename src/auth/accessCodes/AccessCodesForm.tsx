import { useMemo, useState } from 'react';
import { StyleSheet } from 'react-native';
import { useDispatch, useSelector, useStore } from 'react-redux';
import { Checkbox } from '../../components/Checkbox';
import { RecordForm } from '../../components/forms/RecordForm';
import { InputsRow } from '../../components/inputs/InputsRow';
import { TextInput } from '../../components/inputs/TextInput';
import { LocalizedText } from '../../components/LocalizedText';
import { MultiSelect } from '../../components/selects/MultiSelect';
import { colors } from '../../components/theme';
import { currentBusinessId } from '../../core/globalUI/state';
import { ROUTES } from '../../core/routeNames';
import type { State } from '../../core/store/state';
import { useTranslate } from '../../i18n/translation';
import { userCreateAccessCode, userUpdateAccessCode } from './actions';
import { CODE_LENGTH } from './CodePad';
import { codeChanges, type Draft, errorOf, savedCode } from './draft';
import { ADMIN_ACCESS_CODE_NAME } from './records';
import { offeredRights, type Right } from './rights';
import { businessAccessCodesChildren, businessHasAccessCodes, pathsOfAccessCode, restrictedRoutes } from './selectors';

interface AccessCodesFormProps {
  accessCodeId?: string;
  /** Everything that a code can guard in this salon, a section for each tab. */
  rights: readonly Right[];
  dismiss: () => void;
}

/** The first code of a salon is the master code. */
const NEW_MASTER: Draft = {
  name: ADMIN_ACCESS_CODE_NAME,
  accessCode: '',
  isMaster: true,
  paths: [ROUTES.ACCESS_CODES],
  hasTemporalAccess: false,
};
const NEW_CODE: Draft = { name: '', accessCode: '', isMaster: false, paths: [], hasTemporalAccess: false };

/** The code as it is when its form opens. */
function draftOf(state: State, accessCodeId = ''): Draft {
  const code = businessAccessCodesChildren(state)[accessCodeId];
  if (!code) return businessHasAccessCodes(state) ? NEW_CODE : NEW_MASTER;
  return {
    name: code.name ?? '',
    accessCode: code.accessCode ?? '',
    isMaster: code.isMaster === true,
    paths: pathsOfAccessCode(state, accessCodeId),
    hasTemporalAccess: code.hasTemporalAccess === true,
  };
}

/** Makes or changes an access code: its digits, and what it guards or opens. */
export function AccessCodesForm({ accessCodeId, rights, dismiss }: AccessCodesFormProps) {
  const dispatch = useDispatch();
  const translate = useTranslate();
  const businessId = useSelector(currentBusinessId) ?? '';
  const codes = useSelector(businessAccessCodesChildren);
  const restricted = useSelector(restrictedRoutes);
  const store = useStore<State>();
  const [loaded] = useState(() => draftOf(store.getState(), accessCodeId));
  const [draft, setDraft] = useState(loaded);
  const [error, setError] = useState<string>();
  const { name, accessCode, isMaster, paths, hasTemporalAccess } = draft;
  const offered = useMemo(
    () => offeredRights(rights, { isMaster, restrictedRoutes: restricted, translate }),
    [rights, isMaster, restricted, translate],
  );

  const change = (changes: Partial<Draft>) => setDraft((current) => ({ ...current, ...changes }));
  const rename = (changes: Partial<Draft>) => {
    setError(undefined);
    change(changes);
  };
  const save = () => {
    const found = errorOf(draft, codes, accessCodeId);
    if (found) return setError(found);
    if (accessCodeId) {
      const changes = codeChanges({ loaded, wanted: draft, present: draftOf(store.getState(), accessCodeId) });
      dispatch(userUpdateAccessCode({ ...changes, businessId, isMaster, accessCodeId }));
    } else dispatch(userCreateAccessCode({ ...savedCode(draft), businessId }));
    dismiss();
  };

  return (
    <RecordForm save={save} dismiss={dismiss} error={error && `accessCode/formLabel/error/${error}`}>
      <InputsRow label="accessCode/formLabel/codeName">
        <TextInput
          width={250}
          value={isMaster ? translate('accessCode/formLabel/adminAccessCode') : name}
          disabled={isMaster}
          autoFocus={!isMaster && !accessCodeId}
          onChangeText={(typed) => rename({ name: typed })}
        />
      </InputsRow>
      <InputsRow label="accessCode/formLabel/accessCode">
        <TextInput
          width={100}
          centered
          autoFocus={isMaster && !accessCodeId}
          inputMode="numeric"
          maxLength={CODE_LENGTH}
          value={accessCode}
          onChangeText={(typed) => rename({ accessCode: typed })}
        />
      </InputsRow>
      <InputsRow
        label={isMaster ? 'accessCode/formLabel/openPath' : 'accessCode/formLabel/allowedPaths'}
        wrapperStyle={styles.wrapped}
        rowStyle={styles.columns}
        inputsStyle={styles.rights}
      >
        {offered.isEmpty() ? (
          <LocalizedText path="accessCode/noPathAvailable" style={styles.hint} />
        ) : (
          <MultiSelect tree={offered} value={paths} setValue={(chosen) => change({ paths: chosen })} maxWidth={960} />
        )}
      </InputsRow>
      {!isMaster && (
        <InputsRow label="accessCode/formLabel/temporalAccess" largeLabel>
          <Checkbox
            aria-label={translate('accessCode/formLabel/temporalAccess')}
            checked={!hasTemporalAccess}
            onPress={() => change({ hasTemporalAccess: !hasTemporalAccess })}
          />
        </InputsRow>
      )}
    </RecordForm>
  );
}

const styles = StyleSheet.create({
  // On upright tablets, the columns stand below their label; on small ones they become narrower, too.
  wrapped: { flexWrap: 'wrap' },
  columns: { flexBasis: 780 },
  rights: { flexShrink: 1 },
  hint: { color: colors.grey800, lineHeight: 20 },
});

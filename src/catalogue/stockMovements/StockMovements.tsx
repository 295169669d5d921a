import { OrderedMap } from 'immutable';
import { DateTime } from 'luxon';
import { useCallback, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { Link } from '../../components/buttons/Link';
import { TextInput } from '../../components/inputs/TextInput';
import { LocalizedText } from '../../components/LocalizedText';
import { Message } from '../../components/messages/Message';
import { DatePicker } from '../../components/pickers/DatePicker';
import { Select } from '../../components/selects/Select';
import { Table } from '../../components/tables/Table';
import { useCameraReader } from '../../core/business/countryGates';
import { env } from '../../core/environment';
import { currentBusinessId, currentPromptHasChanged } from '../../core/globalUI/state';
import { openProfessionalPage } from '../../core/publicPages';
import { getAuthToken } from '../../data/accounts';
import { callLambda } from '../../data/functions';
import { ServerAnswer, useServerAnswer } from '../../data/ServerAnswer';
import { useTranslate } from '../../i18n/translation';
import type { Product, ProductsTree } from '../products/records';
import { businessAllProductsTree } from '../products/state';
import { CameraScanButton } from '../scanning/CameraScanButton';
import { useScans } from '../scanning/useScans';
import { useSearch } from '../search';
import { currentMonth, withBeginning, withEnd } from './period';
import { type Movement, type MovementRow, movementRows, type TypeFilter } from './rows';

const SEARCHED = [({ name }: Product) => name, ({ eanCode }: Product) => eanCode];
const TYPES: readonly TypeFilter[] = ['all', 'mixed', 'technical', 'resale'];
const HEADER = ['productColumn', 'additionsColumn', 'substractionsColumn', 'differenceColumn'].map(
  (name) => `pos/stockMovements/table/header/${name}`,
);

const cellsOf = ({ name, added, subtracted }: MovementRow) => [
  { text: name },
  { text: added, isAmount: true },
  { text: subtracted, isAmount: true },
  { text: added - subtracted, isAmount: true },
];

type Movements = Readonly<Record<string, Movement>>;

/** How many units of each product came in and went out. */
export function StockMovements() {
  const dispatch = useDispatch();
  const translate = useTranslate();
  const businessId = useSelector(currentBusinessId) ?? '';
  const tree = useSelector(businessAllProductsTree);
  const canScan = useSelector(useCameraReader);
  const [period, setPeriod] = useState(() => currentMonth(DateTime.now()));
  const [isTooLong, setIsTooLong] = useState(false);
  const [type, setType] = useState<TypeFilter>('all');
  const { query, setQuery, found } = useSearch(tree, SEARCHED);

  const from = period.from.toMillis();
  const to = period.to.toMillis();
  const ask = useCallback(async () => {
    const userToken = await getAuthToken();
    return callLambda<Movements | null>('stockMovements', { businessId, userToken, from, to });
  }, [businessId, from, to]);
  const { answer } = useServerAnswer(ask);

  const change = (changed: typeof period | undefined) => {
    setIsTooLong(!changed);
    if (changed) setPeriod(changed);
  };
  const findScanned = (code: string, productId?: string) => {
    if (productId) setQuery(code);
    else dispatch(currentPromptHasChanged({ localizedText: 'pos/eanCode/unknownAlert' }));
  };
  useScans(findScanned);

  const types = useMemo(
    () => OrderedMap(TYPES.map((id) => [id, { name: translate(`pos/stockMovements/productsTypes/${id}`) }])),
    [translate],
  );
  const format = period.from.hasSame(period.to, 'year') ? 'dayShortMonth' : 'dayShortMonthYear';

  return (
    <View style={styles.page}>
      <View style={styles.row}>
        <LocalizedText path="stockMovements/from" />
        <DatePicker date={period.from} format={format} onSelect={(day) => change(withBeginning(period, day))} />
        <LocalizedText path="stockMovements/to" />
        <DatePicker date={period.to} format={format} onSelect={(day) => change(withEnd(period, day))} />
        <Select<TypeFilter> items={types} selectedItem={type} onSelect={setType} />
      </View>
      <View style={styles.row}>
        {canScan && <CameraScanButton isText payload={{ onGoBack: findScanned }} />}
        <TextInput width={450} value={query} onChangeText={setQuery} localizedPlaceholder="products/search" />
        {Boolean(env.proHostName) && <ExportNote businessId={businessId} />}
      </View>
      {isTooLong && <Message localizedText="pos/stockMovements/errors/periodExcess" />}
      <ServerAnswer answer={answer}>
        {(movements) => <MovementsTable tree={found} movements={movements ?? NONE} type={type} />}
      </ServerAnswer>
    </View>
  );
}

const NONE: Movements = {};

function MovementsTable({ tree, movements, type }: { tree: ProductsTree; movements: Movements; type: TypeFilter }) {
  const totalName = useTranslate()('pos/stockMovements/table/total');
  const rows = useMemo(() => movementRows(tree, movements, type, totalName), [tree, movements, type, totalName]);
  if (rows.length === 0) return <Message localizedText="pos/stockMovements/errors/noMovements" />;
  return <Table header={HEADER} data={rows} formatRow={cellsOf} formatFooter={cellsOf} />;
}

/** Files of the movements are made elsewhere. */
function ExportNote({ businessId }: { businessId: string }) {
  const [isShown, setIsShown] = useState(false);
  return (
    <>
      <Link text="actions/export" onPress={() => setIsShown(!isShown)} />
      {isShown && (
        <Message
          localizedText="pos/stockMovements/exportLink"
          redirectionLink={
            <Link
              text="pos/stockMovements/clickHere"
              onPress={() => openProfessionalPage(businessId, '/pos/products/stock_movements')}
            />
          }
        />
      )}
    </>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, padding: 20, gap: 16 },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 12 },
});

import { useDispatch, useSelector, useStore } from 'react-redux';
import { Select } from '../../components/selects/Select';
import { ServiceSelectCard } from '../../components/selects/ServiceSelectCard';
import { HYPHENATED } from '../../components/Text';
import type { State } from '../../core/store/state';
import { userRequestedUpdateReceiptLineItem } from '../sale/actions';
import type { CurrentReceiptLine } from '../sale/records';
import { CATALOGUES, type CatalogueKind, chosenItem } from './lineItems';

const PICKERS = {
  service: { dropdown: ServiceSelectCard, skipPositionning: true, withButton: true },
  product: {
    dropdown: ServiceSelectCard,
    skipPositionning: true,
    flexWidth: true,
    autocompletePlaceholder: 'pos/sale/line/placeholder/productAutocomplete',
  },
  giftVoucher: undefined,
  cure: undefined,
} as const;

interface LineItemFieldProps {
  kind: CatalogueKind;
  line: CurrentReceiptLine;
  lineIndex: number;
  opensChoice?: boolean;
  disabled?: boolean;
}

/** What a line sells, chosen from the catalogue. */
export function LineItemField({ kind, line, lineIndex, opensChoice, disabled }: LineItemFieldProps) {
  const dispatch = useDispatch();
  const store = useStore<State>();
  const { key, offered, all } = CATALOGUES[kind];
  const choose = (id: string) =>
    dispatch(userRequestedUpdateReceiptLineItem({ lineIndex, ...chosenItem(store.getState(), { key, id, line }) }));
  return (
    <Select
      {...PICKERS[kind]}
      items={useSelector(offered)}
      alternateItems={useSelector(all)}
      selectedItem={line[key]}
      onSelect={choose}
      localizedPlaceholder={`pos/sale/line/placeholder/${kind}`}
      open={opensChoice}
      disabled={disabled}
      customStyle={{ width: ITEM_WIDTH }}
      itemTextStyle={HYPHENATED}
    />
  );
}

const ITEM_WIDTH = 208;

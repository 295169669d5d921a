import { StyleSheet, View } from 'react-native';
import { LocalizedText } from '../LocalizedText';
import { useIsRelooked } from '../relooking';
import type { TableTitle } from './cells';
import { useTableStyles, widthOf } from './looks';
import type { TableLook } from './Table';

interface TableHeaderProps extends TableLook {
  titles: readonly TableTitle[];
  /** For each column whether it holds amounts. */
  amountColumns: readonly boolean[];
}

const upperCase = (text: string) => text.toLocaleUpperCase();

export function TableHeader({ titles, amountColumns, isSmallStat, headerStyleWrapper, headerStyle }: TableHeaderProps) {
  const isRelooked = useIsRelooked();
  const styles = useTableStyles();
  return (
    <View role="row" style={[styles.header, isSmallStat && styles.headerSmallStat, headerStyleWrapper]}>
      {titles.map((title, column) => {
        const { text, raw, width, style, numberOfLines } = typeof title === 'object' && title ? title : { text: title };
        const isAtEnd = amountColumns[column];
        return (
          <View
            key={column}
            role="columnheader"
            style={[
              styles.cell(),
              styles.headerCell,
              widthOf({ width }),
              isAtEnd && styles.amountCell,
              headerStyle,
              style,
            ]}
          >
            {(text || raw !== undefined) && (
              <LocalizedText
                path={text || undefined}
                rawText={text ? undefined : String(raw)}
                transform={isRelooked && isSmallStat ? undefined : upperCase}
                numberOfLines={numberOfLines ?? styles.numberOfLines}
                style={[styles.headerText, isAtEnd && shared.endText]}
              />
            )}
          </View>
        );
      })}
    </View>
  );
}

const shared = StyleSheet.create({ endText: { textAlign: 'right' } });

import { arc, type PieArcDatum, pie } from 'd3-shape';
import type { RGB } from '../../helpers/pieColor';
import { G, Path, Svg } from '../../platform/drawing';

interface Sides {
  readonly top: number;
  readonly right: number;
  readonly bottom: number;
  readonly left: number;
}

interface PieProps<Item extends { readonly color: RGB }> {
  data: readonly Item[];
  /** The field that holds the figure of an item. */
  accessorKey: keyof Item & string;
  width: number;
  height: number;
  /** Inner and outer radius. */
  r: number;
  R: number;
  margin?: Sides;
}

/** A ring with one slice for each item, as large as its figure, in the order of the items. */
export function Pie<Item extends { readonly color: RGB }>({
  data,
  accessorKey,
  width,
  height,
  r,
  R,
  margin,
}: PieProps<Item>) {
  const slices = pie<Item>()
    .value((item) => Number(item[accessorKey]))
    .sort(null)([...data]);
  const shape = arc<PieArcDatum<Item>>().innerRadius(r).outerRadius(R);
  const { top = 0, right = 0, bottom = 0, left = 0 } = margin ?? {};
  return (
    <Svg width={width} height={height} aria-hidden>
      <G transform={`translate(${left + (width - left - right) / 2}, ${top + (height - top - bottom) / 2})`}>
        {slices.map((slice) => {
          const { color } = slice.data;
          return <Path key={slice.index} d={shape(slice) ?? ''} fill={`rgb(${color.r}, ${color.g}, ${color.b})`} />;
        })}
      </G>
    </Svg>
  );
}

/*
 * Makes React components out of the browser's SVG elements, so that drawings can take the same
 * styles as the application's other views. One factory makes them all, and hands every property
 * but the style on as it is.
 */
import { createElement, type ReactNode, type SVGProps } from 'react';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

// Vector drawings are the browser's own elements. A style is flattened, since these elements know no lists of styles.

type Props<Shape> = Omit<SVGProps<Shape>, 'style' | 'ref'> & { style?: StyleProp<ViewStyle>; children?: ReactNode };

/**
 * To be called once per shape, outside of any rendering: each call gives a new component, and
 * React would mount the drawing anew for it.
 */
const element =
  <Shape,>(name: string) =>
  ({ style, ...props }: Props<Shape>) => {
    const attributes: Record<string, unknown> = style ? { ...props, style: StyleSheet.flatten(style) } : props;
    return createElement(name, attributes);
  };

export const Svg = element<SVGSVGElement>('svg');
export const G = element<SVGGElement>('g');
export const Path = element<SVGPathElement>('path');
export const Circle = element<SVGCircleElement>('circle');
export const Line = element<SVGLineElement>('line');
export const Polygon = element<SVGPolygonElement>('polygon');
export const Defs = element<SVGDefsElement>('defs');
export const LinearGradient = element<SVGLinearGradientElement>('linearGradient');
export const Stop = element<SVGStopElement>('stop');

/*
 * Provides a small tree of services, two groups with leaves below them, as sample data for
 * selects. Order is that of insertion, and keys differ across both groups, so a leaf can be told
 * by its key alone, as leavesOf does by default.
 */
import { OrderedMap } from 'immutable';
import type { SelectItem } from '../../components/selects/items';

interface SampleService extends SelectItem {
  readonly duration?: number;
  readonly price?: number;
  /**
   * Present on a group and absent on a leaf; duration and price stand on the leaves.
   */
  readonly children?: OrderedMap<string, SampleService>;
}

/** Two sets of services for the selects of the gallery. */
export const services = OrderedMap<string, SampleService>([
  [
    'hair',
    {
      name: 'Coiffure',
      color: '#4299E1',
      children: OrderedMap<string, SampleService>([
        ['cut', { name: 'Coupe femme', color: '#4299E1', duration: 45, price: 4500 }],
        ['color', { name: 'Couleur et mèches', color: '#2B6CB0', duration: 90, price: 8900 }],
        ['blowDry', { name: 'Brushing', duration: 30, price: 2500 }],
      ]),
    },
  ],
  [
    'care',
    {
      name: 'Soins du visage et du corps',
      color: '#ED64A6',
      children: OrderedMap<string, SampleService>([
        ['massage', { name: 'Massage aux pierres chaudes', color: '#ED64A6', duration: 60, price: 7000 }],
        ['facial', { name: 'Soin du visage', color: '#B83280', duration: 50, price: 6250 }],
      ]),
    },
  ],
]);

import type { DropdownRecord } from '../../core/globalUI/records';

export interface Placement {
  /** Distance of the box from the side of the screen it is measured from; missing, the box fills the layer. */
  readonly horizontal?: { readonly from: 'left' | 'right'; readonly offset: number };
  readonly vertical?: { readonly from: 'top' | 'bottom'; readonly offset: number };
  readonly maxWidth: number;
  readonly maxHeight?: number;
}

/** Where a dropdown stands on the screen, and how much room its content has there. */
export function placementOf(
  { props, top, bottom, left = 0, width = 0 }: DropdownRecord,
  screen: { width: number; height: number },
  forceDisplayRight = false,
): Placement {
  const spaceRight = screen.width - left;
  const extendsLeft = forceDisplayRight && spaceRight < left;
  const room = {
    maxWidth: extendsLeft ? left + width : spaceRight,
    ...(top !== undefined && { maxHeight: screen.height - top - 2 }),
  };
  if (props?.skipPositionning) return room;
  const horizontal = extendsLeft
    ? ({ from: 'right', offset: spaceRight - width } as const)
    : ({ from: 'left', offset: left } as const);
  if (!props) return { ...room, horizontal };
  const vertical =
    props.forceDisplayTop && bottom
      ? ({ from: 'bottom', offset: screen.height - bottom } as const)
      : ({ from: 'top', offset: top ?? 0 } as const);
  return { ...room, horizontal, vertical };
}

import { type ReactNode, useRef, useState } from 'react';

/** Within it a second press belongs to a double tap. */
export const DOUBLE_TAP = 500;

/** Whatever can't be taken back asks for a second press: the first one only switches what is shown. */
export function useConfirmation<Event extends unknown[]>(onPress?: (...event: Event) => void) {
  const [mustConfirm, setMustConfirm] = useState(false);
  const askedAt = useRef(0);
  // What was deleted and comes back asks anew.
  if (mustConfirm && !onPress) setMustConfirm(false);
  const press = (...event: Event) => {
    if (!mustConfirm) {
      askedAt.current = performance.now();
      setMustConfirm(true);
    } else if (performance.now() - askedAt.current >= DOUBLE_TAP) onPress?.(...event);
  };
  return { mustConfirm, press };
}

/** What a two-step control shows before and after the first press. */
export interface TwoSteps<Props> {
  readonly initialProps: Props;
  readonly confirmProps: Props;
}

/** Key of a control in a row: one that takes the place of another asks for its own second press. */
export const keyInRow = ({ confirm }: { confirm?: TwoSteps<{ text?: string }> }, index: number): string =>
  `${index} ${confirm?.initialProps.text}`;

type ConfirmationProps<Props extends object> = TwoSteps<Props> & {
  onPress?: () => void;
  children: (props: Props & { onPress: () => void }) => ReactNode;
};

/** Draws its child with `initialProps`, then with `confirmProps`. All other properties go to the child in both steps. */
export function Confirmation<Props extends object>({
  initialProps,
  confirmProps,
  onPress,
  children,
  ...others
}: ConfirmationProps<Props> & Partial<Props>) {
  const { mustConfirm, press } = useConfirmation(onPress);
  return children({ onPress: press, ...(mustConfirm ? confirmProps : initialProps), ...others });
}

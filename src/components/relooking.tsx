import { type ComponentType, createContext, type ReactElement, useContext } from 'react';

const IsRelooked = createContext(false);

/** Draws its child in the new look, or with `enabled` false back in the old one. */
export function WithRelooking({ enabled = true, children }: { enabled?: boolean; children: ReactElement }) {
  return <IsRelooked.Provider value={Boolean(enabled)}>{children}</IsRelooked.Provider>;
}

export const useIsRelooked = (): boolean => useContext(IsRelooked);

/** The style sheet of the look that applies where the component stands. */
export const useLook = <Sheet,>(oldLook: Sheet, newLook: Sheet): Sheet => (useIsRelooked() ? newLook : oldLook);

export const withRelooking =
  (enabled = true) =>
  <Props extends object>(Component: ComponentType<Props>) =>
  (props: Props) => (
    <WithRelooking enabled={enabled}>
      <Component {...props} />
    </WithRelooking>
  );

export const withIsRelooked =
  <Props extends { isRelooked?: boolean }>(Component: ComponentType<Props>) =>
  (props: Props) => {
    const isRelooked = useIsRelooked();
    return <Component isRelooked={isRelooked} {...props} />;
  };

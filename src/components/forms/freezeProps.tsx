import { type ComponentType, useState } from 'react';

/** Draws a component whose listed properties keep their first values, whatever its owner gives later. */
export const freezeProps =
  (names: readonly string[] = []) =>
  <Props extends object>(Component: ComponentType<Props>) => {
    function Frozen(props: Props) {
      const [frozen] = useState(() => Object.fromEntries(names.map((name) => [name, Reflect.get(props, name)])));
      return <Component {...props} {...frozen} />;
    }
    return Object.assign(Frozen, Component);
  };

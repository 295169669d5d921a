// The interface kit as screens import it; inside the kit, controls import each other directly.
export { SimpleSelect } from './selects/SimpleSelect';

type Announce = (message: string) => void;

let announce: Announce = () => {};

/** Tells where errors that nobody else handles are shown to the user. */
export const announceErrorsWith = (show: Announce): void => {
  announce = show;
};

const messageOf = (error: unknown): string =>
  error instanceof Error && error.message ? error.message : typeof error === 'string' ? error : JSON.stringify(error);

/** The last resort for a failure that ends what the user had asked for. */
export function handleError(error: unknown): void {
  console.warn(error);
  announce(messageOf(error));
}

/** For what the application can do without, such as a remembered choice: a failure is logged, and the result missing. */
export const ifPossible = <Result>(work: Promise<Result>): Promise<Result | undefined> =>
  work.catch((error: unknown) => {
    console.warn(error);
    return undefined;
  });

interface PackageStep {
  readonly serviceId: string;
  readonly serviceOrigin?: string | null;
  readonly price?: number | null;
}

const hasPrice = ({ price }: PackageStep): boolean => price !== undefined && price !== null;

/** As soon as one step of a package has a price, the services without one cost nothing. */
export const withSoundComplexServicePrices = <Step extends PackageStep>(steps: readonly Step[]): readonly Step[] =>
  steps.some(hasPrice)
    ? steps.map((step) =>
        hasPrice(step) || step.serviceOrigin || step.serviceId === 'PAUSE' ? step : { ...step, price: 0 },
      )
    : steps;

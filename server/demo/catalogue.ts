/*
 * Builds a salon's calendars and services as they are stored, and the offers from which bookings
 * are made. Ids for people, resources and services are given out first, because everything after
 * refers to them. A service is then broken into phases, whose sums give the offer its length and,
 * for a package, its price. The stored service records are read off the offers, so the two agree.
 */
import type { Dice } from './dice';
import { colorOf, found, keyed, total } from './records';
import type { Audience, Person, Price, ResourceKind, Salon, Service, Skill } from './salon';

type Tree = Readonly<Record<string, unknown>>;

const YEAR = 365 * 86_400_000;

/** One length of work, or of waiting, of somebody who is being served. */
interface Phase {
  /** Absent on a pause that keeps nothing and nobody busy. */
  readonly serviceId?: string;
  readonly minutes: number;
  readonly price?: number;
  readonly resource?: ResourceKind;
  /**
   * False on pauses, during which whoever did the work is free for others.
   */
  readonly needsPerson: boolean;
}

/** A service as it is booked. */
export interface Offer {
  readonly key: string;
  readonly name: string;
  readonly serviceId: string;
  readonly skill: Skill;
  readonly audience: Audience;
  readonly share: number;
  /**
   * True if the service sets no online mode of its own.
   */
  readonly bookable: boolean;
  readonly minutes: number;
  /**
   * Undefined for a service that is priced on quotation.
   */
  readonly price: number | undefined;
  /**
   * True for a service made of steps, even if there is just one.
   */
  readonly isPackage: boolean;
  readonly phases: readonly Phase[];
}

export interface Worker extends Person {
  readonly calendarId: string;
}

/** The salon's record, and what the agenda needs to know of it. */
export interface Catalogue {
  readonly businessId: string;
  readonly calendars: Tree;
  readonly services: Tree;
  readonly staff: readonly Worker[];
  /**
   * Calendar ids by kind; a kind that the salon lacks has an empty list.
   */
  readonly resources: Readonly<Record<ResourceKind, readonly string[]>>;
  readonly offers: readonly Offer[];
}

export function buildCatalogue(salon: Salon, dice: Dice): Catalogue {
  const joined = Date.parse(salon.joined);
  // All ids are made for the instant the salon joined, not for now.
  const newId = () => dice.pushId(joined);
  const businessId = newId();

  const staff = salon.staff.map((person) => ({ ...person, calendarId: newId() }));
  const resources = salon.resources.map((resource) => ({ ...resource, calendarId: newId() }));
  const resourceIds = (kind: ResourceKind) =>
    resources.filter((resource) => resource.kind === kind).map(({ calendarId }) => calendarId);
  const idsByKind = { cabin: resourceIds('cabin'), heat: resourceIds('heat') };

  const services = salon.serviceSets.flatMap((set) => set.services);
  // Complete before any phase is built, as a package may name a service that comes later in the
  // list.
  const serviceIds = new Map(services.map(({ key }) => [key, newId()]));
  const idOf = (key: string) => found(serviceIds.get(key), key);
  const serviceOf = (key: string) =>
    found(
      services.find((service) => service.key === key),
      key,
    );

  // The steps of a package, or one phase for a simple service. A step takes the length and price
  // written on the service it names, and that service's own steps are not opened up.
  const phasesOf = (service: Service): Phase[] =>
    service.steps?.map((step): Phase => {
      // A pause that occupies a resource, such as a heat source, gets the id PAUSE and the
      // resource. Other pauses get neither and just take time.
      if ('pause' in step) {
        return {
          minutes: step.pause,
          needsPerson: false,
          ...(step.resource && { resource: step.resource, serviceId: 'PAUSE' }),
        };
      }
      const { minutes, price, resource } = serviceOf(step.key);
      return {
        serviceId: idOf(step.key),
        minutes,
        price: startingPrice(price) ?? 0,
        needsPerson: true,
        ...(resource && { resource }),
      };
    }) ?? [
      {
        serviceId: idOf(service.key),
        minutes: service.minutes,
        needsPerson: true,
        ...(service.resource && { resource: service.resource }),
      },
    ];

  // Pauses count towards the length: 45 minutes, a pause of 30 and another 20 make 95. A package
  // costs the sum of its steps, in which pauses and steps on quotation count as 0.
  const offers = services.map((service): Offer => {
    const phases = phasesOf(service);
    return {
      key: service.key,
      name: service.name,
      serviceId: idOf(service.key),
      skill: service.skill,
      audience: service.audience,
      share: service.share,
      bookable: !service.online,
      minutes: total(phases.map(({ minutes }) => minutes)),
      price: service.steps ? total(phases.map(({ price }) => price ?? 0)) : startingPrice(service.price),
      isPackage: service.steps !== undefined,
      phases,
    };
  });

  const serviceRecord = (service: Service, color: string, sort: number) => {
    const offer = found(
      offers.find(({ serviceId }) => serviceId === idOf(service.key)),
      service.key,
    );
    // Whoever has the skill can do the service; these ids go into the formula below.
    const people = staff.filter(({ skills }) => skills.includes(service.skill)).map(({ calendarId }) => calendarId);
    // A package stores the summed price and a sequence of steps, while a simple service stores its
    // own price and a formula of calendars. A deposit serves as both the cancellation and the
    // no-show rate, and one of 0 still counts as a deposit.
    return {
      name: service.name,
      shortName: service.shortName ?? '',
      ...(service.description && { description: service.description }),
      color: colorOf(color),
      duration: offer.minutes,
      prices: offer.isPackage ? { default: offer.price } : storedPrice(service.price),
      bookable: !service.online,
      displayed: service.online === 'displayed',
      webHidden: service.online === 'webHidden',
      hidden: false,
      onlinePayment: service.deposit !== undefined,
      ...(service.deposit !== undefined && { cancelRate: service.deposit, noshowRate: service.deposit }),
      giftVoucher: false,
      sort,
      ...(service.isDeleted && { deletedAt: joined + YEAR }),
      ...(service.steps
        ? { sequence: offer.phases.map((phase) => storedStep(phase, idsByKind)) }
        : { formula: formula(people, service.resource ? idsByKind[service.resource] : []) }),
    };
  };

  // Members are numbered from 1 in the order given. Resources are hidden on the web, people are
  // not.
  const calendarSet = (
    set: { name: string; color: string },
    system: string,
    sort: number,
    members: readonly Member[],
  ) => ({
    name: set.name,
    color: colorOf(set.color),
    system,
    sort,
    children: Object.fromEntries(
      members.map(({ calendarId, name, color }, index) => [
        calendarId,
        { name, color: colorOf(color), sort: index + 1, webHidden: system === 'resources' },
      ]),
    ),
  });

  return {
    businessId,
    calendars: {
      [newId()]: calendarSet(salon.staffSet, 'people', 1, staff),
      [newId()]: calendarSet(salon.resourceSet, 'resources', 2, resources),
    },
    services: keyed(salon.serviceSets, newId, (set, sort) => ({
      name: set.name,
      ...(set.description && { description: set.description }),
      color: colorOf(set.color),
      onlinePayment: false,
      sort,
      children: Object.fromEntries(
        set.services.map((service, index) => [idOf(service.key), serviceRecord(service, set.color, index + 1)]),
      ),
    })),
    staff,
    resources: idsByKind,
    offers,
  };
}

/**
 * What people and resources have in common, so that calendarSet can take either.
 */
interface Member {
  readonly calendarId: string;
  readonly name: string;
  readonly color: string;
}

/**
 * A single amount is stored as default; a price range is copied with its own fields.
 */
function storedPrice(price: Price): Tree {
  if (price === 'onQuotation') return { onQuotation: true };
  return typeof price === 'number' ? { default: price } : { ...price };
}

/** What a new appointment costs until somebody changes it. */
function startingPrice(price: Price): number | undefined {
  if (price === 'onQuotation') return undefined;
  // A range starts at its lower end: from 3000 to 5000 gives 3000.
  return typeof price === 'number' ? price : price.min;
}

function storedStep(phase: Phase, resources: Readonly<Record<ResourceKind, readonly string[]>>): Tree {
  // Steps of work leave out their length, which stands on the service they name.
  if (phase.needsPerson) return { serviceId: phase.serviceId, price: phase.price };
  // The least, usual and greatest length are equal, so the pause is fixed. Where it needs a
  // resource, all ids of that kind are listed, joined by commas.
  return {
    serviceId: 'PAUSE',
    defaultDuration: phase.minutes,
    minDuration: phase.minutes,
    maxDuration: phase.minutes,
    ...(phase.resource && { calendars: resources[phase.resource].join(',') }),
  };
}

/** One of the people who can do it and, where it needs one, one of the resources. */
function formula(people: readonly string[], resources: readonly string[]): unknown {
  // Empty groups are dropped and a group of one is written as the bare id. People a and b with
  // cabin c give an and of two parts: one out of a and b, and c itself.
  const groups = [people, resources]
    .filter((ids) => ids.length > 0)
    .map((ids) => (ids.length === 1 ? ids[0] : { xor: { qty: 1, from: ids } }));
  // One remaining group stands without the and; if both lists are empty, the and holds nothing.
  return groups.length === 1 ? groups[0] : { and: groups };
}

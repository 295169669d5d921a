import type { DateTime } from 'luxon';
import type { ReactNode } from 'react';
import { deepEqual } from '../helpers/deepEqual';
import {
  type ChosenServices,
  initialAutomatedTargets,
  initialPunctualTargets,
  type Quote,
  type StandingRule,
  servicesThatCount,
  type Targets,
  type TargetsRequest,
} from './targets';

export type CampaignType = 'punctual' | 'automated';

/** What is composed, from step to step. */
export interface Wizard {
  readonly targets: Targets;
  readonly services: ChosenServices;
  /** With what it was asked for: other targets have no price yet. */
  readonly quotation?: { readonly asked: TargetsRequest; readonly quote: Quote };
  readonly text: string;
  readonly sender: string;
  readonly sendAt?: DateTime;
  /** When the page of the date was opened: from then on, the time for looking at the campaign counts. */
  readonly askedAt?: DateTime;
}

export type ChangeWizard = (change: Partial<Wizard>) => void;

export interface StepProps {
  wizard: Wizard;
  change: ChangeWizard;
  prev: () => void;
  next: () => void;
  /** The price, or the button that asks for it. */
  footer: ReactNode;
}

const now = () => new Date().toISOString();

export const targetsFor = (card: StandingRule | 'punctual'): Targets =>
  card === 'punctual' ? initialPunctualTargets(now()) : initialAutomatedTargets(now(), card);

/** The choice of services outlasts a campaign. */
export const newWizard = (services: ChosenServices = 'all'): Wizard => ({
  targets: targetsFor('punctual'),
  services,
  text: '',
  sender: '',
});

/** The targets as the server is asked for them. Services that are gone from the catalogue count no more. */
export const askedTargets = ({ targets, services }: Wizard, offered: readonly string[]): TargetsRequest => ({
  ...targets,
  services: servicesThatCount(targets, services === 'all' ? 'all' : services.filter((id) => offered.includes(id))),
  quote: null,
});

/** The price of the targets as they are now. */
export const currentQuote = ({ quotation, ...wizard }: Wizard, offered: readonly string[]): Quote | undefined =>
  quotation && deepEqual(quotation.asked, askedTargets(wizard, offered)) ? quotation.quote : undefined;

import type { TargetsRequest } from './targets';

export type PunctualStatus = 'toConfirm' | 'scheduled' | 'sent' | 'cancelled';
export type AutomatedStatus = 'toConfirm' | 'scheduled' | 'suspended' | 'stopped' | 'cancelled';

interface EveryCampaign {
  readonly createdAt?: number;
  /** Of a standing rule: when it begins. */
  readonly sendAt: number;
  readonly text: string;
  readonly sender: string;
  readonly dataForRequest: TargetsRequest;
}

export interface PunctualCampaign extends EveryCampaign {
  readonly status: PunctualStatus;
  readonly smsCount?: number;
}

export interface AutomatedCampaign extends EveryCampaign {
  readonly status: AutomatedStatus;
  /** By the first instant of the month. */
  readonly smsCount?: Readonly<Record<string, number>>;
}

/** What the server is asked to take over. */
export interface CampaignRequest {
  readonly sender: string;
  readonly text: string;
  readonly sendAt: number;
  readonly userEmail: string;
  readonly createdAt: number;
  readonly dataForRequest: TargetsRequest;
  readonly localeLanguage: string;
}

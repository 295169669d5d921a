/** Keyed by the ids of the salons that the professional may open. */
type BusinessesOfPro = Readonly<Record<string, unknown>>;

/** What a professional may do; laid over the profile. */
export interface AccessLists {
  readonly businesses?: BusinessesOfPro;
  readonly [list: string]: unknown;
}

export interface Professional {
  readonly uid: string;
  readonly createdProfile?: boolean;
  readonly email?: string;
  readonly firstName?: string;
  readonly shortName?: string;
  readonly canCreateSequences?: boolean;
  readonly businesses?: BusinessesOfPro;
  readonly [field: string]: unknown;
}

export interface NamedBusiness {
  readonly businessName: string;
  readonly businessId: string;
}

export interface Credentials {
  readonly email: string;
  readonly password: string;
}

export type AuthError =
  | 'PASSWORD_CONFIRMATION_DOES_NOT_MATCH'
  | 'CGV_NOT_ACCEPTED'
  | 'WEAK_PASSWORD'
  | 'WRONG_CREDENTIALS'
  | 'USER_NOT_CREATED'
  | 'PASSWORD_WAS_RESET'
  | 'SIGN_IN_HAS_ENDED'
  | 'NETWORK_ERROR'
  | 'TOO_MANY_ATTEMPTS';

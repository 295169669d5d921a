import { useRef, useState } from 'react';
import { useDispatch, useSelector } from 'react-redux';
import { currentBusinessDefaultCountry } from '../../core/business/selectors';
import { currentBusinessId } from '../../core/globalUI/state';
import type { State } from '../../core/store/state';
import { businessBlacklistedNumbers } from '../blacklist/state';
import { customerChanges } from '../changes';
import { birthdayIsMandatoryByAdmin, businessIsBirthdayMandatory, businessIsGenderMandatory } from '../fieldSettings';
import { storedPhone } from '../phone';
import type { Cards, Customer } from '../records';
import { customerUpdateRequested, userCreatedCustomer } from '../state';
import { carriedOver, newProfile, type Profile, profileChanges, profileError, profileOf } from './profile';

const NOBODY: Customer = {};
const NO_CARDS: Cards = {};

interface OpenedFile {
  readonly customerId?: string;
  /** As the store holds the customer now. */
  readonly customer?: Customer;
  /** What was typed to find somebody who is new. */
  readonly customerName?: string;
}

/** The typed and chosen things of an open file, and what is saved of them. */
export function useCustomerFile({ customerId, customer = NOBODY, customerName = '' }: OpenedFile) {
  const dispatch = useDispatch();
  const businessId = useSelector(currentBusinessId) ?? '';
  const defaultCountry = useSelector(currentBusinessDefaultCountry);
  const bannedNumbers = useSelector(businessBlacklistedNumbers);
  const isBirthdayMandatory = useSelector(
    (state: State) => businessIsBirthdayMandatory(state) || birthdayIsMandatoryByAdmin(state),
  );
  const isGenderMandatory = useSelector(businessIsGenderMandatory);

  // Another merge, whichever of the two records goes on.
  const merged = [customerId, ...Object.keys(customer.formerIds ?? {})].join(' ');
  const [{ mergedWas, customerWas, opened }, setOpened] = useState(() => ({
    mergedWas: merged,
    customerWas: customer,
    opened: profileOf(customer, defaultCountry),
  }));
  const [profile, setProfile] = useState(() => (customer.name ? opened : newProfile(customerName, defaultCountry)));
  if (merged !== mergedWas && customer.name) {
    const joined = profileOf(customer, defaultCountry);
    setOpened({ mergedWas: merged, customerWas: customer, opened: joined });
    setProfile(carriedOver(profile, opened, joined));
  }
  /** Points go on being earned until somebody edits the cards. */
  const [editedCards, setEditedCards] = useState<{ readonly cards: Cards; readonly were: Cards }>();
  const [pressedBan, setPressedBan] = useState<boolean>();
  const [wasRefused, setWasRefused] = useState(false);
  const [needsNumber, setNeedsNumber] = useState(false);
  const isSaved = useRef(false);

  const isBannedNow = bannedNumbers.has(storedPhone(profile));
  const isBanned = pressedBan ?? isBannedNow;
  const isBlackListed = isBanned === isBannedNow ? undefined : isBanned;
  const error = profileError(profile, opened, { isBirthdayMandatory, isGenderMandatory });
  const cards = editedCards?.cards ?? customer.loyalty ?? NO_CARDS;
  const changes = {
    customer: profileChanges(profile, opened, customer),
    loyalty: editedCards?.cards,
    customerWas: { ...customerWas, loyalty: editedCards?.were ?? customerWas.loyalty },
  };

  return {
    profile,
    cards,
    isBanned,
    error: (wasRefused && error) || (needsNumber ? 'needNumber' : undefined),
    hasChanges:
      isBlackListed !== undefined || customerChanges({ customerId: '', ...changes, at: Date.now() }) !== undefined,

    change: (fields: Partial<Profile>) => {
      setProfile((former) => ({ ...former, ...fields }));
      if (fields.phone === undefined && fields.country === undefined) return;
      setPressedBan(undefined);
      setNeedsNumber(false);
    },
    editCards: (edited: Cards) => setEditedCards({ cards: edited, were: editedCards?.were ?? cards }),
    pressBan: () => {
      setNeedsNumber(!profile.phone);
      if (profile.phone) setPressedBan(!isBanned);
    },
    /** Whether the file can be left now. */
    save: (): boolean => {
      setWasRefused(Boolean(error));
      if (error || isSaved.current) return !error;
      isSaved.current = true;
      dispatch(
        customerId
          ? customerUpdateRequested({ businessId, customerId, ...changes, isBlackListed, isPartial: true })
          : userCreatedCustomer({ businessId, customer: changes.customer, loyalty: changes.loyalty, isBlackListed }),
      );
      return true;
    },
  };
}

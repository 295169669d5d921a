const LOCAL_PART = /^[a-z0-9!#$%&'*+/=?^_{|}~-](\.?[a-z0-9!#$%&'*+/=?^_{|}~`-])*$/i;
const DOMAIN = /^[a-z0-9](-?\.?[a-z0-9])*\.[a-z](-?[a-z0-9])+$/i;

/** Accepts the addresses that customers have, not every address that the standard allows. */
export function isValidEmail(text = ''): boolean {
  const [localPart = '', domain = '', ...others] = text.split('@');
  return (
    others.length === 0 &&
    localPart.length <= 64 &&
    domain.split('.').every((label) => label.length <= 63) &&
    LOCAL_PART.test(localPart) &&
    DOMAIN.test(domain)
  );
}

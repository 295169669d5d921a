import { times } from '../../helpers/lists';

/** The drawings of gift cards that customers choose from online, by the names under which they are stored. */
export const CARD_TEMPLATES: readonly string[] = times(16, (index) => `variant_${index + 1}`);

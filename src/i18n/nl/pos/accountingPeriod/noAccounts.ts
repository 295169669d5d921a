/**
 * Tells users in Dutch to choose SKR 03 or their own accounts when SKR 04 has none.
 */
export default 'Voor SKR 04 zijn geen rekeningen ingesteld. Kies SKR 03 of eigen rekeningen.';

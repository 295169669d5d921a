/**
 * French export label, a bare string rather than an object.
 */
export default 'Exporter';

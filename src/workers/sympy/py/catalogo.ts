import { une } from './une';

/** The operations, and what they stand on, as one Python text. The build puts the same already compiled in its place. */
export const CATALOGO_PY = une(
  import.meta.glob<string>('./**/*.py', { query: '?raw', import: 'default', eager: true }),
);

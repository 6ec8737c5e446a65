/** What the engine's worker is made of. Nothing of it loads before the first request. */
export { CATALOGO_PY } from './py/catalogo';
export { default as TRABAJADOR } from './trabajador?guion';

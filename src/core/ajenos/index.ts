/**
 * What the program relies on of modules that may be missing from a page. Each is reached through `TORV` at call time;
 * the module itself registers an object that satisfies the type given here.
 */
export type * from './archivo';
export type * from './ayudas';
export type * from './calculo';
export type * from './dibujo';
export type * from './filas';
export type * from './grafica';
export type * from './pagina';
export type * from './texto';
export type * from './trazo';

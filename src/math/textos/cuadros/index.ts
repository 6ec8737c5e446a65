/*
 * Gathers the functions and tables of the box modules into one object, Cuadros, and registers it
 * under that name. The work is done in the modules it imports; the types are passed on beside the
 * object because they have no value at run time.
 */
import { registra } from '../../../torv';
import { contraste, hex6, hsl, legible, luminancia, mezcla, rgba, tono } from './color';
import { compat, sinCompat } from './compat';
import { css } from './css';
import { html } from './html';
import { contexto, latex, opcionesTex } from './latex';
import { markdown } from './markdown';
import { resuelve } from './resuelve';
import { sanea } from './sanea';
import { ESTILOS, FORMAS, MINIMO, PALETA, SOMBRAS, TIPOS, TOPE_TITULO } from './tablas';
import { limpiaTitulo, numeros, rotulo, tipoDe, trozos } from './titulo';

export type { Pintura } from './css';
export type { Resuelto } from './resuelve';
export type { Estilo as EstiloCuadro } from './tablas';

/** Coloured boxes: what there is, how a saved one becomes colours that can be read, and how it is written elsewhere. */
export const Cuadros = {
  ESTILOS,
  TIPOS,
  FORMAS,
  PALETA,
  SOMBRAS,
  MINIMO,
  TOPE_TITULO,
  sanea,
  resuelve,
  legible,
  numeros,
  trozos,
  rotulo,
  compat,
  sinCompat,
  tipo: tipoDe,
  limpiaTitulo,
  hex6,
  mezcla,
  hsl,
  tono,
  luminancia,
  contraste,
  rgba,
  css,
  opcionesTex,
  contexto,
  latex,
  html,
  markdown,
};

// Runs when the module is first loaded, so importing Cuadros for use, as the tests do, also
// registers it.
registra('Cuadros', Cuadros);

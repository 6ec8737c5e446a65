/*
 * Gathers the functions and tables of the circuit symbols into one object and registers it under
 * its name when the module is first loaded. Importing it therefore has an effect beyond its
 * exports. The tests reach the drawing through this object.
 */
import { PIEZAS_CIRCUITO } from '../../../datos/piezas-circuito';
import { registra } from '../../../torv';
import {
  corriente,
  etiquetaNodo,
  flechaCorriente,
  geoCorriente,
  geoFlecha,
  geoLazo,
  geoTexto,
  lazo,
  texto,
} from './anotaciones';
import { apilados } from './apilados';
import { BIBLIOTECA, busca } from './biblioteca';
import { cable, tierra, union } from './conexiones';
import { ctikzDe, cuerpoDe, tipoCuerpo } from './cuerpos';
import { cajaEsquema, esquema } from './esquema';
import { letreroDe, letreroLibre, MODOS_LETRERO } from './letrero';
import { leeLiteral } from './literal';
import { geometria } from './marco';
import { ACENTO, MEDIDAS } from './medidas';
import { icono, miniatura } from './miniatura';
import { partesTexto, pieza, posRotulo, textoDe } from './pieza';
import { geoTension, tension } from './tension';
import { anchoTexto, esUnidad, textoSvg } from './texto';

/** Circuits drawn as textbooks print them, all as SVG text; and what their labels say. */
export const SimbolosCtikz = {
  TIPOS: PIEZAS_CIRCUITO,
  BIBLIOTECA,
  MODOS_LETRERO,
  MEDIDAS,
  ACENTO,
  geometria,
  cuerpoDe,
  tipoCuerpo,
  ctikzDe,
  leeLiteral,
  letreroDe,
  letreroLibre,
  busca,
  partesTexto,
  textoDe,
  apilados,
  textoSvg,
  esUnidad,
  anchoTexto,
  posRotulo,
  pieza,
  cable,
  tierra,
  union,
  icono,
  geoFlecha,
  flechaCorriente,
  etiquetaNodo,
  geoCorriente,
  corriente,
  geoLazo,
  lazo,
  geoTexto,
  texto,
  geoTension,
  tension,
  cajaEsquema,
  esquema,
  miniatura,
};

/**
 * Merges into the interface of the torv module, so the registered name carries the exact type of
 * the object and a function added above is typed without further work.
 */
declare module '../../../torv' {
  interface Modulos {
    SimbolosCtikz: typeof SimbolosCtikz;
  }
}
// Runs after the object is complete, and under the same name as in the interface.
registra('SimbolosCtikz', SimbolosCtikz);

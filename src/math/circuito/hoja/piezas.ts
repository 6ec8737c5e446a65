import type { Bloque, FilasDeBloques } from '../../../core/ajenos';
import { escapaXml } from '../../../core/comun/texto';
import { unitLatex } from '../../../core/unidades/formato';
import type { Formato } from '../../../core/unidades/tipos';
import { parrafo } from '../../vectores/hoja/piezas';
import { conPrefijo } from '../tarjeta-pieza/numeros';
import { type Nombre, tex } from './nombre';
import { conIu } from './valor';

/** Pieces of what a circuit writes on the sheet. */

const formula = (latex: string, formato?: Formato): Bloque => ({
  tipo: 'math',
  latex: conIu(latex),
  ...(formato && { formato }),
});

/** Below it there is only the rounding of a zero, as at resonance. */
const NADA = 1e-13;

/** The unit in which a magnitude of this size is read best. */
export const unidadPara = (unidad: string, talla: number): string =>
  unitLatex((talla > NADA && Number.isFinite(talla) ? conPrefijo(talla).prefijo : '') + unidad);

/** A definition that shows its value when a unit is given; an empty one leaves the choice to the sheet. */
export const define = (n: Nombre, latex: string, unidad?: string): Bloque =>
  formula(`${tex(n)}\\coloneq ${latex}${unidad === undefined ? '' : `=${unidad}`}`);

export const vale = (latex: string, unidad = '', formato?: Formato): Bloque => formula(`${latex}=${unidad}`, formato);

export const texto = (t: string): Bloque => ({ tipo: 'text', html: `<p>${parrafo(t)}</p>` });

/** Plain text as HTML, its subscript digits as ordinary ones below the line: some fonts lack them. */
export const conSub = (t: string): string =>
  escapaXml(t).replace(/[₀-₉]+/g, (ds) => `<sub>${[...ds].map((d) => d.charCodeAt(0) - 0x2080).join('')}</sub>`);

/** So many side by side. */
export const porFilas = (bloques: readonly Bloque[], n: number): FilasDeBloques =>
  bloques.flatMap((_, i) => (i % n ? [] : [bloques.slice(i, i + n)]));

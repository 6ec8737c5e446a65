import type { Bloque } from '../../../core/ajenos';
import { escapaXml } from '../../../core/comun/texto';
import { unitLatex } from '../../../core/unidades/formato';
import { uneMedidas } from '../../../kits/medidas';
import { texHTML } from '../../textos/html';
import type { PasoResultado } from '../resultados/tipos';
import { type Nombre, tex } from './nombre';

/** Pieces of formulas, as the sheet reads them. */

export const modulo = (v: Nombre): string => `\\left|${tex(v)}\\right|`;
export const elemento = (v: Nombre, i: number): string => `${tex(v)}\\left[${i}\\right]`;

export const vuelta = (angulo: string): string => `\\operatorname{mod}\\left(${angulo},360\\degree\\right)`;

/** From +x, in [0°, 360°). */
export const direccionTex = (y: Nombre, x: Nombre): string =>
  vuelta(`\\operatorname{atan2}\\left(${tex(y)},${tex(x)}\\right)`);
export const azimutTex = (theta: Nombre): string => vuelta(`90\\degree-${tex(theta)}`);

/** From 0° to 180°, without an arccosine that rounding could take out of its range. */
export const entreTex = (a: Nombre, b: Nombre): string =>
  `\\operatorname{atan2}\\left(\\left|${tex(a)}\\times ${tex(b)}\\right|,${tex(a)}\\cdot ${tex(b)}\\right)`;

/** A number as a formula writes it: twelve digits, decimal point. */
export function numTex(x: number): string {
  if (!Number.isFinite(x)) return '0';
  const entero = Math.round(x);
  if (Math.abs(x - entero) <= 1e-9 * Math.max(1, Math.abs(x)) && (entero || !x)) return String(entero + 0);
  const [mantisa, exponente] = String(Number(x.toPrecision(12))).split('e');
  return exponente ? `${mantisa}\\cdot 10^{${Number(exponente)}}` : mantisa!;
}

const enColumna = (celdas: readonly string[]): string => `\\begin{bmatrix}${celdas.join('\\\\ ')}\\end{bmatrix}`;

/** How people say an azimuth. */
export const RUMBO =
  'El rumbo sale del azimut β: N β E hasta 90°, S (180° − β) E hasta 180°, S (β − 180°) O hasta 270° y N (360° − β) O desde ahí.';

/** A vector of numbers, in a unit. Behind a bracket «km/h» is read as km over h: a point makes it one unit. */
export function vectorTex(p: readonly number[], unidad = ''): string {
  const detras = unidad.includes('/') ? `\\cdot${unitLatex(`(${unidad})`)}` : unitLatex(unidad);
  return enColumna(p.map(numTex)) + detras;
}

/** A plane vector in space: its last element is a zero of its own unit. */
export const conZ = (v: string): string =>
  enColumna([`${v}\\left[1\\right]`, `${v}\\left[2\\right]`, `0\\cdot ${v}\\left[1\\right]`]);

/** The vectors as columns, element by element. */
export const matrizTex = (vs: readonly Nombre[], n: number): string =>
  enColumna(Array.from({ length: n }, (_, i) => vs.map((v) => elemento(v, i + 1)).join(' & ')));

/** Pieces of the sheet. */

export const formula = (latex: string): Bloque => ({ tipo: 'math', latex });

/** Asks for a value; in a unit, when one is given. */
export const vale = (latex: string, unidad = ''): Bloque => formula(`${latex}=${unitLatex(unidad)}`);
export const enGrados = (latex: string): Bloque => formula(`${latex}=\\degree`);
export const define = (n: Nombre, latex: string, unidad = ''): Bloque => vale(`${tex(n)}\\coloneq ${latex}`, unidad);

const NOMBRE = /(\p{L}|\])_([\p{L}\d]+)/gu;

/** A value inside a text: it follows the sheet, as the formulas around it do. */
export const ahora = (expr: string): string => `$=${expr}$`;

const enDolares = (t: string): string =>
  t.startsWith('=') ? `<span class="torv-vivo" data-expr="${escapaXml(t.slice(1))}"></span>` : texHTML(t);

/** Plain text as HTML, its subscripts lowered; between dollar signs stand formulas, and values of `ahora`. */
export const parrafo = (texto: string): string =>
  texto
    .split('$')
    .map((t, i) => (i % 2 ? enDolares(t) : uneMedidas(escapaXml(t)).replace(NOMBRE, '$1<sub>$2</sub>')))
    .join('');

/** What a text is: its colour tells the steps from what checks and what warns. */
const COLORES = {
  paso0: 'ambar',
  paso: 'azul',
  comprobacion: 'verde',
  sensatez: 'verde',
  aviso: 'rojo',
  nota: 'gris',
} as const;

/** Titles are plain text: there a name is a formula. */
const enTitulo = (texto: string): string =>
  texto.replace(/(\p{L}+)_([\p{L}\d]+)/gu, (_, base: string, sub: string) => `$${base}_{${sub}}$`);

/** A text with a title and a bar beside it. */
export const cuadro = (clase: keyof typeof COLORES, titulo: string, ...parrafos: string[]): Bloque => ({
  tipo: 'text',
  html: parrafos.map((p) => `<p>${parrafo(p)}</p>`).join(''),
  cuadro: { tipo: 'libre', aspecto: 'barra', color: COLORES[clase], titulo: enTitulo(titulo) },
});

/** What an operation begins with. */
export const encabezado = (titulo: string, texto: string): Bloque => ({
  tipo: 'text',
  html: `<p><b>${parrafo(texto)}</b></p>`,
  cuadro: { tipo: 'ejemplo', titulo },
});

/** A step of a result, as it is or with another text. */
export const paso = ({ clase, titulo, texto }: PasoResultado, otro = texto): Bloque => cuadro(clase, titulo, otro);

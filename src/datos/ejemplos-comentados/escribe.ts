import { comaTex } from '../../kits/comun';
import type { AreaComentada, RegionEjemplo } from './tipos';

const DESLIZADOR = /^\\?(\S+) = (-?[\d.]+)(?: "([^"]+)")? \[(-?[\d.]+), (-?[\d.]+), ([\d.]+)\]$/;

/** km/h, kg*m^2 */
const unidad = (u: string): string =>
  u
    .replace(/%/g, '\\%')
    .replace(/[\p{L}°µ]+/gu, (s) => `\\mathrm{${s}}`)
    .replace(/\^(-?\d+)/g, '^{$1}')
    .replace(/\*/g, '\\cdot ');

/** Where the brace at `i` is closed, going up or down. */
function pareja(t: string, i: number, paso: 1 | -1): number {
  let abiertas = 0;
  for (let j = i; j >= 0 && j < t.length; j += paso) {
    if (t[j] === '{') abiertas += paso;
    else if (t[j] === '}') abiertas -= paso;
    if (abiertas === 0) return j;
  }
  throw new Error(`Falta una llave en ${t}`);
}

function fracciones(t: string): string {
  const i = t.indexOf('}/{');
  if (i < 0) return t;
  const [a, b] = [pareja(t, i, -1), pareja(t, i + 2, 1)];
  return fracciones(`${t.slice(0, a)}\\frac${t.slice(a, i + 1)}${t.slice(i + 2, b + 1)}${t.slice(b + 1)}`);
}

const matriz = (dentro: string): string =>
  `\\begin{bmatrix}${dentro
    .split(';')
    .map((fila) => fila.split(',').join(' & '))
    .join(' \\\\ ')}\\end{bmatrix}`;

/**
 * A formula as the sheet keeps it, from LaTeX with some shorthand: 3"km/h" is a quantity, {a}/{b} a fraction, [1,2;3,4]
 * a matrix, and := * -> ( ) x_12 x^-2 sen( are what they look like.
 */
export const tex = (texto: string): string =>
  fracciones(texto)
    .replace(/(?<!\\sqrt)\[([^\]]*)\]/g, (_, dentro: string) => matriz(dentro))
    .replace(/(=\s*)?"([^"]+)"/g, (_, igual: string | undefined, u: string) => `${igual ?? '\\,'}${unidad(u)}`)
    .replace(/(?<![\\\p{L}_]|[\p{L}_]\d+)(\p{L}{2,}\d*)(?=\()/gu, '\\operatorname{$1}')
    .replace(/(?<!\\left)\(/g, '\\left(')
    .replace(/(?<!\\right)\)/g, '\\right)')
    .replace(/([_^])(-?[\p{L}\d]+|#)/gu, '$1{$2}')
    .replace(/:=/g, '\\coloneq ')
    .replace(/->/g, '\\rightarrow ')
    .replace(/\*/g, '\\cdot ');

function esperado(texto: string): Partial<RegionEjemplo> {
  if (texto.startsWith('✗')) return { esperaError: texto.slice(1).trim() };
  return /^\/.+\/$/.test(texto) ? { esperaRe: texto.slice(1, -1) } : { espera: texto };
}

function region(renglon: string): RegionEjemplo {
  if (renglon.startsWith('|')) return { ...region(renglon.slice(1).trim()), lado: true };
  if (renglon.startsWith('~'))
    return { type: 'text', w: 684, caja: 'libre', html: `<p>${renglon.slice(1).trim()}</p>` };
  const [, name, value, unit = '', min, max, step] = DESLIZADOR.exec(renglon) ?? [];
  if (name) {
    return { type: 'slider', name, value: Number(value), min: Number(min), max: Number(max), step: Number(step), unit };
  }
  const [formula = '', resultado] = renglon.split('⟶').map((t) => t.trim());
  // with the decimal comma, as it is typed
  const latex = comaTex(tex(formula));
  return { type: 'math', latex, ...(resultado && esperado(resultado)) };
}

/**
 * The regions of an example, a line for each: a formula with what it gives after ⟶ (✗ an error, /…/ a pattern), a slider
 * `v_# = 50 "km/h" [20, 120, 5]`, a text after ~, and | before what stands beside the line above. Others are handed in.
 */
export const regiones = ({ raw }: TemplateStringsArray, ...otras: readonly RegionEjemplo[]): RegionEjemplo[] =>
  raw.flatMap((trozo, i) => {
    const lineas = trozo.split('\n').map((l) => l.trim());
    return [...lineas.filter(Boolean).map(region), ...(otras[i] ? [otras[i]] : [])];
  });

const enTexto = (html: string, n: number): string => html.replace(/(\p{L})_#/gu, `<i>$1</i><sub>${n}</sub>`);

function conNumero(v: unknown, n: number, clave = ''): unknown {
  if (typeof v === 'string') {
    if (clave === 'html' || clave === 'explica') return enTexto(v, n);
    return v.replace(/_\{#\}/g, `_{${n}}`).replace(/_#/g, `_${n}`);
  }
  if (Array.isArray(v)) return v.map((x) => conNumero(x, n, clave));
  if (typeof v !== 'object' || v === null) return v;
  return Object.fromEntries(Object.entries(v).map(([k, x]) => [k, conNumero(x, n, k)]));
}

/** Names end in _#, which becomes the example's number on its sheet: no example changes another's. */
export function numeradas(areas: readonly AreaComentada[]): AreaComentada[] {
  let n = 0;
  return areas.map((area) => ({
    ...area,
    ejemplos: area.ejemplos.map((e) => conNumero(e, ++n) as typeof e),
  }));
}

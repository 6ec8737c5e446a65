import { nameToLatex } from '../../core/escritura';
import { prosa } from '../../core/evaluador/muestra/escrito';
import { type Hoja, latexDe, nombreDeHoja } from '../../math/formulas/lectura-llana';
import type { Modo, Rama } from './tipos';

/** The branches that say something, in their order. */
export const escritas = (ramas: readonly Rama[]): Rama[] => {
  const limpias = ramas.map(({ expr, desde, hasta }) => ({ expr, desde: desde.trim(), hasta: hasta.trim() }));
  return limpias.filter((r) => r.expr.trim() !== '');
};

// --- for the sheet -----------------------------------------------------------------------------------------------

function enEscalones({ expr, desde: d, hasta: h }: Rama, v: string): string {
  // The step is 1 where it jumps: the function is there what the brace says.
  const H = (a: string): string => `heaviside(${v} - (${a}), 1)`;
  if (d && h) return `(${expr})*(${H(d)} - ${H(h)})`;
  if (h) return `(${expr})*(1 - ${H(h)})`;
  return d ? `(${expr})*${H(d)}` : `(${expr})`;
}

/** Conditions with their values, tried in order; what has none is 0. */
function enTramos(ramas: readonly Rama[], v: string): string {
  const args: string[] = [];
  let antes: string | null = null;
  for (const [i, { expr, desde: d, hasta: h }] of ramas.entries()) {
    const sinFin = h === '';
    const quedan = i < ramas.length - 1;
    if (sinFin && d && quedan) args.push(`${v} >= (${d})`, `(${expr})`);
    else {
      if (d && d !== antes) args.push(`${v} < (${d})`, '0');
      if (sinFin) return `trozos(${[...args, `(${expr})`].join(', ')})`;
      args.push(`${v} < (${h})`, `(${expr})`);
    }
    antes = h || null;
  }
  return `trozos(${[...args, '0'].join(', ')})`;
}

/** What stands behind the := of the definition; empty without branches. */
export function cuerpoDe(ramas: readonly Rama[], v: string, modo: Modo): string {
  const todas = escritas(ramas);
  if (todas.length === 0) return '';
  return modo === 'tramos' ? enTramos(todas, v) : todas.map((r) => enEscalones(r, v)).join(' + ');
}

export function sentenciaDe(name: string, v: string, ramas: readonly Rama[], modo: Modo): string {
  const cuerpo = cuerpoDe(ramas, v, modo);
  return cuerpo && `${name}(${v}) := ${cuerpo}`;
}

// --- for the eye -------------------------------------------------------------------------------------------------

const nombreTex = (n: string): string => nameToLatex(nombreDeHoja(n) ?? n).trim();

const enLatex = (texto: string, v: string, hoja?: Hoja): string =>
  texto.trim() && (latexDe(texto, [v], hoja) ?? prosa(texto).latex);

interface RamaTex {
  expr: string;
  desde: string;
  hasta: string;
}

const enTex = (ramas: readonly Rama[], v: string, hoja?: Hoja): RamaTex[] =>
  escritas(ramas).map((r) => ({
    expr: enLatex(r.expr, v, hoja),
    desde: enLatex(r.desde, v, hoja),
    hasta: enLatex(r.hasta, v, hoja),
  }));

function condicion({ desde: d, hasta: h }: RamaTex, v: string): string {
  if (d && h) return `\\text{si } ${d} \\le ${v} < ${h}`;
  if (h) return `\\text{si } ${v} < ${h}`;
  return d ? `\\text{si } ${v} \\ge ${d}` : '\\text{siempre}';
}

/** The function with a brace: each formula with the values for which it holds. */
export function llaveLatex(name: string, variable: string, ramas: readonly Rama[], hoja?: Hoja): string {
  const v = nombreTex(variable);
  const filas = enTex(ramas, variable, hoja).map((r) => `${r.expr} & ${condicion(r, v)}`);
  const izquierda = `${nombreTex(name)}(${v}) = `;
  if (filas.length === 0) return `${izquierda}\\text{(sin tramos)}`;
  return `${izquierda}\\begin{cases}${filas.join(' \\\\ ')}\\end{cases}`;
}

const CON_SIGNO = /[+-]/;
const suelta = (tex: string): string => (CON_SIGNO.test(tex) ? `\\left(${tex}\\right)` : tex);

/** The step that jumps at a: H(t − a), and H(t + 2) for −2. */
function escalon(v: string, a: string): string {
  const negativo = /^-[\d.]+$/.test(a);
  return `H\\!\\left(${v} ${negativo ? `+ ${a.slice(1)}` : `- ${suelta(a)}`}\\right)`;
}

/** A long sum in lines, as in a notebook. Each term brings its sign, the first one only a minus. */
function alineada(izquierda: string, terminos: readonly string[], porLinea: number): string {
  if (terminos.length <= porLinea) return `${izquierda} = ${terminos.join(' ')}`;
  const lineas: string[] = [];
  for (let i = 0; i < terminos.length; i += porLinea) lineas.push(terminos.slice(i, i + porLinea).join(' '));
  return `\\begin{aligned}${izquierda} &= ${lineas.join(' \\\\ &\\quad ')}\\end{aligned}`;
}

/** Each branch times the window in which it holds, so many in a line; empty without branches. */
export function escalonesLatex(
  name: string,
  variable: string,
  ramas: readonly Rama[],
  hoja?: Hoja,
  porLinea = 2,
): string {
  const v = nombreTex(variable);
  const terminos = enTex(ramas, variable, hoja).map(({ expr, desde: d, hasta: h }, i) => {
    const g = suelta(expr);
    const mas = i > 0 ? '+ ' : '';
    if (d && h) return `${mas}${g}\\left[${escalon(v, d)} - ${escalon(v, h)}\\right]`;
    if (h) return `${mas}${g}\\left[1 - ${escalon(v, h)}\\right]`;
    return d ? `${mas}${g}\\,${escalon(v, d)}` : `${mas}${g}`;
  });
  return terminos.length > 0 ? alineada(`${nombreTex(name)}(${v})`, terminos, porLinea) : '';
}

/** The same multiplied out: each branch enters with its step and leaves with the next. Empty for a single one. */
export function desarrolladaLatex(
  name: string,
  variable: string,
  ramas: readonly Rama[],
  hoja?: Hoja,
  porLinea = 3,
): string {
  const v = nombreTex(variable);
  const todas = enTex(ramas, variable, hoja);
  if (todas.length < 2) return '';
  const terminos = todas.flatMap(({ expr, desde: d, hasta: h }, i) => {
    const g = suelta(expr);
    const entra = `${i > 0 ? '+ ' : ''}${g}${d && `\\,${escalon(v, d)}`}`;
    return h ? [entra, `- ${g}\\,${escalon(v, h)}`] : [entra];
  });
  return alineada(`${nombreTex(name)}(${v})`, terminos, porLinea);
}

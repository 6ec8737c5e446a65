import { conPunto } from '../../../core/comun/bloque';
import { toLatex } from '../../../core/evaluador/muestra';
import { prosa } from '../../../core/evaluador/muestra/escrito';
import { nodosDe } from '../../../core/lenguaje/nombres';
import type { Nodo } from '../../../core/lenguaje/tipos';
import { sub } from '../../../math/algebra/gauss-jordan/fraccion';
import type { Clasificado } from '../../../math/algebra/matrices/sistemas';
import { type Hoja, lee } from '../../../math/formulas/lectura-llana';
import type { Celdas } from '../tipos';
import { cifra, cifraTex } from './numeros';

const esSuma = (n: Nodo): boolean => n.type === 'bin' && /^[+-]/.test(n.op);

/** A cell: the number that it holds, or the tree of its expression. */
function leida(texto: string, hoja: Hoja): number | Nodo | null {
  const [llano] = conPunto([texto]) ?? [];
  if (llano !== undefined) return Number(llano);
  try {
    return nodosDe(lee(texto, hoja))[0] ?? null;
  } catch {
    return null;
  }
}

/** What does not parse is shown as it stands. */
const escrita = (v: number | Nodo | null, texto: string): string =>
  v === null ? prosa(texto).latex : typeof v === 'number' ? cifraTex(v) : toLatex(v);

/** A cell times an unknown, behind its sign; empty when it is 0. */
function termino(texto: string, incognita: string, primero: boolean, hoja: Hoja): string {
  let v = leida(texto, hoja);
  let negativo = false;
  if (v === 0) return '';
  if (typeof v === 'number') [negativo, v] = [v < 0, Math.abs(v)];
  else if (v?.type === 'neg') [negativo, v] = [true, v.arg];
  const signo = primero ? (negativo ? '-' : '') : negativo ? ' - ' : ' + ';
  if (v === 1) return `${signo}${incognita}`;
  const tex = escrita(v, texto);
  const entero = v === null || (typeof v !== 'number' && esSuma(v)) ? `\\left(${tex}\\right)` : tex;
  return `${signo}${entero}${incognita}`;
}

/** The rows of an augmented matrix as equations. An empty cell counts as 0. */
export function sistemaLatex(celdas: Celdas, hoja: Hoja = {}): string {
  const filas = celdas.map((fila) => {
    const textos = fila.map((t) => t.trim() || '0');
    const b = textos.pop()!;
    const suma = textos.reduce((s, t, j) => s + termino(t, `x_{${j + 1}}`, s === '', hoja), '');
    return `${suma || '0'} &= ${escrita(leida(b, hoja), b)}`;
  });
  return `\\begin{aligned}${filas.join(' \\\\ ')}\\end{aligned}`;
}

interface Suma {
  constante: number;
  partes: { k: number; parametro: number }[];
}

/** Each unknown as a constant and its parts of the free parameters. */
function incognitas(c: Clasificado): Suma[] {
  if (c.tipo === 'ninguna') return [];
  if (c.tipo === 'unica') return c.x.map((constante) => ({ constante, partes: [] }));
  return c.particular.map((constante, i) => ({
    constante,
    partes: c.base.flatMap((v, t) => (v[i] ? [{ k: v[i]!, parametro: t + 1 }] : [])),
  }));
}

interface Escritura {
  cifra(x: number): string;
  parametro(k: number): string;
  por: string;
  menos: string;
}

function escribeSuma({ constante, partes }: Suma, e: Escritura): string {
  const trozos = partes.map(({ k, parametro }) => {
    const veces = Math.abs(k) === 1 ? '' : `${e.cifra(Math.abs(k))}${e.por}`;
    return { signo: k < 0 ? e.menos : '+', tex: `${veces}${e.parametro(parametro)}` };
  });
  const [primero, ...resto] = trozos;
  const sigue = (t: typeof trozos): string => t.map(({ signo, tex }) => ` ${signo} ${tex}`).join('');
  if (!primero || constante !== 0) return `${e.cifra(constante)}${sigue(trozos)}`;
  return `${primero.signo === '+' ? '' : e.menos}${primero.tex}${sigue(resto)}`;
}

const TEX: Escritura = { cifra: cifraTex, parametro: (k) => `t_{${k}}`, por: '', menos: '-' };

/** The solutions of a system; empty when it has none. */
export function latexSolucion(c: Clasificado): string {
  const filas = incognitas(c).map((s, i) => `x_{${i + 1}} = ${escribeSuma(s, TEX)}`);
  return filas.length > 0 ? `\\begin{cases}${filas.join(' \\\\ ')}\\end{cases}` : '';
}

const LLANA: Escritura = {
  cifra,
  parametro: (k) => `t${sub(k)}`,
  por: '·',
  menos: '−',
};

/** The same to be read aloud, behind what kind of system it is. */
export function textoSolucion(c: Clasificado): string {
  const filas = incognitas(c).map((s, i) => `x${sub(i + 1)} = ${escribeSuma(s, LLANA)}`);
  if (c.tipo !== 'infinitas') return [c.texto, filas.join(',   ')].filter(Boolean).join('\n');
  const libres = c.libres.map((j, k) => `t${sub(k + 1)} = x${sub(j + 1)}`);
  return [c.texto, ...filas, `con ${libres.join(', ')} libre${libres.length > 1 ? 's' : ''}.`].join('\n');
}

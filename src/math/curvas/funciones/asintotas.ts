import { fraccionDe } from '../../../core/unidades/numero';
import type { Funcion, Muestreo } from './explicita';
import { type Evento, singularidadesEn } from './singulares';
import { alLado, type Camino, estudia, type Tendencia, tallaDe } from './tendencia';

/** A line y = m·x + n, level where m is 0. */
export interface Oblicua {
  m: number;
  n: number;
  /** On which sides it is one. */
  lados: ('+∞' | '−∞')[];
}

export interface Asintotas {
  verticales: number[];
  rectas: Oblicua[];
}

type Recta = Pick<Oblicua, 'm' | 'n'>;
type Lado = 1 | -1;

/** So many upright lines still tell something. */
const MAX = 20;
const LEJOS = [0.1, 0.01, 1e-3, 1e-4, 1e-5, 1e-6];
const finDe = (g: Camino): Tendencia => estudia(g, LEJOS, tallaDe(LEJOS.map(g), alLado(g, LEJOS)));

/** A value that was approached, as the short number that it stands for. */
function corto(x: number): number {
  if (Math.abs(x) < 1e-7) return 0;
  const f = fraccionDe(x, 1e-6, 60);
  return f ? f.p / f.q : Number(x.toPrecision(7));
}

/** The limit of g, better than its last row has it where g comes to it as 1/x does. */
function finFino(g: Camino): number | null {
  const t = finDe(g);
  // 1/ln x comes to 0 too slowly for a table, and ln x leaves no doubt
  if (t.tipo === 'lento' && /inf/.test(finDe((h) => 1 / g(h)).tipo)) return 0;
  if (t.tipo !== 'valor') return null;
  const fino = 2 * g(1e-4) - g(2e-4);
  return corto(Math.abs(fino - t.L!) <= 1e-4 * Math.max(Math.abs(fino), Math.abs(g(1e-4))) ? fino : t.L!);
}

/** So little beside its size is rounding, and so much is seen at once behind a corner. */
const [ENCIMA, FUERA] = [1e-12, 1e-9];

/** How far f lies off a line, as a part of its size. */
function aparta(f: Funcion, { m, n }: Recta, x: number): number {
  const y = f(x);
  const talla = Math.abs(y) + Math.abs(m * x) + Math.abs(n);
  return talla === 0 ? 0 : Math.abs(y - m * x - n) / talla;
}

/** Places of all sizes, none of them round. */
const SITIOS = [0.0137, 0.137, 0.37, 0.73, 1.91, 2.73, 13.7, 137].flatMap((x) => [x, -x]);

/** f is that very line wherever it has a value: nobody calls it its own asymptote. */
const esLaRecta = (f: Funcion, r: Recta): boolean => SITIOS.every((x) => !(aparta(f, r, x) > FUERA));

/**
 * f runs on the line itself, as |x| does, and leaves it at a corner or a jump. Where it only comes so near that numbers
 * can't tell, as x + e⁻ˣ, it leaves it little by little.
 */
function vaPorLaRecta(f: Funcion, r: Recta, lado: Lado): boolean {
  let [encima, fuera] = [lado * 1e3, -lado * 1e3];
  if (!(aparta(f, r, encima) <= ENCIMA)) return false;
  for (let k = 0; k < 60; k++) {
    const x = (encima + fuera) / 2;
    if (aparta(f, r, x) <= ENCIMA) encima = x;
    else fuera = x;
  }
  return !(aparta(f, r, fuera - lado * 1e-3 * Math.abs(fuera)) <= FUERA);
}

/** The straight line that f comes to on one side, y = n where it is level. */
function recta(f: Funcion, lado: Lado): Recta | null {
  const [X, Y] = [lado * 1e5, lado * 2e5];
  const m = corto((f(Y) - f(X)) / (Y - X));
  const pendiente = Number.isFinite(m) ? m : 0;
  const n = finFino((h) => f(lado / h) - (pendiente * lado) / h);
  if (n === null) return null;
  const r = { m: pendiente, n };
  return esLaRecta(f, r) || (pendiente !== 0 && vaPorLaRecta(f, r, lado)) ? null : r;
}

/** The power of ten of a size that is out of the ordinary, else 1. */
const escala = (talla: number): number =>
  talla > 0 && (talla < 1e-3 || talla > 1e4) && talla < Number.POSITIVE_INFINITY
    ? 10 ** Math.floor(Math.log10(talla))
    : 1;

function medianaDe(f: Funcion, ancho: number): number {
  const tallas = SITIOS.map((x) => Math.abs(f((x * ancho) / 10))).filter((y) => y > 0 && y < Number.POSITIVE_INFINITY);
  return tallas.sort((a, b) => a - b)[tallas.length >> 1] ?? 1;
}

/** The lines that f nears without end to the left and to the right. `ancho`: how wide it is looked at. */
export function rectasDe(f: Funcion, ancho: number): Oblicua[] {
  const [ex, ey] = [escala(ancho), escala(medianaDe(f, ancho))];
  const g: Funcion = ex === 1 && ey === 1 ? f : (x) => f(x * ex) / ey;
  const [der, izq] = ([1, -1] as const).map((lado) => {
    const r = recta(g, lado);
    return r && { m: (r.m * ey) / ex, n: r.n * ey };
  });
  if (der && izq && der.m === izq.m && der.n === izq.n) return [{ ...der, lados: ['−∞', '+∞'] }];
  return [...(izq ? [{ ...izq, lados: ['−∞' as const] }] : []), ...(der ? [{ ...der, lados: ['+∞' as const] }] : [])];
}

/** Whether f runs to infinity there. */
export const esAsintota = (e: Evento): boolean =>
  e.tipo === 'polo' ? !!(e.izq || e.der) : e.tipo === 'borde' && !!e.inf;

/** The lines that a sampled curve nears without end. */
export function asintotas(f: Funcion, { xs, ys }: Muestreo): Asintotas {
  const { eventos } = singularidadesEn(f, xs, ys);
  return {
    verticales: eventos
      .filter(esAsintota)
      .map((e) => e.x)
      .slice(0, MAX),
    rectas: rectasDe(f, xs.at(-1)! - xs[0]!),
  };
}

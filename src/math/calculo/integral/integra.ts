import { adaptativa, dobleExp, porGauss } from '../../../core/numerico/cuadratura';
import { type Evento, singularidades } from '../../curvas/funciones/singulares';
import { colaDe, trozosHacia } from './impropia';

type F = (x: number) => number;

/** Where an integral is improper, and how it ends there. `lado`: from which side one comes. */
export interface Impropia {
  x: number;
  lado: -1 | 1;
  fin: 'converge' | 'diverge' | 'duda';
  signo?: 1 | -1;
}

export interface Integral {
  /** Null when it diverges or cannot be told. */
  valor: number | null;
  /** Fewer digits are sure where f has no bound. */
  cifras: number;
  impropias: Impropia[];
  eventos: Evento[];
  /** A piece of the interval on which f has no value. */
  falta?: [desde: number, hasta: number];
}

/** How far infinite intervals are searched for poles. */
const VISTO = 40;
/** Two orders of one rule agree so well, or their value is none. */
const ACUERDO = 1e-7;

/** The value by a rule that bears singular ends and long tails; null where it contradicts itself. */
function porDoble(f: F, p: number, q: number): number | null {
  const [una, otra] = [dobleExp(f, p, q, 192), dobleExp(f, p, q, 96)];
  const talla = Math.max(Math.abs(una), Math.abs(dobleExp((x) => Math.abs(f(x)), p, q, 96)));
  return Number.isFinite(una) && Math.abs(una - otra) <= ACUERDO * talla ? una : null;
}

/** The value where f is finite from end to end. A peak that is narrow beside the interval takes Gauss's rule. */
function porDentro(f: F, p: number, q: number): number | null {
  const valor = adaptativa(f, p, q);
  return Number.isNaN(valor) ? (porGauss(f, p, q)?.valor ?? null) : valor;
}

/** How many pieces there are on the way to s: nearer than this the place itself is all rounding. */
function trozosQueCaben(s: number, d0: number): number {
  const cerca = 1000 * Number.EPSILON * Math.abs(s);
  return cerca > 0 ? Math.max(3, Math.min(8, Math.floor(Math.log(d0 / cerca) / Math.log(100)))) : 8;
}

/** The value from the pieces on the way to each bad end, with what would follow them; null where they don't tell. */
function porTrozos(f: F, p: number, q: number, malP: boolean, malQ: boolean): number | null {
  if (!Number.isFinite(p) || !Number.isFinite(q)) return null;
  const m = (p + q) / 2;
  // only the last stretch goes in pieces: they do not see the corners that f may have further off
  const d0 = 1e-3 * (m - p);
  const mitad = (s: number, lado: -1 | 1, mal: boolean): number => {
    if (!mal) return porDentro(f, Math.min(s, m), Math.max(s, m)) ?? Number.NaN;
    const cola = colaDe(trozosHacia(f, s, lado, d0, trozosQueCaben(s, d0)));
    const resto = porDentro(f, Math.min(s + lado * d0, m), Math.max(s + lado * d0, m)) ?? Number.NaN;
    return cola.tipo === 'converge' ? cola.valor + resto : Number.NaN;
  };
  const total = mitad(p, 1, malP) + mitad(q, -1, malQ);
  return Number.isFinite(total) ? total : null;
}

/** f keeps one sign on its way to s; `g` goes there as its argument goes to 0. */
function signoFijo(g: F, d0: number): 1 | -1 | null {
  const signos = Array.from({ length: 60 }, (_, i) => Math.sign(g(d0 * 10 ** (-i / 10.3)))).filter((s) => s !== 0);
  return signos.every((s) => s === signos[0]) ? ((signos[0] ?? 1) as 1 | -1) : null;
}

/** How an integral ends towards s, which may be infinite. */
function final(f: F, s: number, lado: -1 | 1, d0: number): Impropia {
  const lejos = !Number.isFinite(s);
  // 1/x brings the end of an infinite interval to 0
  const g: F = lejos ? (u) => f(Math.sign(s) / u) / (u * u) : (d) => f(s + lado * d);
  const trozos = lejos
    ? trozosHacia((u) => Math.abs(g(u)), 0, 1, d0, 6)
    : trozosHacia((x) => Math.abs(f(x)), s, lado, d0, trozosQueCaben(s, d0));
  const cola = colaDe(trozos);
  if (cola.tipo === 'converge') return { x: s, lado, fin: 'converge' };
  const signo = signoFijo(g, d0);
  return cola.tipo === 'diverge' && signo ? { x: s, lado, fin: 'diverge', signo } : { x: s, lado, fin: 'duda' };
}

/** Whether f grows without bound, or has no value, right at the end of a piece. */
const malo = (f: F, x: number, eventos: readonly Evento[]): boolean =>
  !Number.isFinite(f(x)) ||
  eventos.some((e) => e.x === x && (e.tipo === 'polo' || (e.tipo === 'borde' && e.inf !== 0)));

function hueco(f: F, p: number, q: number): boolean {
  return [0.21, 0.5, 0.83].every((k) => Number.isNaN(f(p + k * (q - p))));
}

/**
 * ∫ f from a to b, either of which may be infinite, cut at every place where f is not continuous and finite. `vistas`: at how
 * many places those are looked for, fewer for a function that is dear to ask.
 */
export function integra(f: F, a: number, b: number, vistas = 2000): Integral {
  if (a > b) {
    const r = integra(f, b, a, vistas);
    return { ...r, valor: r.valor === null ? null : -r.valor };
  }
  const [lo, hi] = [
    Number.isFinite(a) ? a : Math.min(Number.isFinite(b) ? b - VISTO : -VISTO, -VISTO),
    Number.isFinite(b) ? b : Math.max(Number.isFinite(a) ? a + VISTO : VISTO, VISTO),
  ];
  const { eventos } = a === b ? { eventos: [] } : singularidades(f, lo, hi, vistas);
  const cortes = [...new Set([a, ...eventos.map((e) => e.x).filter((x) => x > a && x < b), b])];
  const r: Integral = { valor: 0, cifras: 10, impropias: [], eventos };
  for (const [i, q] of cortes.entries()) {
    const p = cortes[i - 1];
    if (p === undefined || p === q) continue;
    const [p0, q0] = [Math.max(p, lo), Math.min(q, hi)];
    if (hueco(f, p0, q0)) return { ...r, valor: null, falta: [p0, q0] };
    const d0 = Math.min(1, (q0 - p0) / 2);
    const fines = [
      ...(!Number.isFinite(p) || malo(f, p, eventos)
        ? [final(f, p, 1, Number.isFinite(p) ? d0 : 1 / Math.max(1, -q0))]
        : []),
      ...(!Number.isFinite(q) || malo(f, q, eventos)
        ? [final(f, q, -1, Number.isFinite(q) ? d0 : 1 / Math.max(1, p0))]
        : []),
    ];
    // a missing point in a smooth curve makes nothing improper
    r.impropias.push(...fines.filter(({ x }) => !eventos.some((e) => e.x === x && e.tipo === 'hueco')));
    if (r.valor === null || fines.some((e) => e.fin !== 'converge')) {
      r.valor = null;
      continue;
    }
    const salta = (x: number): boolean => eventos.some((e) => e.x === x && e.tipo === 'salto');
    const [dp, dq] = [p, q].map((x) => (salta(x) ? 1e-13 * (q0 - p0) : 0)) as [number, number];
    // at a jump the value may belong to the other side
    const dentro: F = (x) => f(x === p ? p + dp : x === q ? q - dq : x);
    const fino = (fines.length ? null : porDentro(dentro, p, q)) ?? porDoble(f, p, q);
    const valor = fino ?? porTrozos(f, p, q, malo(f, p, eventos), malo(f, q, eventos));
    // what rounding leaves of two halves that cancel is nothing
    const talla = Math.max(Math.abs(r.valor), Math.abs(f(p0 + 0.3 * (q0 - p0)) * (q0 - p0)));
    const suma = valor === null ? 0 : r.valor + valor;
    r.valor = valor === null ? null : Math.abs(suma) <= 1e-14 * talla ? 0 : suma;
    if (valor === null) r.impropias.push({ x: p, lado: 1, fin: 'duda' });
    if (fines.length) r.cifras = Math.min(r.cifras, fino === null ? 4 : 7);
  }
  return r;
}

import { aHoja, distancia } from './eje';
import { exacta } from './exacta';
import { integraTramos } from './integra';
import { ceros } from './revisa';
import type { Eje, Exacta, Funcion, Integral, Opciones, Superficie } from './tipos';

/** The derivative at a place between t0 and t1, with a step that stays away from ends where the slope may have none. */
function deriva(g: Funcion, t: number, t0: number, t1: number): number {
  const L = t1 - t0;
  const paso = Math.min(Math.max(2e-4 * Math.min(1, L), 1e-7 * Math.abs(t)), (t - t0) / 100, (t1 - t) / 100);
  // A power of two: the places beside t are then exactly that far from it.
  const h = 2 ** Math.floor(Math.log2(paso > 0 ? paso : 1e-9 * Math.max(1, Math.abs(t))));
  const d = (g(t - 2 * h) - 8 * g(t - h) + 8 * g(t + h) - g(t + 2 * h)) / (12 * h);
  return Number.isFinite(d) ? d : (g(t + h) - g(t - h)) / (2 * h);
}

/** Whether the curve reaches the end e with a slope that grows without bound, looking inward (s). */
export function tangenteVertical(f: Funcion, e: number, s: 1 | -1, L: number): boolean {
  const y = f(e);
  const subidas = [1e-6, 1e-8, 1e-10].map((d) => Math.abs(f(e + s * L * d) - y));
  if (!subidas.every((d) => d > 0 && Number.isFinite(d))) return false;
  // The rise goes as a power of the distance: below the first power there is no slope.
  return [0, 1].every((i) => Math.log(subidas[i]! / subidas[i + 1]!) / Math.log(100) < 0.99);
}

interface Tramo {
  u: Funcion;
  t0: number;
  t1: number;
}

/** [a, b] as stretches whose speeds stay finite: u = a + s² where the curve arrives upright. */
function tramosDe(a: number, b: number, enA: boolean, enB: boolean): Tramo[] {
  const w = 0.2 * (b - a);
  const [c, d] = [enA ? a + w : a, enB ? b - w : b];
  return [
    ...(enA ? [{ u: (s: number) => a + s * s, t0: 0, t1: Math.sqrt(w) }] : []),
    { u: (t: number) => t, t0: c, t1: d },
    ...(enB ? [{ u: (s: number) => b - s * s, t0: 0, t1: Math.sqrt(w) }] : []),
  ];
}

function junta(partes: readonly Integral[]): Integral {
  const suma = (k: 'valor' | 'error' | 'intervalos') => partes.reduce((s, p) => s + p[k], 0);
  return {
    valor: suma('valor'),
    error: suma('error'),
    intervalos: suma('intervalos'),
    convergio: partes.every((p) => p.convergio),
    indefinida: partes.find((p) => p.indefinida !== null)?.indefinida ?? null,
    diverge: partes.find((p) => p.diverge)?.diverge ?? 0,
    impropia: partes.some((p) => p.impropia),
  };
}

const aviso = (extremos: number): string => {
  const donde = ['un punto en el que corta el eje', 'un extremo', 'los dos extremos'][extremos];
  return `La curva llega con tangente vertical a ${donde}: ahí la integral del área es impropia y se ha resuelto con la sustitución x = a + u², que es lo que la vuelve manejable.`;
};

/** The area that the curve sweeps as it turns round the axis. */
export function areaSuperficie(f: Funcion, a: number, b: number, eje: Eje, op: Opciones = {}): Superficie {
  const { variable = 'x', ...resto } = op;
  const rho: Funcion = (u) => distancia(...aHoja(u, f(u), variable), eje);
  // Where the curve crosses the axis |ρ| has a corner, and the curve itself may stand upright.
  const cortes = [a, ...ceros(rho, a, b, op.nodos ?? 300), b];
  const partes: Integral[] = [];
  let [extremos, dentro] = [0, false];
  for (let i = 1; i < cortes.length; i++) {
    const [c, d] = [cortes[i - 1]!, cortes[i]!];
    const enC = tangenteVertical(f, c, 1, d - c);
    const enD = tangenteVertical(f, d, -1, d - c);
    extremos += Number(enC && c === a) + Number(enD && d === b);
    dentro ||= enC || enD;
    for (const { u, t0, t1 } of tramosDe(c, d, enC, enD)) {
      const y: Funcion = (t) => f(u(t));
      const g: Funcion = (t) => Math.abs(rho(u(t))) * Math.hypot(deriva(u, t, t0, t1), deriva(y, t, t0, t1));
      partes.push(integraTramos(g, t0, t1, [], { tol: 1e-10, ...resto }));
    }
  }
  const integral = junta(partes);
  return {
    S: 2 * Math.PI * integral.valor,
    error: 2 * Math.PI * integral.error,
    metodo: 'superficie',
    integral,
    exacta: dentro ? null : deRecta(f, rho, a, b, integral.valor, op),
    singular: dentro,
    aviso: dentro ? aviso(extremos) : '',
  };
}

/**
 * The exact area, which only straight lines have. Their slope is taken over a long way, where it keeps every digit; any
 * other curve then disagrees with the integral.
 */
function deRecta(f: Funcion, rho: Funcion, a: number, b: number, valor: number, op: Opciones): Exacta | null {
  const m = (f(b) - f(a)) / (b - a);
  const e = exacta((u) => Math.abs(rho(u)) * Math.hypot(1, m), a, b, 2 * Math.PI, op);
  return e && Math.abs(e.valor - 2 * Math.PI * valor) <= 1e-9 * Math.abs(e.valor) ? e : null;
}

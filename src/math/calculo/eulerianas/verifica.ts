import type { Nodo } from '../../../core/lenguaje/tipos';
import { dobleExp, gaussLegendre } from '../../../core/numerico/cuadratura';
import { cercaDe } from './cerca';
import { type Entorno, evalua } from './evalua';
import { expresion, limite, variableDe } from './limite';

export interface Opciones {
  /** Named constants that the integrand and the limits may use. */
  constantes?: Readonly<Record<string, number>>;
  /** Gauss-Legendre nodes of each panel. */
  nodos?: number;
}

export interface Cotejo {
  numerico: number | null;
  dif: number | null;
  difRel: number | null;
  metodo: 'Gauss-Legendre' | 'sustitución' | 'no se pudo';
  nodos: number;
  /** Nodes where the integrand was not finite. */
  saltados: number;
  /** What the quadrature contradicts itself by. */
  error?: number;
  aviso: string | null;
}

const INF = Number.POSITIVE_INFINITY;

/** The integrand at a point, which is also given by its distances to both ends. */
type Integrando = (x: number, desdeA: number, hastaB: number) => number;

/** Near an end the distance to it is used, since the point itself has no digits left there. */
function integrando(nodo: Nodo, ent: Entorno, a: number, b: number): Integrando {
  const lados = (
    [
      [a, 1],
      [b, -1],
    ] as const
  ).map(([punto, signo]) =>
    Number.isFinite(punto) ? { ...ent, cerca: cercaDe(nodo, ent, punto, signo), distancia: 0 } : ent,
  );
  return (x, desdeA, hastaB) => {
    const lado = lados[desdeA <= hastaB ? 0 : 1]!;
    lado.x = x;
    lado.distancia = Math.min(desdeA, hastaB);
    try {
      return evalua(nodo, lado);
    } catch {
      return Number.NaN;
    }
  };
}

interface Suma {
  s: number;
  saltados: number;
  nodos: number;
}

/** Adds f·weight over the nodes of order n, in u from 0 to 1; nodes that are not finite are counted apart. */
function panel(n: number, aporte: (u: number) => number): Suma {
  const { x, w } = gaussLegendre(n);
  const r = { s: 0, saltados: 0, nodos: n };
  for (let i = 0; i < n; i++) {
    const y = aporte((x[i]! + 1) / 2) * (w[i]! / 2);
    if (Number.isFinite(y)) r.s += y;
    else r.saltados++;
  }
  return r;
}

const junta = (sumas: Suma[]): Suma => ({
  s: sumas.reduce((t, p) => t + p.s, 0),
  saltados: sumas.reduce((t, p) => t + p.saltados, 0),
  nodos: sumas.reduce((t, p) => t + p.nodos, 0),
});

/** From c to d in two halves whose nodes crowd against the ends, which straightens roots and infinite derivatives. */
function finita(f: Integrando, a: number, b: number, c: number, d: number, n: number): Suma[] {
  const medio = (d - c) / 2;
  return [
    panel(n, (u) => {
      const x = c + medio * u * u;
      return f(x, c === a ? medio * u * u : x - a, b - x) * 2 * medio * u;
    }),
    panel(n, (u) => {
      const x = d - medio * u * u;
      return f(x, x - a, d === b ? medio * u * u : b - x) * 2 * medio * u;
    }),
  ];
}

/** From c to infinity, towards either side. */
const cola = (f: Integrando, c: number, signo: 1 | -1, n: number): Suma =>
  panel(n, (u) => {
    const x = c + signo * (1 / u - 1);
    return f(x, signo > 0 ? x - c : INF, signo > 0 ? INF : c - x) / (u * u);
  });

/** The whole interval by Gauss-Legendre: unit pieces at the finite ends and rays beyond them. */
function porPaneles(f: Integrando, a: number, b: number, n: number): Suma {
  const [c, d] = a > -INF ? [a, b < INF ? b : a + 1] : b < INF ? [b - 1, b] : [-1, 1];
  const piezas = finita(f, a, b, c, d, n);
  if (b === INF) piezas.push(cola((x) => f(x, x - a, INF), d, 1, n));
  if (a === -INF) piezas.push(cola((x) => f(x, INF, b - x), c, -1, n));
  return junta(piezas);
}

const fallo = (aviso: string): Cotejo => ({
  numerico: null,
  dif: null,
  difRel: null,
  metodo: 'no se pudo',
  nodos: 0,
  saltados: 0,
  aviso,
});

const INTERVALOS_DE = 128;
/** How far two orders of one rule may differ, for their size, and still be believed; beyond the second, no value. */
const BIEN = 1e-10;
const NADA = 1e-3;

/** Whether the integrand blows up at an end, or right beside it: 1/√(−ln x) is infinite at 1 itself. */
function singular(f: Integrando, a: number, b: number): boolean {
  const eps = 1e-10 * Math.max(1, Math.abs(a), Math.abs(b));
  const valores = [f(a, 0, b - a), f(b, b - a, 0), f(a + eps, eps, b - a - eps), f(b - eps, b - a - eps, eps)];
  return !valores.every(Number.isFinite);
}

type Integral = Suma & Pick<Cotejo, 'metodo'> & { error: number };

function integra(f: Integrando, a: number, b: number, n: number): Integral {
  const lisa = a > -INF && b < INF && !singular(f, a, b);
  const primera = porPaneles(f, a, b, n);
  const error = Math.abs(primera.s - porPaneles(f, a, b, Math.max(10, Math.floor(n / 2))).s);
  const talla = Math.abs(primera.s);
  const metodo = lisa ? 'Gauss-Legendre' : 'sustitución';
  if (primera.saltados === 0 && error <= BIEN * talla) {
    return { ...primera, metodo, error: error <= 1e-14 * talla ? 0 : error };
  }
  // The rule contradicts itself: the double exponential one follows the integrand to its scale and into its ends.
  const s = dobleExp(f, a, b, INTERVALOS_DE);
  const suError = Math.abs(s - dobleExp(f, a, b, INTERVALOS_DE / 2));
  if (!(suError < error || primera.saltados > 0) || Number.isNaN(s)) return { ...primera, metodo, error };
  return { s, saltados: 0, nodos: INTERVALOS_DE + 1, metodo: 'sustitución', error: suError };
}

/** A pole in the very middle would cancel in every rule, all of them symmetric: each side of it counts by itself. */
function integraPartida(nodo: Nodo, ent: Entorno, a: number, b: number, n: number): Integral {
  const tramo = (c: number, d: number): Integral => integra(integrando(nodo, ent, c, d), c, d, n);
  const medio = a === -INF && b === INF ? 0 : (a + b) / 2;
  const f = integrando(nodo, ent, a, b);
  const talla = (x: number): number => Math.abs(f(x, x - a, b - x));
  const lejos = Math.min(1, (b - a) / 4);
  // Rounding may have left the pole beside the middle.
  const polo = Number.isFinite(medio) && talla(medio) > 1e12 * (talla(medio - lejos) + talla(medio + lejos));
  if (!polo) return tramo(a, b);
  const [izq, der] = [tramo(a, medio), tramo(medio, b)];
  return { ...junta([izq, der]), metodo: 'sustitución', error: izq.error + der.error };
}

/** Integrates numerically, by a road that shares no formula with the recogniser, and compares. Never throws. */
export function verifica(
  valor: unknown,
  texto: unknown,
  variable: unknown,
  abajo: unknown,
  arriba: unknown,
  opciones: Opciones = {},
): Cotejo {
  const consts = opciones.constantes ?? {};
  let nodo: Nodo | null;
  try {
    nodo = expresion(texto);
  } catch (e) {
    return fallo(`No pude leer el integrando: ${(e as Error).message}.`);
  }
  const v = nodo && variableDe(nodo, variable, consts);
  if (!nodo || typeof v !== 'string') return fallo('No sé en qué variable se integra.');
  const [a, b] = [limite(abajo, consts), limite(arriba, consts)];
  if (a.v === null || b.v === null || !(b.v > a.v)) {
    const porque = a.porque ?? b.porque;
    return fallo(`Los límites no son un intervalo válido${porque ? ` (${porque})` : ''}.`);
  }
  const n = Math.min(Math.max(10, Math.floor(opciones.nodos ?? 100) || 0), 2000);
  const r = integraPartida(nodo, { v, x: Number.NaN, consts }, a.v, b.v, n);
  return coteja(r, typeof valor === 'number' && !Number.isNaN(valor) ? valor : null);
}

function coteja(r: Integral, valor: number | null): Cotejo {
  const { s, saltados, nodos, metodo, error } = r;
  if (saltados === nodos || !Number.isFinite(s)) {
    const cuanto = saltados === nodos ? 'ningún' : 'demasiado';
    const aviso = `El integrando no es finito en ${cuanto} punto: no puedo cotejar el resultado.`;
    return { ...fallo(aviso), nodos, saltados };
  }
  if (error > NADA * Math.abs(s) && error > 1e-12) {
    return {
      ...fallo(
        'La cuenta no se asienta en ningún valor: la integral diverge o el integrando cambia demasiado deprisa.',
      ),
      nodos,
      saltados,
    };
  }
  const dif = valor === null ? null : Math.abs(s - valor);
  return {
    numerico: s,
    dif,
    difRel: dif === null ? null : dif / Math.max(Math.abs(s), 1e-300),
    metodo,
    nodos,
    saltados,
    error,
    aviso:
      saltados > 0
        ? `Se saltaron ${saltados} de los ${nodos} nodos porque el integrando no era finito ahí; el número de abajo puede quedarse corto.`
        : null,
  };
}

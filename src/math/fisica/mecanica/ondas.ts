/*
 * Builds sinusoidal waves from a few numbers and returns their derived quantities with functions
 * of place and time. Both travelling kinds are validated by viaje and take their functions from
 * fases; a standing wave has its own path, because its wavelength follows from the string and the
 * harmonic. Bad data throw before anything is built. The functions hold only fixed values, so they
 * can be called in any order.
 */
import { numEs } from '../../../core/comun/texto';
import { sinRuido } from '../../../core/numerico/ruido';
import { DOS_PI, enRango, exige, numeroDe, type Pedido } from './numerico';

/**
 * The quantities are tied together: k = 2π/λ, w = 2πf, T = 1/f and v = λf. Changing one in a
 * finished object would leave the others and the functions behind.
 */
interface Onda {
  A: number;
  lambda: number;
  f: number;
  T: number;
  k: number;
  w: number;
  v: number;
}

/** Something that travels. */
interface Viaje extends Onda {
  /**
   * 1 moves towards larger x, −1 towards smaller x; v itself stays positive.
   */
  sentido: 1 | -1;
}

type DePlaza = (x: number, t: number) => number;
/**
 * The instant comes first, then the range of places, unlike DePlaza, which takes the place first.
 */
type Lugares = (t: number, x0: number, x1: number) => number[];

export interface OndaViajera extends Viaje {
  tipo: 'viajera';
  /** The displacement at a place, and how fast it changes. */
  y: DePlaza;
  /**
   * The speed of a piece of string across the wave, not v, which is the speed of the pattern.
   */
  vy: DePlaza;
  crestas: Lugares;
}

export interface OndaEstacionaria extends Onda {
  tipo: 'estacionaria';
  L: number;
  n: number;
  /**
   * n + 1 places, both ends included; the n places of largest swing lie midway between them.
   */
  nodos: number[];
  vientres: number[];
  /** The fundamental. */
  f1: number;
  y: DePlaza;
  vy: DePlaza;
}

export interface OndaLongitudinal extends Viaje {
  tipo: 'longitudinal';
  s: DePlaza;
  vs: DePlaza;
  /** The strain: negative where particles are close together. */
  dsdx: DePlaza;
  compresiones: Lugares;
  rarefacciones: Lugares;
}

const AMPLITUD = 'La amplitud tiene que ser mayor que cero.';
/**
 * Bounds the lists of nodes as well, which grow with n.
 */
const ARMONICO_MAX = 1000;

function viaje(A: number, p: Pedido<'lambda' | 'f', 'sentido'>): Viaje {
  const [lambda, f] = [numeroDe(p, 'lambda', 'λ'), numeroDe(p, 'f', 'frecuencia')];
  exige(A > 0, AMPLITUD);
  exige(lambda > 0, 'La longitud de onda tiene que ser mayor que cero.');
  exige(f > 0, 'La frecuencia tiene que ser mayor que cero.');
  // Anything but −1 counts as forwards, a missing value included.
  const sentido = p.sentido === -1 ? -1 : 1;
  return { A, lambda, f, T: 1 / f, k: DOS_PI / lambda, w: DOS_PI * f, v: lambda * f, sentido };
}

/** The sine and the cosine of what travels, and the places where the phase has a value. */
function fases({ A, k, w, sentido: d }: Viaje) {
  // The phase keeps its value for whoever moves with x = d·v·t, which is what makes the pattern
  // travel.
  const fase = (x: number, t: number) => k * x - d * w * t;
  return {
    desplaza: ((x, t) => sinRuido(A * Math.sin(fase(x, t)), A)) as DePlaza,
    rapidez: ((x, t) => sinRuido(-d * w * A * Math.cos(fase(x, t)), A * w)) as DePlaza,
    pendiente: ((x, t) => sinRuido(k * A * Math.cos(fase(x, t)), k * A)) as DePlaza,
    // Solves k·x − d·w·t = valor + 2πj for x, so neighbours lie one wavelength apart. enRango
    // gives an empty list if the range would hold too many.
    donde:
      (valor: number): Lugares =>
      (t, x0, x1) =>
        enRango((j) => (valor + d * w * t + DOS_PI * j) / k, x0, x1),
  };
}

function estacionaria(A: number, p: Pedido<'L' | 'n' | 'v'>): OndaEstacionaria {
  const [L, n0, v] = [
    numeroDe(p, 'L', 'longitud de la cuerda'),
    numeroDe(p, 'n', 'armónico'),
    numeroDe(p, 'v', 'rapidez'),
  ];
  exige(A > 0, AMPLITUD);
  exige(L > 0, 'La longitud de la cuerda tiene que ser mayor que cero.');
  exige(v > 0, 'La rapidez de la onda tiene que ser mayor que cero.');
  // Rounding absorbs noise such as 2.9999999999; 2.5 is half a unit from its neighbour and is
  // refused.
  const n = Math.round(n0);
  exige(n >= 1 && Math.abs(n0 - n) <= 1e-9, 'El armónico n es un número entero: 1 (fundamental), 2, 3…');
  exige(
    n <= ARMONICO_MAX,
    `El armónico n llega aquí hasta ${ARMONICO_MAX}: con más, los nodos no se distinguen en la cuerda.`,
  );
  // The string holds n half waves. With L = 1, n = 3 and v = 6, λ is 2/3 and f is 9, whose product
  // is v again.
  const lambda = (2 * L) / n;
  const f = (n * v) / (2 * L);
  const [k, w] = [DOS_PI / lambda, DOS_PI * f];
  return {
    tipo: 'estacionaria',
    A,
    L,
    n,
    v,
    lambda,
    f,
    T: 1 / f,
    k,
    w,
    nodos: Array.from({ length: n + 1 }, (_, j) => (j * L) / n),
    vientres: Array.from({ length: n }, (_, j) => ((j + 0.5) * L) / n),
    f1: v / (2 * L),
    // Place and time are separate factors, so a node stays at rest at every instant. A is passed
    // along as the largest value possible, the scale against which noise is judged.
    y: (x, t) => sinRuido(A * Math.sin(k * x) * Math.cos(w * t), A),
    vy: (x, t) => sinRuido(-A * w * Math.sin(k * x) * Math.sin(w * t), A * w),
  };
}

/** A wave on a string: one that travels, or one that stands between its ends. */
export function ondaTransversal(p: Pedido<'A' | 'L' | 'n' | 'v'> & { tipo: 'estacionaria' }): OndaEstacionaria;
/**
 * The kind may be left out here: a wave travels unless it is asked to stand.
 */
export function ondaTransversal(p: Pedido<'A' | 'lambda' | 'f', 'sentido'> & { tipo?: 'viajera' }): OndaViajera;
export function ondaTransversal(
  p: Pedido<'A'> &
    ((Pedido<'L' | 'n' | 'v'> & { tipo: 'estacionaria' }) | (Pedido<'lambda' | 'f', 'sentido'> & { tipo?: 'viajera' })),
): OndaEstacionaria | OndaViajera {
  const A = numeroDe(p, 'A', 'amplitud');
  // The kind decides which data are required, so it is settled before λ or f is read.
  if (p.tipo === 'estacionaria') return estacionaria(A, p);
  const onda = viaje(A, p);
  const { desplaza, rapidez, donde } = fases(onda);
  // The sine is largest at a phase of π/2, hence the crests there.
  return { tipo: 'viajera', ...onda, y: desplaza, vy: rapidez, crestas: donde(Math.PI / 2) };
}

/** A wave along which the particles swing, as in sound. */
export function ondaLongitudinal(p: Pedido<'A' | 'lambda' | 'f', 'sentido'>): OndaLongitudinal {
  const onda = viaje(numeroDe(p, 'A', 'amplitud'), p);
  // A particle from x is at x + s, and the slope of that, 1 + k·A·cos, must stay positive for the
  // particles to keep their order. For λ = 2 the amplitude must be under 0.318.
  exige(
    onda.k * onda.A < 1,
    `Con esa amplitud las partículas se adelantarían unas a otras (hace falta A < λ/2π = ${numEs(onda.lambda / DOS_PI, 3)} m): reduce la amplitud.`,
  );
  const { desplaza, rapidez, pendiente, donde } = fases(onda);
  // The strain is a cosine of the phase: lowest at π, where particles crowd, and highest at 0,
  // where they spread.
  return {
    tipo: 'longitudinal',
    ...onda,
    s: desplaza,
    vs: rapidez,
    dsdx: pendiente,
    compresiones: donde(Math.PI),
    rarefacciones: donde(0),
  };
}

import { sinRuido } from '../../../core/numerico/ruido';
import { anguloEntre, cruz3, dot, modulo, redondo } from './aritmetica';
import { cos, cruz, porK, punto, resta, sen, suma } from './cuentas';

type Comps = readonly number[];

export type Relacion = 'nulo' | 'perpendiculares' | 'paralelos' | 'antiparalelos' | 'oblicuos';

/**
 * What two vectors say of each other. Whether they are perpendicular or parallel is decided once, beside their lengths,
 * and everything else follows it: the product is then an exact 0, and the angle an exact 0, 90 or 180.
 */
export interface Pareja {
  relacion: Relacion;
  punto: number;
  /** In space. */
  cruz: number[];
  /** That vector times a, and times b: 0, since it is perpendicular to both. */
  cruzPor: [number, number];
  modulos: [number, number];
  /** Degrees from 0 to 180; null when one of them is null. */
  angulo: number | null;
  /** Of that angle, by the products; 0 without one. */
  cos: number;
  sen: number;
  /** |a||b| cos θ and |a||b| sen θ: both products by the angle. */
  porCoseno: number;
  porSeno: number;
}

const NADA = 1e-12;
const RECTOS: Partial<Record<Relacion, number>> = { paralelos: 0, perpendiculares: 90, antiparalelos: 180 };

export function pareja(a: Comps, b: Comps): Pareja {
  const [ma, mb] = [modulo(a), modulo(b)];
  if (!(ma > 0 && mb > 0)) {
    const nada = { punto: 0, angulo: null, cos: 0, sen: 0, porCoseno: 0, porSeno: 0 };
    return { relacion: 'nulo', ...nada, cruz: [0, 0, 0], cruzPor: [0, 0], modulos: [ma, mb] };
  }
  // of length 1, whose products are neither too small nor too large for a number
  const [u, v] = [a.map((x) => x / ma), b.map((x) => x / mb)];
  const [c, s] = [dot(u, v), modulo(cruz3(u, v))];
  const paralelos = c > 0 ? 'paralelos' : 'antiparalelos';
  const relacion = Math.abs(c) <= NADA ? 'perpendiculares' : s <= NADA ? paralelos : 'oblicuos';
  const angulo = RECTOS[relacion] ?? redondo(anguloEntre(u, v));
  const enEje = relacion !== 'oblicuos';
  const axb = relacion === paralelos ? [0, 0, 0] : cruz(a, b);
  return {
    relacion,
    punto: relacion === 'perpendiculares' ? 0 : punto(a, b),
    cruz: axb,
    cruzPor: [sinRuido(dot(axb, a), ma * ma * mb), sinRuido(dot(axb, b), ma * mb * mb)],
    modulos: [ma, mb],
    angulo,
    cos: enEje ? cos(angulo) : c,
    sen: enEje ? sen(angulo) : s,
    porCoseno: ma * mb * cos(angulo),
    porSeno: ma * mb * sen(angulo),
  };
}

export interface Proyeccion {
  /** The shadow: a signed number. */
  escalar: number;
  /** The same as a vector, and what is left. */
  proy: number[];
  perp: number[];
  /** What is left, times b: 0 unless something is wrong. */
  resto: number;
}

/** Of a on the line of b, which has a length. */
export function proyecta(a: Comps, b: Comps): Proyeccion {
  const p = pareja(a, b);
  const [ma, mb] = p.modulos;
  const escalar = p.punto / mb;
  const proy = porK(escalar / mb, b);
  const alineados = p.relacion === 'paralelos' || p.relacion === 'antiparalelos';
  const perp = alineados ? a.map(() => 0) : resta(a, proy);
  return { escalar, proy, perp, resto: sinRuido(dot(perp, b), ma * mb) };
}

export interface Total {
  comps: number[];
  modulo: number;
  /** Between which lengths it lies, whichever way the vectors point, and whether it does. */
  piso: number;
  tope: number;
  dentro: boolean;
  /** Of two that have a direction: the angle between them, and the length that the law of cosines gives. */
  coseno: { angulo: number; modulo: number } | null;
}

/** √(a² + b² + 2ab cos φ), also where both all but cancel each other. */
const leyCoseno = (a: number, b: number, entre: number): number =>
  sinRuido(Math.hypot(a + b * cos(entre), b * sen(entre)), Math.abs(a) + Math.abs(b));

/** The sum of some vectors, or the first without the others. */
export function total(vs: readonly Comps[], signo: 1 | -1 = 1): Total {
  const comps = suma(...vs.map((v, i) => (i ? porK(signo, v) : v)));
  const largos = vs.map(modulo);
  const [largo, tope] = [modulo(comps), largos.reduce((s, m) => s + m, 0)];
  const piso = Math.max(0, 2 * Math.max(...largos) - tope);
  const angulo = vs.length === 2 ? pareja(vs[0]!, vs[1]!).angulo : null;
  const [a, b] = largos as [number, number];
  return {
    comps,
    modulo: largo,
    piso,
    tope,
    dentro: largo <= tope * (1 + NADA) && largo >= piso * (1 - NADA) - 1e-300,
    coseno: angulo === null ? null : { angulo, modulo: leyCoseno(a, signo * b, angulo) },
  };
}

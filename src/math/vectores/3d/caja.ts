import type { P3 } from '../../../kits/proyeccion3d/tipos';
import { cruz, dist, modulo, por, punto, suma } from '../../../kits/proyeccion3d/vectores';

const NADA = 1e-12;
const EJES = ['x', 'y', 'z'] as const;
export type Eje = (typeof EJES)[number];

/** The four pairs in which edges, faces and corners are listed. */
const PARES = [
  [0, 0],
  [0, 1],
  [1, 0],
  [1, 1],
] as const;

export interface AristaCaja {
  de: P3;
  a: P3;
  eje: Eje;
  /** The axis of an edge that leaves the tail, which is a component; null for the rest of the box. */
  componente: Eje | null;
}

/** The box whose diagonal a vector is. Without a component there are no edges along it. */
export function caja(cola: P3, v: P3): { vertices: P3[]; aristas: AristaCaja[] } {
  const en = (i: number, j: number, k: number): P3 => suma(cola, [i * v[0], j * v[1], k * v[2]]);
  const aristas = PARES.flatMap(([i, j]) => {
    const componente = (eje: Eje): Eje | null => (i || j ? null : eje);
    return [
      { de: en(0, i, j), a: en(1, i, j), eje: 'x', componente: componente('x') },
      { de: en(i, 0, j), a: en(i, 1, j), eje: 'y', componente: componente('y') },
      { de: en(i, j, 0), a: en(i, j, 1), eje: 'z', componente: componente('z') },
    ] satisfies AristaCaja[];
  });
  const largo = modulo(v);
  return {
    vertices: [0, 1].flatMap((i) => PARES.map(([j, k]) => en(i, j, k))),
    aristas: aristas.filter(({ eje }) => Math.abs(v[EJES.indexOf(eje)]!) > NADA * largo),
  };
}

type Guia = [P3, P3] | null;

/** The lines that show where a tip is: down to the floor and across to the axes. One without length is null. */
export function guias(cola: P3, v: P3, suelo = 0) {
  const punta = suma(cola, v);
  const [x, y, z] = punta;
  const sombra: P3 = [x, y, suelo];
  const talla = Math.max(modulo(punta), modulo(v));
  const guia = (a: P3, b: P3): Guia => (dist(a, b) > NADA * talla ? [a, b] : null);
  return {
    punta,
    sombra,
    apoyo: guia(sombra, punta),
    aEjeX: guia(sombra, [x, 0, suelo]),
    aEjeY: guia(sombra, [0, y, suelo]),
    aEjeZ: guia(punta, [0, 0, z]),
  };
}

/** The parallelogram of two vectors in pieces, so that each is painted before or behind what crosses it. */
export const paralelogramoMalla = (O: P3, a: P3, b: P3, n = 4): P3[][] =>
  Array.from({ length: n + 1 }, (_, i) =>
    Array.from({ length: n + 1 }, (__, j) => suma(O, suma(por(a, i / n), por(b, j / n)))),
  );

/** The solid of three vectors, with its signed volume. */
export function paralelepipedo(O: P3, a: P3, b: P3, c: P3) {
  const en = (i: number, j: number, k: number): P3 => suma(O, suma(por(a, i), suma(por(b, j), por(c, k))));
  const bruto = punto(a, cruz(b, c));
  const coplanares = !(Math.abs(bruto) > NADA * modulo(a) * modulo(b) * modulo(c));
  const det = coplanares ? 0 : bruto;
  const cara = (...esquinas: [number, number, number][]): P3[] => esquinas.map((e) => en(...e));
  return {
    caras: [0, 1]
      .flatMap((k) => [cara([0, 0, k], [1, 0, k], [1, 1, k], [0, 1, k])])
      .concat(
        [0, 1].flatMap((j) => [cara([0, j, 0], [1, j, 0], [1, j, 1], [0, j, 1])]),
        [0, 1].flatMap((i) => [cara([i, 0, 0], [i, 1, 0], [i, 1, 1], [i, 0, 1])]),
      ),
    aristas: PARES.flatMap(([i, j]): [P3, P3][] => [
      [en(0, i, j), en(1, i, j)],
      [en(i, 0, j), en(i, 1, j)],
      [en(i, j, 0), en(i, j, 1)],
    ]),
    det,
    volumen: Math.abs(det),
    coplanares,
    signo: Math.sign(det),
    texto: coplanares
      ? 'coplanares: el producto mixto da 0 y no encierran volumen'
      : det > 0
        ? 'positivo: A, B, C van como la mano derecha (terna dextrógira)'
        : 'negativo: A, B, C van al revés de la mano derecha (terna levógira)',
  };
}

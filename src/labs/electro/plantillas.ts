/** Charges to begin with, and the points at which they are looked at. Positions in `unid`, metres when missing. */
export interface Plantilla {
  nombre: string;
  /** «q x y» in each line, q in µC. */
  cargas: string;
  unid?: 'm' | 'cm';
  P?: readonly [x: number, y: number];
  A?: readonly [x: number, y: number];
  B?: readonly [x: number, y: number];
  /** In µC. */
  q0?: number;
}

/**
 * Writes the triples as the text `cargas` holds: a space between numbers, a line break between
 * charges. [2, -1, 0] and [-2, 1, 0] become «2 -1 0» over «-2 1 0».
 */
const cadena = (...cargas: readonly (readonly number[])[]): string => cargas.map((c) => c.join(' ')).join('\n');
/**
 * Six equal charges at one height, 0.6 apart and even about x = 0: fila(1, 0.6) runs from [1,
 * -1.5, 0.6] to [1, 1.5, 0.6].
 */
const fila = (q: number, y: number): number[][] => [-1.5, -0.9, -0.3, 0.3, 0.9, 1.5].map((x) => [q, x, y]);

/**
 * The points fit the charges, so the two must be changed together. In `desiguales`, P lies 4 from
 * the charge of 4 and 2 from that of -1, and 4/4² = 1/2² leaves no field there. In `problema`, the
 * legs of 4 and 3 meet at P in a right angle.
 */
export const PLANTILLAS = {
  dipolo: {
    nombre: 'dipolo: dos cargas iguales y opuestas',
    cargas: cadena([2, -1, 0], [-2, 1, 0]),
    P: [0, 1],
    A: [-0.5, 0.5],
    B: [0.5, -0.5],
  },
  sola: { nombre: 'una sola carga', cargas: cadena([2, 0, 0]), P: [1, 0.5], A: [0.5, 0], B: [0, 1] },
  iguales: {
    nombre: 'dos cargas iguales (E = 0 en medio)',
    cargas: cadena([2, -1, 0], [2, 1, 0]),
    P: [0, 1],
    A: [0, 1],
    B: [0, 0],
  },
  desiguales: {
    nombre: 'opuestas y desiguales (E = 0 fuera de las dos)',
    cargas: cadena([4, -1, 0], [-1, 1, 0]),
    P: [3, 0],
    A: [0, 0],
    B: [2, 1],
  },
  recta: {
    nombre: 'tres cargas en línea',
    cargas: cadena([2, -1, 0], [-1, 0, 0], [2, 1, 0]),
    P: [0, 1],
    A: [-0.5, 0.5],
    B: [1, 1],
  },
  problema: {
    nombre: 'problema: fuerza en el vértice de un triángulo 3-4-5 (cm)',
    cargas: cadena([4, 0, 0], [-3, 4, 3]),
    unid: 'cm',
    P: [4, 0],
    A: [4, 0],
    B: [0, 3],
    q0: 2,
  },
  cuadrado: {
    nombre: 'problema: el cuarto vértice de un cuadrado (cm)',
    cargas: cadena([3, 0, 0], [-2, 10, 0], [3, 10, 10]),
    unid: 'cm',
    P: [0, 10],
    A: [0, 10],
    B: [5, 5],
  },
  cuadrupolo: {
    nombre: 'cuatro cargas de signos alternos',
    cargas: cadena([1, -1, 1], [-1, 1, 1], [1, 1, -1], [-1, -1, -1]),
    P: [0.5, 0],
    A: [-1, 0.4],
    B: [0, 0.6],
  },
  placas: {
    nombre: 'dos filas opuestas, como un condensador',
    cargas: cadena(...fila(1, 0.6), ...fila(-1, -0.6)),
    P: [0, 0],
    A: [0, 0.3],
    B: [0, -0.3],
    q0: 1,
  },
} as const satisfies Record<string, Plantilla>;

import type { P2 } from '../../../kits/plano/tipos';

export interface Amplificador {
  cuerpo: P2[][];
  /** The minus, and the two strokes of the plus. */
  signos: P2[][];
  menos: P2;
  mas: P2;
  salida: P2;
}

const ENTRA = 0.38;
const TRAZO = 0.17;

/** An operational amplifier around a point, its output to the right; the inverting input is the upper one. */
export function amplificador(c: P2, o: { ancho?: number; alto?: number; masArriba?: boolean } = {}): Amplificador {
  const [w, h] = [o.ancho ?? 2.4, o.alto ?? 2.6];
  const [x0, x1] = [c[0] - w / 2, c[0] + w / 2];
  const arriba: P2 = [x0, c[1] + 0.25 * h];
  const abajo: P2 = [x0, c[1] - 0.25 * h];
  const [menos, mas] = o.masArriba ? [abajo, arriba] : [arriba, abajo];
  const raya = (q: P2, dx: number, dy: number): P2[] => [
    [q[0] + ENTRA - dx, q[1] - dy],
    [q[0] + ENTRA + dx, q[1] + dy],
  ];
  return {
    cuerpo: [
      [
        [x0, c[1] + h / 2],
        [x1, c[1]],
        [x0, c[1] - h / 2],
        [x0, c[1] + h / 2],
      ],
    ],
    signos: [raya(menos, TRAZO, 0), raya(mas, TRAZO, 0), raya(mas, 0, TRAZO)],
    menos,
    mas,
    salida: [x1, c[1]],
  };
}

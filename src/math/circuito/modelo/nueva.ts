import { fichaDe, PASIVAS } from '../../../datos/piezas-circuito';
import type { ModeloCircuito, P2, Pieza, TipoPieza } from '../comun/tipos';
import { idLibre } from './ids';

/** A part between two points, numbered after its kind and with a usual value. It is not in the model yet. */
export function nuevaPieza({ piezas }: Pick<ModeloCircuito, 'piezas'>, tipo: TipoPieza, a: P2, b: P2): Pieza {
  const { letra, pegado, valor, mide } = fichaDe(tipo);
  const numero = 1 + piezas.filter((p) => fichaDe(p.tipo).letra === letra).length;
  return {
    id: idLibre('p', new Set(piezas.map(({ id }) => id))),
    tipo,
    a: [...a],
    b: [...b],
    valor,
    rotulo: `${letra}${pegado ? '' : '_'}${numero}`,
    lado: 1,
    ...(mide && { control: piezas.findLast((p) => PASIVAS.has(p.tipo))?.id ?? '' }),
  };
}

// Clockwise on the screen: right, down, left, up.
const RUMBOS: readonly P2[] = [
  [1, 0],
  [0, 1],
  [-1, 0],
  [0, -1],
];

/** Where the terminals go when a part is dropped at p, turned so many quarters clockwise. */
export function colocacion(tipo: TipoPieza, [x, y]: P2, giro = 0): [P2, P2] {
  const vueltas = Math.round(giro) + (fichaDe(tipo).dePie ? 3 : 0);
  const [dx, dy] = RUMBOS[((vueltas % 4) + 4) % 4]!;
  return [
    [x - 2 * dx, y - 2 * dy],
    [x + 2 * dx, y + 2 * dy],
  ];
}

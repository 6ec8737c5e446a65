import type { P2 } from '../../kits/plano/tipos';
import type { AnalisisConica, Recta } from '../../math/curvas/conicas';
import type { ObjetoPlano, Ventana } from '../../regions/lab';
import { puntos, vistaDe } from '../comun';

/** The point of a line that is nearest to another point. */
const pie = ({ a, b, c }: Recta, [x, y]: P2): P2 => {
  const k = (a * x + b * y + c) / (a * a + b * b);
  return [x - k * a, y - k * b];
};

/** What a drawing has to hold to show the conic. */
function hitos({ tipo, centro, a, vertice, focos, vertices, covertices, rectas = [] }: AnalisisConica): P2[] {
  const medio = centro ?? vertice ?? [0, 0];
  const borde: P2[] =
    tipo === 'circunferencia'
      ? [
          [medio[0] - a!, medio[1] - a!],
          [medio[0] + a!, medio[1] + a!],
        ]
      : [];
  const propios = centro || vertice ? [medio] : [];
  return [...propios, ...borde, ...focos, ...vertices, ...covertices, ...rectas.map((r) => pie(r, medio))];
}

/** The air round a conic whose size is 1 or more; smaller ones have less. */
interface Aire {
  margen: number;
  /** Of curves without end, which need to be seen from farther. */
  abierta: number;
}

const esquinas = ({ x0, x1, y0, y1 }: Ventana): P2[] => [
  [x0, y0],
  [x1, y1],
];

export function vistaConica(R: AnalisisConica, { margen, abierta }: Aire): Ventana {
  const talla = Math.min(1, R.a ?? Math.abs(R.p ?? 1));
  const primera = vistaDe(hitos(R), margen, 2 * talla);
  const sinFin = R.tipo === 'hiperbola' || R.tipo === 'parabola';
  return sinFin ? vistaDe(esquinas(primera), abierta, 3 * talla) : primera;
}

/** What «Encuadrar» shows of a drawing that goes on without end: nothing that is seen, only how far. */
export const marco = ({ x0, x1, y0, y1 }: Ventana): ObjetoPlano => {
  // the plane leaves so much air round what it frames
  const [dx, dy] = [0.07 * (x1 - x0), 0.1 * (y1 - y0)];
  const rincones = esquinas({ x0: x0 + dx, x1: x1 - dx, y0: y0 + dy, y1: y1 - dy });
  return puntos('marco', rincones, '', { alpha: 0, leyenda: false, seleccionable: false });
};

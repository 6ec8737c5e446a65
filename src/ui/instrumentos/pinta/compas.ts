import { acota } from '../../../kits/comun';
import type { P2 } from '../../../kits/plano/tipos';
import { colorCSS } from '../../../math/dibujo/trazos';
import { dArco } from '../../../regions/dibujo/pinta/camino';
import { type Compas, compasPts, longitud, type Unidad } from '../medidas';
import { chipsCompas } from '../toca';
import { asa, camino, chip, disco, lleno, raya, texto } from './comun';

/** A leg is a line with round ends, drawn twice: its rim, and its metal. */
const pata = ([x0, y0]: P2, [x1, y1]: P2): SVGElement[] => {
  const d = `M${x0} ${y0}L${x1} ${y1}`;
  const punta = { 'stroke-linecap': 'round' };
  return [camino(d, raya('ink-4', 14), punta), camino(d, raya('surface', 11.6), punta)];
};

/** On the paper itself: the compass does not turn as a whole. */
export function pintaCompas(o: Compas, unidad: Unidad, color: string, W: number, H: number): SVGElement[] {
  const { N, P, B } = compasPts(o);
  const [x, y] = chipsCompas(o, W, H);
  const haciaN = Math.atan2(N[1] - B[1], N[0] - B[0]);
  const haciaP = Math.atan2(P[1] - B[1], P[0] - B[0]);
  const gira = (a: number, [px, py]: P2): Record<string, string> => ({
    transform: `translate(${px} ${py}) rotate(${(a * 180) / Math.PI})`,
  });
  const lectura: P2 = [acota(N[0], 46, Math.max(46, W - 46)), acota(N[1] + 30, 14, Math.max(14, H - 12))];
  return [
    disco(N, o.r, raya('accent', 1.2, 0.42), { 'stroke-dasharray': '5 6' }),
    ...(o.barrido ? [camino(dArco({ o: N, r: o.r, ...o.barrido }), raya('accent', 2.5, 0.8))] : []),
    ...pata(B, N),
    ...pata(B, P),
    camino('M0 0L-9 -4L-9 4Z', lleno('ink-2'), gira(haciaN, N)),
    disco(N, 3, lleno('bad')),
    disco(P, 13, lleno('accent', 0.16), raya('accent', 1.2, 0.55)),
    camino(
      'M-16 -5.5L-4 -5.5L2 0L-4 5.5L-16 5.5Z',
      { fill: colorCSS(color), 'fill-opacity': 0.9 },
      raya('ink-4', 1),
      gira(haciaP, P),
    ),
    disco(B, 15, lleno('ink-3'), raya('surface', 2)),
    camino(`M${B[0] - 6} ${B[1]}h12M${B[0]} ${B[1] - 6}v12`, raya('surface', 1.5)),
    ...asa([2 * N[0] - P[0], 2 * N[1] - P[1]], 13, '↔'),
    texto(`r = ${longitud(o.r, unidad)}`, lectura, { px: 12, peso: 700, halo: true }),
    ...chip(x, y, 22, '○'),
    ...chip(x + 26, y, 22, '×'),
  ];
}

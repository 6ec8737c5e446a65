/*
 * Draws the water as a band across the whole frame, its two banks with their names, and four thin
 * arrows that show the direction of the current. Their length says nothing about the speed.
 */
import type { P2 } from '../../../../kits/plano/tipos';
import type { Cuadro } from '../cuadro';
import { largoDe } from '../fuerzas';
import { type Lienzo, segun } from '../pinta/lienzo';
import { figura, flechaFina, raya, texto } from '../pinta/trazos';

const ORILLA = '#15803d';

/** A river between its banks, with its current. */
export function escenaRio(l: Lienzo, q: Cuadro): void {
  const { caja, Y } = l.M;
  // The near bank lies at y = 0 and the far one at the saved width, or at 10 without one.
  const [abajo, arriba] = [Y(0), Y(q.fisica.ancho ?? 10)];
  const linea = (y: number): [P2, P2] => [
    [caja.x0, y],
    [caja.x1, y],
  ];
  figura(l, [...linea(arriba), ...linea(abajo).reverse()], segun(l, 'rgba(186,230,253,0.55)', 'rgba(56,189,248,0.10)'));
  for (const y of [abajo, arriba]) raya(l, linea(y), { color: ORILLA, ancho: 2.4 });
  texto(l, 'orilla', [caja.x1 - 30, abajo + 11], ORILLA, 11);
  texto(l, 'orilla', [caja.x1 - 30, arriba - 11], ORILLA, 11);
  // The current is the second vector read, looked up by id because the list may not hold it at the
  // same index.
  const agua = q.lista.find((x) => x.v.id === q.leidos[1]?.v.id)?.comps;
  if (!agua || !(largoDe(agua) > 0)) return;
  const [dx, dy] = [(18 * agua[0]) / largoDe(agua), (-18 * agua[1]) / largoDe(agua)];
  const medio = (abajo + arriba) / 2;
  for (let k = 0; k < 4; k++) {
    // The arrows sit at about 14, 38, 62 and 86 % of the width, in turn 18 px above and below the
    // middle.
    const [x, y] = [caja.x0 + ((k + 0.6) * (caja.x1 - caja.x0)) / 4.2, medio + (k % 2 ? 18 : -18)];
    flechaFina(l, [x - dx, y - dy], [x + dx, y + dy], segun(l, 'rgba(2,132,199,0.45)', 'rgba(125,211,252,0.6)'), []);
  }
}

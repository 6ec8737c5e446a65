/*
 * Draws the resulting velocity from the tail of the first vector and, if it has an angle, a line
 * to the north with the arc of the bearing between them. Nothing is drawn when the result is
 * missing or not ok.
 */
import type { P2 } from '../../../../kits/plano/tipos';
import { COLOR } from '../colores';
import { type Cuadro, colaPropia } from '../cuadro';
import { enPx, type Lienzo } from '../pinta/lienzo';
import { ANGULO, arco, raya, rotuloLlano, texto } from '../pinta/trazos';
import { mas } from '../rampa';
import { relativaDe } from '../veredictos';
import { calculada } from './fuerza';

/** The velocity over the ground, with its bearing from north. */
export function encimaRelativa(l: Lienzo, q: Cuadro): void {
  const r = relativaDe(q);
  if (!r?.ok) return;
  const en = colaPropia(q.primera);
  const cola = enPx(l, en);
  if (r.angulo !== null) {
    const [x, y] = cola;
    const norte: P2 = [x, y - 60];
    raya(l, [cola, norte], { color: 'rgba(100,116,139,0.7)', ancho: 1.1, rayas: [4, 3] });
    texto(l, 'N', [x - 10, y - 56], '#475569', 11);
    // North is 90° here. An angle of 53.13° gives an arc from 53.13° to 90°, a bearing of 36.87°.
    const [a, b] = [Math.min(90, r.angulo), Math.max(90, r.angulo)];
    if (b - a > 0.5) l.cajas.push(rotuloLlano(l, 'β', '', arco(l, cola, 40, a, b), ANGULO, 12));
  }
  calculada(l, cola, enPx(l, mas(en, r.v, q.kF)), { nombre: 'v_bt', color: COLOR.res, ancho: 3.4, donde: 0.6 });
}

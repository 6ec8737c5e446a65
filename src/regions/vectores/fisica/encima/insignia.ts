/*
 * Draws a rounded badge with the verdict's text, and a smaller second line when there is one, over
 * the drawing. Its size comes first, measured from the texts, because the choice of a corner needs
 * it. The corner is chosen by counting the points of `muestras` that the badge would cover, so
 * those have to be collected before. The box it took is returned to the caller.
 */
import type { Recuadro } from '../../../../kits/plano/tipos';
import type { Veredicto } from '../../../../math/fisica/fuerzas/veredicto';
import { enTema } from '../../../../math/vectores/pulido/color';
import { mide } from '../../rotulos/mide';
import { VEREDICTO } from '../colores';
import type { Lienzo } from '../pinta/lienzo';

const SANS = '"IBM Plex Sans", system-ui, sans-serif';
const [FUERTE, FINA] = [`700 12px ${SANS}`, `500 11px ${SANS}`];
const NOCHE = '#0f172a';

/** The corner where the badge hides least, the upper left first. */
function esquina({ M: { caja }, muestras }: Lienzo, w: number, h: number): Recuadro {
  const [izq, der] = [caja.x0 + 8, caja.x1 - w - 8];
  const [arriba, abajo] = [caja.y0 + 8, caja.y1 - h - 26];
  // The third number is a handicap added to the count of covered points, and a tie goes to the
  // earlier place. With 3 points under the upper left and 2 under the lower left the sums are 3
  // and 2.5, so the lower left wins. The upper right has to cover at least 7 points fewer than the
  // upper left.
  const sitios = [
    [izq, arriba, 0],
    [izq, abajo, 0.5],
    [der, abajo, 1],
    [der, caja.y0 + 52, 6],
  ] as const;
  const tapa = (x: number, y: number): number =>
    muestras.filter(([px, py]) => px > x - 4 && px < x + w + 4 && py > y - 4 && py < y + h + 4).length;
  const cuentas = sitios.map(([x, y, pena]) => tapa(x, y) + pena);
  const [x, y] = sitios[cuentas.indexOf(Math.min(...cuentas))]!;
  return { x0: x, y0: y, x1: x + w, y1: y + h };
}

/** How large the badge is in a drawing. */
export const tallaInsignia = ({ texto, sub = '' }: Veredicto, caja: Recuadro): { w: number; h: number } => ({
  w: Math.min(caja.x1 - caja.x0 - 16, Math.max(mide(texto, FUERTE), mide(sub, FINA)) + 20),
  h: sub ? 40 : 24,
});

/** The badge with the verdict. */
export function insignia(l: Lienzo, v: Veredicto): Recuadro {
  const { color, texto, sub = '' } = v;
  const { ctx, M, oscuro } = l;
  const placa = VEREDICTO[color];
  const borde = oscuro ? enTema(placa.borde, NOCHE) : placa.borde;
  // The width is capped by the drawing: one 300 px wide allows 284 px. Longer texts are then
  // squeezed by the last argument of `fillText`.
  const { w: ancho, h } = tallaInsignia(v, M.caja);
  const caja = esquina(l, ancho, h);
  ctx.save();
  ctx.globalAlpha = 0.96;
  ctx.beginPath();
  ctx.roundRect(caja.x0, caja.y0, ancho, caja.y1 - caja.y0, 7);
  ctx.fillStyle = oscuro ? NOCHE : placa.fondo;
  ctx.fill();
  ctx.lineWidth = 1.6;
  ctx.strokeStyle = borde;
  ctx.stroke();
  ctx.globalAlpha = 1;
  ctx.textAlign = 'left';
  ctx.textBaseline = 'middle';
  ctx.font = FUERTE;
  ctx.fillStyle = oscuro ? borde : placa.letra;
  ctx.fillText(texto, caja.x0 + 10, caja.y0 + 12, ancho - 20);
  ctx.font = FINA;
  ctx.fillStyle = oscuro ? '#cbd5e1' : '#334155';
  if (sub) ctx.fillText(sub, caja.x0 + 10, caja.y0 + 29, ancho - 20);
  ctx.restore();
  return caja;
}

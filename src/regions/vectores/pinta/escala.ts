import { coma } from '../../../core/comun/texto';
import type { P2, Recuadro } from '../../../kits/plano/tipos';
import { esOscuro } from '../../../math/vectores/pulido/color';
import { barritaEscala } from '../../../math/vectores/pulido/escala';
import { letra, mide } from '../rotulos/mide';
import type { EscalaFuerzas, MapaPlano } from '../tipos';
import { texto } from './trazos';

interface Barrita {
  a: P2;
  b: P2;
  rotulo: string;
  caja: Recuadro;
}

/** The bar that says how long a force is drawn, at the lower left. */
export function barraDe(M: MapaPlano, esc: EscalaFuerzas | null): Barrita | null {
  const barra = esc && barritaEscala(esc.k, Math.abs(M.sx));
  if (!barra) return null;
  const [x0, y] = [M.caja.x0 + 12, M.caja.y1 - 12];
  const x1 = x0 + barra.px;
  const que = esc.velocidades ? 'escala de las velocidades' : esc.montaje ? 'escala de las fuerzas' : 'escala';
  const rotulo = `${coma(String(barra.F))} ${esc.unidadF}  (${que}: ${esc.texto})`;
  const ancho = mide(rotulo, letra(11, true));
  return { a: [x0, y], b: [x1, y], rotulo, caja: { x0: x0 - 4, x1: x1 + 10 + ancho, y0: y - 9, y1: y + 8 } };
}

export function pintaEscala(ctx: CanvasRenderingContext2D, { a, b, rotulo }: Barrita, papel: string): void {
  const tinta = esOscuro(papel) ? '#cbd5e1' : '#334155';
  const raya = (x0: number, y0: number, x1: number, y1: number, ancho: number, color: string): void => {
    ctx.beginPath();
    ctx.moveTo(x0, y0);
    ctx.lineTo(x1, y1);
    ctx.lineWidth = ancho;
    ctx.strokeStyle = color;
    ctx.stroke();
  };
  ctx.save();
  ctx.lineCap = 'butt';
  raya(...a, ...b, 6, papel);
  raya(...a, ...b, 2.4, tinta);
  for (const [x, y] of [a, b]) raya(x, y - 5, x, y + 5, 1.6, tinta);
  ctx.restore();
  texto(ctx, rotulo, [b[0] + 6, b[1]], tinta, 11, papel, true, 'left');
}

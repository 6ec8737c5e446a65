import { enClaro } from '../dibujo/tema';
import { temaDe } from './ciclo';
import { pinta } from './pinta';
import { haceCuadro } from './pinta/cuadro';
import { lineasDeLeyenda } from './pinta/leyenda';
import { pintorCanvas, pintorSVG } from './pintor';
import { type Colores, leeColores } from './tema';
import type { OpcionesExporta, Pintor } from './tipos';
import { cajaDe, ensancha } from './vista';
import type { Vivo } from './vivo';

/** Beyond these a browser gives an empty picture and says nothing. */
const LADO_MAXIMO = 65_535;
const PIXELES_MAXIMOS = 268_000_000;

export interface Pedido extends OpcionesExporta {
  w?: number;
  h?: number;
  escala?: number;
}

function dibuja(
  p: Vivo,
  pintor: Pintor,
  W: number,
  H: number,
  { leyenda, claro, enClaro: suyos, vista = p.v }: OpcionesExporta,
): void {
  // What equal scales show on the screen must not become ellipses in a picture of other proportions.
  const op = { ...p.op, leyenda: leyenda ?? p.op.leyenda };
  const renglones = lineasDeLeyenda(p, { W, H, op, enPantalla: false });
  const caja = cajaDe(W, H, op.reglas, renglones);
  const v = p.op.iguales && W > 0 && H > 0 ? ensancha(vista, caja) : vista;
  const con = ({ tema, tinta }: Colores): void =>
    pinta(haceCuadro(p, { p: pintor, W, H, v, tema, tinta, leyenda, renglones }));
  if (!claro) {
    con(temaDe(p));
    return;
  }
  enClaro(p.el, (lugar) => {
    const { tema, tinta } = leeColores(lugar, false);
    const traduce = suyos?.(lugar);
    con({ tema, tinta: traduce ? (color) => tinta(traduce(color)) : tinta });
  });
}

/** The plane with what is drawn of its objects. */
const elegida = (p: Vivo, { elige }: OpcionesExporta): Vivo => (elige ? { ...p, objs: [...elige(p.objs)] } : p);

const medida = (pedida: number | undefined, propia: number): number => (pedida && pedida > 0 ? pedida : propia);

/** The plane as the address of a PNG picture. */
export function aPNG(p: Vivo, o: Pedido): string {
  const w = medida(o.w, p.W);
  const h = medida(o.h, p.H);
  const cabe = Math.min(LADO_MAXIMO / w, LADO_MAXIMO / h, Math.sqrt(PIXELES_MAXIMOS / (w * h)));
  const escala = Math.min(medida(o.escala, 2), cabe);
  const lienzo = document.createElement('canvas');
  lienzo.width = Math.round(w * escala);
  lienzo.height = Math.round(h * escala);
  const ctx = lienzo.getContext('2d');
  if (!ctx) return '';
  ctx.scale(escala, escala);
  dibuja(elegida(p, o), pintorCanvas(ctx), w, h, o);
  o.encima?.(ctx);
  return lienzo.toDataURL('image/png');
}

/** The plane as the text of an SVG picture. */
export function aSVG(p: Vivo, o: Pedido): string {
  const w = medida(o.w, p.W);
  const h = medida(o.h, p.H);
  const pintor = pintorSVG();
  dibuja(elegida(p, o), pintor, w, h, o);
  const raiz = `xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${w} ${h}" width="${w}" height="${h}"`;
  return `<svg ${raiz}>${pintor.svg().join('')}</svg>`;
}

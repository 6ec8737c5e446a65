import { acota } from '../../../kits/comun';
import { ESCENARIO } from '../../kit/escenario';
import { box, linea, vidrio } from '../../kit/formas';
import { formula, type OpcionesFormula } from '../../kit/formula';
import { icono } from '../../kit/iconos';
import { A, C } from '../../kit/paletas';
import { con } from '../../kit/pincel';
import { ancho, type OpcionesTexto, txt } from '../../kit/texto';
import type { CajasFormula, Pieza } from '../../kit/tipos';
import type { Caja, Lienzo } from '../../tipos';

/** A formula while somebody types it. */
export function teclea(
  c: Lienzo,
  piezas: readonly Pieza[],
  x: number,
  y: number,
  o: OpcionesFormula = {},
): CajasFormula {
  const hecho = formula(c, piezas, x, y, o);
  const p = o.p ?? 1;
  if (p > 0 && p < 1) {
    const tam = o.tam ?? 30;
    const i = Math.floor(p * piezas.length);
    const en = hecho.cajas[i]?.[0] ?? hecho.caja[0] + hecho.w;
    box(c, en + 1, y - 0.8 * tam, 1.4, tam, { r: 0, fill: A.accent, a: o.a });
  }
  return hecho;
}

/** One line of text while somebody types it. */
export function tecleaTxt(c: Lienzo, s: string, x: number, y: number, o: OpcionesTexto = {}): void {
  const p = acota(o.p ?? 1, 0, 1);
  const dicho = s.slice(0, Math.floor(s.length * p));
  txt(c, dicho, x, y, { size: 12, w: 400, ...o, p: 1 });
  if (p <= 0 || p >= 1) return;
  const size = o.size ?? 12;
  const w = ancho(c, dicho, size, o.w ?? 400, o.font);
  box(c, x + w + 1, y - 0.6 * size, 1.3, 1.2 * size, { r: 0, fill: A.accent, a: o.a });
}

/** A region as a card on the paper. */
export function bloque(
  c: Lienzo,
  x: number,
  y: number,
  w: number,
  h: number,
  o: { a?: number; sel?: boolean } = {},
): Caja {
  con(c, o.a, () => {
    const borde = { stroke: o.sel ? A.accent : A.line, lw: o.sel ? 1.4 : 1 };
    box(c, x, y, w, h, { r: 6, fill: A.surface, ...borde, sombra: 8, sombraColor: 'rgba(20,30,45,.12)' });
  });
  return [x, y, w, h];
}

export function cab(c: Lienzo, ic: string, titulo: string, x: number, y: number): void {
  icono(c, ic, x + 6, y, 11, A.accent);
  txt(c, titulo, x + 18, y + 0.5, { size: 9, w: 600, color: A.ink2 });
}

export const etq = (c: Lienzo, s: string, x: number, y: number, a = 1): void =>
  txt(c, s, x, y, { size: 9.5, w: 500, color: A.ink2, a });

export function campo(
  c: Lienzo,
  x: number,
  y: number,
  w: number,
  h: number,
  o: { foco?: boolean; a?: number } = {},
): Caja {
  box(c, x, y, w, h, { r: 4, fill: A.surface, stroke: o.foco ? A.accent : A.line, lw: o.foco ? 1.6 : 1, a: o.a });
  return [x, y, w, h];
}

/** The dark card that explains. */
export function tarjeta(c: Lienzo, a: number, r: Caja = ESCENARIO.tarjetaOscura): void {
  vidrio(c, ...r, { a, fill: 'rgba(15,22,31,.96)', stroke: C.linea });
}

export function rotulo(
  c: Lienzo,
  s: string,
  x: number,
  y: number,
  a: number,
  color: string = C.mut,
  ic?: string,
): void {
  if (ic) icono(c, ic, x + 9, y, 17, color, { a });
  txt(c, s, x + (ic ? 28 : 0), y + 0.5, { size: 18, w: 600, color, a });
}

/** A stroke through something. */
export function tacha(c: Lienzo, [x, y, w, h]: Caja, p: number, color: string = C.cobre, a = 1): void {
  linea(c, x - 3, y + h + 1, x + w + 3, y - 1, { p, color, w: 3, a });
}

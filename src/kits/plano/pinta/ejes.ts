import type { P2, Pts } from '../tipos';
import type { Cuadro } from './cuadro';
import { type Escalas, type MarcaEje, TAM } from './escalas';

export function pintaRejilla({ p, caja, op, tema }: Cuadro, { x, y }: Escalas): void {
  if (op.rejilla === false) return;
  for (const mayor of op.menor === false ? [true] : [false, true]) {
    const pts: Pts = [];
    const raya = (a: P2, b: P2): void => void pts.push(a, b, null);
    // On whole pixels a thin line stays thin.
    const nitido = (px: number): number => Math.round(px) + 0.5;
    for (const m of x) if (m.mayor === mayor) raya([nitido(m.px), caja.y0], [nitido(m.px), caja.y1]);
    for (const m of y) if (m.mayor === mayor) raya([caja.x0, nitido(m.px)], [caja.x1, nitido(m.px)]);
    if (pts.length) p.line(pts, { color: mayor ? tema.mayor : tema.menor, width: 1, cap: 'butt' });
  }
}

/** Where the axes run: on 0, or 1 px inside the nearer edge. */
interface Cruce {
  ex: number;
  ey: number;
  /** The horizontal axis itself is in view, or it is out above or below. */
  ejeX: 'dentro' | 'encima' | 'debajo';
}

const sobre = (px: number, lo: number, hi: number): number => (px < lo ? lo + 1 : px > hi ? hi - 1 : px);

export function cruce({ X, Y, caja, op }: Pick<Cuadro, 'X' | 'Y' | 'caja' | 'op'>): Cruce {
  const y = Y(0);
  return {
    ex: op.ejeY === 'borde' ? caja.x0 : sobre(X(0), caja.x0, caja.x1),
    ey: sobre(y, caja.y0, caja.y1),
    ejeX: y < caja.y0 ? 'encima' : y > caja.y1 ? 'debajo' : 'dentro',
  };
}

/** Half the length of a mark. */
const medida = (m: MarcaEje): number => (m.mayor ? 5 : m.texto ? 4 : 2.5);

export function pintaEjes(c: Cuadro, { x, y }: Escalas): void {
  if (c.op.ejes === false) return;
  const { caja, tema, p } = c;
  const { ex, ey } = cruce(c);
  const rayas = { color: tema.eje, width: 1.3, cap: 'butt' } as const;
  p.line([[caja.x0, ey], [caja.x1, ey], null, [ex, caja.y0], [ex, caja.y1]], rayas);
  const marcas: Pts = [];
  for (const m of x) if (Math.abs(m.px - ex) > 1) marcas.push([m.px, ey - medida(m)], [m.px, ey + medida(m)], null);
  for (const m of y) if (Math.abs(m.px - ey) > 1) marcas.push([ex - medida(m), m.px], [ex + medida(m), m.px], null);
  if (marcas.length) p.line(marcas, { ...rayas, width: 1.1 });
}

/** The strips at the left and at the bottom, with the numbers of the axes. */
export function pintaReglas(c: Cuadro, { x, y }: Escalas): void {
  if (!c.op.reglas) return;
  const { W, H, caja, tema, p } = c;
  p.rect(0, 0, caja.x0, H, { fill: tema.papel });
  p.rect(caja.x0, caja.y1, W - caja.x0, H - caja.y1, { fill: tema.papel });
  const rayas: Pts = [[caja.x0, 0], [caja.x0, caja.y1], [W, caja.y1], null];
  for (const m of x) rayas.push([m.px, caja.y1], [m.px, caja.y1 + (m.texto ? 6 : 3)], null);
  for (const m of y) rayas.push([caja.x0 - (m.texto ? 6 : 3), m.px], [caja.x0, m.px], null);
  p.line(rayas, { color: tema.reglaTxt, width: 1, alpha: 0.55, cap: 'butt' });
  const letra = { size: TAM, color: tema.reglaTxt } as const;
  for (const { px, texto } of x) {
    const medio = c.mide(texto, TAM) / 2 + 1;
    if (texto) p.text(Math.min(px, W - medio), caja.y1 + 9, texto, { ...letra, align: 'center', base: 'top' });
  }
  // «−2,00e+6» is wider than the strip
  const ancho = Math.max(...y.map(({ texto }) => (texto ? c.mide(texto, TAM) : 0)));
  const size = TAM * Math.min(1, (caja.x0 - 10) / ancho);
  for (const { px, texto } of y) {
    if (texto && px < caja.y1 - 4) p.text(caja.x0 - 9, px, texto, { ...letra, size, align: 'right' });
  }
}

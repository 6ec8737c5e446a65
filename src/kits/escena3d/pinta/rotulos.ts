import { TORV } from '../../../torv';
import type { Cuadro3D, RotuloEscena } from '../tipos';
import { anchoDeLetra, letra } from './trazos';

/** Writes a text beside an object, when the objects stand. */
export function rotula(
  c: Cuadro3D,
  x: number,
  y: number,
  texto: string | undefined,
  o: Omit<RotuloEscena, 'x' | 'y' | 'texto'>,
): void {
  const cerca = x > -60 && y > -20 && x < c.W + 60 && y < c.H + 20;
  if (texto && cerca) c.rotulos.push({ ...o, x, y, texto });
}

/** The texts of the objects. One that would lie on another, or on a number of the axes, gives way. */
export function pintaRotulos(c: Cuadro3D): void {
  const pedidos = c.rotulos.map((r, i) => {
    const w = anchoDeLetra(c, r.texto, r.size, true, r.italic);
    const medio = r.align === 'left' ? w / 2 : r.align === 'right' ? -w / 2 : 0;
    const p: [number, number] = [r.x + medio, r.y];
    return { clave: String(i), tipo: 'punto' as const, p, w: w + 2, h: r.size + 2, enSitio: true };
  });
  // No memory: the same view always gives the same picture.
  const plan = TORV.VectoresRotulos?.planea(pedidos, { cajas: [...c.cajasEjes] });
  c.rotulos.forEach((r, i) => {
    const [x, y] = plan?.[i]?.c ?? pedidos[i]!.p;
    letra(c, x, y, r.texto, { ...r, align: 'center', bold: true });
  });
}

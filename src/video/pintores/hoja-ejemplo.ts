import { F } from '../kit/escenario';
import { A, type Paleta } from '../kit/paletas';
import { type ParteMat, regionMat } from '../kit/region';
import { ancho, txt } from '../kit/texto';
import type { Caja, Lienzo } from '../tipos';

/** The sheet that several chapters share: three formulas and what they say in words. */
export const DEFINICIONES: readonly ParteMat[] = [
  { def: 'm', val: '5 kg' },
  { def: 'a', val: '9.8 m/s²' },
  { def: 'F', val: 'm·a', res: '49 N' },
];
const LEY = ['La fuerza neta es la masa por la aceleración.', 'Con cinco kilogramos hacen falta 49 newtons.'];

/** Draws it with its origin at a point; answers the boxes of its three formulas and two lines. */
export function hojaEjemplo(
  c: Lienzo,
  ox: number,
  oy: number,
  s = 1,
  o: { P?: Paleta; a?: number; sinRes?: boolean; alfas?: readonly number[] } = {},
): Caja[] {
  const P = o.P ?? A;
  const cajas: Caja[] = [];
  const visible = o.a ?? 1;
  c.save();
  c.translate(ox, oy);
  c.scale(s, s);
  for (const [i, parte] of DEFINICIONES.entries()) {
    const pRes = o.sinRes ? 0 : 1;
    cajas.push(regionMat(c, 40, 50 + 50 * i, parte, { P, pRes, a: visible * (o.alfas?.[i] ?? 1) }).caja);
  }
  for (const [i, una] of LEY.entries()) {
    const letra = { size: 13, w: 400, font: F.serif };
    txt(c, una, 40, 200 + 19 * i, { ...letra, color: P.ink, a: visible * (o.alfas?.[3] ?? 1) });
    cajas.push([36, 191 + 19 * i, ancho(c, una, 13, 400, F.serif) + 8, 18]);
  }
  c.restore();
  return cajas.map(([x, y, w, h]): Caja => [ox + x * s, oy + y * s, w * s, h * s]);
}

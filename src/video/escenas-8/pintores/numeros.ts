import { coma } from '../../../core/comun/texto';
import { type Complejo, modulo } from '../../../core/numerico/complejo';
import { escribeNumero } from '../../../core/unidades/numero';
import { piezasDe } from '../../kit/piezas-de';
import type { Pieza } from '../../kit/tipos';

/** A number as the sheet writes it. */
export const seis = (x: number): string => coma(escribeNumero(x, { sig: 6 }).texto).replace('-', '−');

/** "(9.94 + 0.32i) V" */
export const rectangular = ({ re, im }: Complejo, unidad: string): readonly Pieza[] => [
  { p: '(' },
  { n: seis(re) },
  { op: im < 0 ? '−' : '+' },
  { n: seis(Math.abs(im)) },
  { v: 'i' },
  { p: ')' },
  { u: unidad },
];

/** "9.95∠1.84°" */
export const polar = (z: Complejo): readonly Pieza[] => [
  { n: seis(modulo(z)) },
  { op: '∠' },
  { n: `${seis((Math.atan2(z.im, z.re) * 180) / Math.PI)}°` },
];

/** A name with its index, such as "Z_R1", and a formula of such names. */
export const f = piezasDe;

export const fraccion = (arriba: string, abajo: string): Pieza => ({ frac: [f(arriba), f(abajo)] });
export const inversa = (nombre: string): readonly Pieza[] => [...f(nombre), { sup: [{ n: '−1' }] }];

import { coma, menos } from '../../../core/comun/texto';
import { type Complejo, limpia, modulo } from '../../../core/numerico/complejo';
import { decimal, escalado, prefijoDe } from '../comun/si';
import type { PapelPieza } from '../comun/tipos';
import { dicho } from './normaliza';

interface Magnitud {
  unidad: string;
  nombre: string;
  /** Complex values are written as a modulus and an angle. */
  polar?: true;
  /** What a circuit of a class may have. */
  usual?: readonly [number, number];
}

const OHMIOS: Magnitud = { unidad: 'Ω', nombre: 'ohmios', usual: [1e-3, 1e8] };

const MAGNITUDES: Readonly<Record<PapelPieza, Magnitud>> = {
  R: OHMIOS,
  Z: OHMIOS,
  r: OHMIOS,
  L: { unidad: 'H', nombre: 'henrios', usual: [1e-9, 1e3] },
  C: { unidad: 'F', nombre: 'faradios', usual: [1e-13, 10] },
  V: { unidad: 'V', nombre: 'voltios', polar: true, usual: [1e-6, 1e5] },
  I: { unidad: 'A', nombre: 'amperios', polar: true, usual: [1e-9, 1e4] },
  g: { unidad: 'S', nombre: 'siemens', polar: true },
  k: { unidad: '', nombre: '', polar: true },
  β: { unidad: '', nombre: '', polar: true },
};

const libro = (x: number): string => menos(coma(decimal(x)));

/** A number with so many significant digits, never with an exponent. */
export const cifras = (x: number, n = 4): string => (Number.isFinite(x) ? libro(Number(x.toPrecision(n))) : '—');

function real(x: number, unidad: string): string {
  const { m, e } = escalado(x);
  return unidad ? `${libro(m)} ${prefijoDe(e)}${unidad}` : cifras(x);
}

function rectangular({ re, im }: Complejo, unidad: string): string {
  const e = unidad ? escalado(Math.max(Math.abs(re), Math.abs(im))).e : 0;
  const parte = (x: number): string => cifras(x / 10 ** e);
  const con = unidad ? ` ${prefijoDe(e)}${unidad}` : '';
  const imaginaria = `j${parte(Math.abs(im))}`;
  return re ? `(${parte(re)} ${im < 0 ? '−' : '+'} ${imaginaria})${con}` : `${im < 0 ? '−' : ''}${imaginaria}${con}`;
}

/** A value as a book writes it. */
export function legible(z: Complejo | null | undefined, papel: PapelPieza | null): string {
  if (!z || !Number.isFinite(z.re) || !Number.isFinite(z.im)) return '—';
  const { unidad = '', polar } = papel ? MAGNITUDES[papel] : {};
  const { re, im } = limpia(z);
  if (!im) return real(re, unidad);
  if (!polar) return rectangular({ re, im }, unidad);
  const grados = Math.round((Math.atan2(im, re) * 18000) / Math.PI) / 100;
  return `${real(modulo({ re, im }), unidad)} ∠ ${libro(grados)}°`;
}

const enGrupos = (numero: string): string => numero.replace(/\B(?=(\d{3})+(?!\d))(?<!,\d*)/g, ' ');

/** Whether a value is out of the common for a class, as a wrong prefix makes it; empty when not. */
export function inverosimil(texto: string, z: Complejo, papel: PapelPieza | null): string {
  const magnitud = papel && MAGNITUDES[papel];
  const m = modulo(z);
  if (!magnitud?.usual || !(m > 0) || (m >= magnitud.usual[0] && m <= magnitud.usual[1])) return '';
  const { unidad, nombre, usual } = magnitud;
  const enorme = m > usual[1];
  const simbolo = unidad === 'Ω' ? '(?:Ω|Ω|ohm)' : unidad;
  const duda = new RegExp(`\\d\\s*${enorme ? 'M' : 'm'}${simbolo}`).test(texto)
    ? enorme
      ? '¿Quería m (mili)? La m minúscula es mili (10⁻³) y la M mayúscula es mega (10⁶).'
      : '¿Quería M (mega)? La M mayúscula es mega (10⁶) y la m minúscula es mili (10⁻³).'
    : 'Revise el prefijo.';
  const cuanto = enorme ? enGrupos(cifras(m)) : cifras(m);
  return `«${dicho(texto)}» son ${cuanto} ${nombre}, un valor ${enorme ? 'enorme' : 'diminuto'} para un circuito de clase. ${duda}`;
}

/** A coil or capacitor given by its impedance without the j, which would make a resistor of it; empty when it has one. */
export function sinReactancia(texto: string, tipo: string, z: Complejo, papel: PapelPieza | null): string {
  if (papel !== 'Z' || z.im || !z.re || (tipo !== 'L' && tipo !== 'C')) return '';
  const [quien, im] = tipo === 'L' ? ['una bobina', Math.abs(z.re)] : ['un condensador', -Math.abs(z.re)];
  return `«${dicho(texto)}» no tiene parte imaginaria, y así la pieza cuenta como una resistencia. La impedancia de ${quien} sería ${legible({ re: 0, im }, papel)}.`;
}

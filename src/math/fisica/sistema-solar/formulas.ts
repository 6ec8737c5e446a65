import { pelado } from '../../../core/comun/texto';
import type { P2 } from '../../../kits/plano/tipos';
import { CUERPOS, type CuerpoSolar, SOL } from './cuerpos';

/** CODATA 2018, in m³·kg⁻¹·s⁻². */
export const G = 6.6743e-11;
export const MASA_SOL = SOL.masa;

const quita = (texto: string): string => pelado(texto).trim();

/** The body of a name, with or without its accents. */
export const por = (nombre: string): CuerpoSolar | null => {
  const buscado = quita(nombre);
  return CUERPOS.find((c) => quita(c.nombre) === buscado) ?? null;
};

/** The body that a typed text names, whole or by its beginning. Throws a sentence when it names none, or several. */
export function busca(texto: unknown): CuerpoSolar {
  const t = String(texto ?? '').trim();
  if (!t) throw new Error('Escribe un cuerpo: Tierra, Júpiter, Luna, Titán…');
  const exacto = por(t);
  if (exacto) return exacto;
  const principio = quita(t);
  const [uno, ...mas] = CUERPOS.filter((c) => quita(c.nombre).startsWith(principio));
  if (uno && !mas.length) return uno;
  const nombres = (cuerpos: readonly CuerpoSolar[]): string => cuerpos.map((c) => c.nombre).join(', ');
  throw new Error(
    uno
      ? `«${t}» puede ser ${nombres([uno, ...mas])}.`
      : `No tengo datos de «${t}». Los que hay son: ${nombres(CUERPOS)}.`,
  );
}

/** On a sphere that does not turn, in m/s². */
export const gravedad = (c: CuerpoSolar): number => (G * c.masa) / c.radio ** 2;
export const escape = (c: CuerpoSolar): number => Math.sqrt((2 * G * c.masa) / c.radio);
export const volumen = (c: CuerpoSolar): number => (4 / 3) * Math.PI * c.radio ** 3;
export const densidad = (c: CuerpoSolar): number => c.masa / volumen(c);

export const perihelio = (c: CuerpoSolar): number => c.semieje * (1 - c.excentricidad);
export const afelio = (c: CuerpoSolar): number => c.semieje * (1 + c.excentricidad);

/** The third law round the Sun: years from astronomical units, and back. */
export const periodoKepler = (a: number): number => Math.sqrt(a ** 3);
export const semiejeKepler = (T: number): number => Math.cbrt(T * T);

export const peso = (masaKg: number, c: CuerpoSolar): number => masaKg * gravedad(c);
/** How high who jumps h on the Earth would jump there. */
export const salto = (h: number, c: CuerpoSolar): number => (h * gravedad(por('Tierra')!)) / gravedad(c);

/** The orbit in m, with the central body at the origin; it begins at the nearest point. */
export function elipse(c: CuerpoSolar, n = 180): P2[] {
  const { semieje: a, excentricidad: e } = c;
  const b = a * Math.sqrt(1 - e * e);
  const pasos = n || 180;
  return Array.from({ length: pasos + 1 }, (_, i) => {
    const t = (2 * Math.PI * i) / pasos;
    return [a * (Math.cos(t) - e), b * Math.sin(t)];
  });
}

/** Where the body is so many days after its nearest point, if it were seen to advance evenly from the centre. */
export function posicion(c: CuerpoSolar, dias: number): P2 {
  const { semieje: a, excentricidad: e, periodo } = c;
  const t = periodo ? (2 * Math.PI * dias) / periodo : 0;
  const r = (a * (1 - e * e)) / (1 + e * Math.cos(t));
  return [r * Math.cos(t), r * Math.sin(t)];
}

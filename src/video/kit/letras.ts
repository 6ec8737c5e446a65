import type { Lienzo } from '../tipos';
import { F } from './escenario';

/** How letters look; all optional. */
export interface Letra {
  size?: number;
  /** Weight. */
  w?: number;
  /** For instance italic. */
  style?: string;
  /** A family of `F`. */
  font?: string;
  /** Room between letters, in sizes of them. */
  espacio?: number;
}

export const letra = ({ size = 18, w = 500, style, font = F.sans }: Letra): string =>
  `${style ? `${style} ` : ''}${w} ${size}px ${font}`;

/*
 * Small raised and lowered signs are in few typefaces. They are written as their own sign, smaller and moved, so that
 * they look alike everywhere.
 */
const BAJAS = '₀₁₂₃₄₅₆₇₈₉₊₋₌ₐₑₕᵢⱼₖₗₘₙₒₚᵣₛₜᵤᵥₓ';
const BAJAS_DE = '0123456789+−=aehijklmnoprstuvx';
const ALTAS = '⁰¹²³⁴⁵⁶⁷⁸⁹⁺⁻⁼ⁿⁱ';
const ALTAS_DE = '0123456789+−=ni';
const CHICAS = new RegExp(`([${BAJAS}]+)|([${ALTAS}]+)`, 'g');

/** A part of a line that is written in one go: `sube` is how far it is raised, in sizes of the letters. */
export interface Corrida {
  s: string;
  sube: number;
}

const pasa = (s: string, de: string, a: string): string => [...s].map((x) => a[de.indexOf(x)]!).join('');

/** A line cut where its letters change size; one piece for nearly every text. */
export function corridas(s: string): Corrida[] {
  const salen: Corrida[] = [];
  let fin = 0;
  for (const hallada of s.matchAll(CHICAS)) {
    const [todo, baja] = hallada;
    if (hallada.index > fin) salen.push({ s: s.slice(fin, hallada.index), sube: 0 });
    salen.push(baja ? { s: pasa(todo, BAJAS, BAJAS_DE), sube: -0.16 } : { s: pasa(todo, ALTAS, ALTAS_DE), sube: 0.34 });
    fin = hallada.index + todo.length;
  }
  if (fin < s.length || !salen.length) salen.push({ s: s.slice(fin), sube: 0 });
  return salen;
}

const CHICA = 0.66;

/** Sets the letters for a piece of a line. */
export function pon(c: Lienzo, l: Letra, { sube }: Corrida): void {
  c.font = letra(sube ? { ...l, size: (l.size ?? 18) * CHICA } : l);
  if (l.espacio) c.letterSpacing = `${l.espacio * (l.size ?? 18)}px`;
}

const medidos = new Map<string, number>();

/** Width of a line in units of the drawing. Each text is measured once. */
export function anchoDe(c: Lienzo, s: string, l: Letra): number {
  const clave = `${letra(l)}|${l.espacio ?? ''}|${s}`;
  let w = medidos.get(clave);
  if (w === undefined) {
    c.save();
    w = 0;
    for (const una of corridas(s)) {
      pon(c, l, una);
      w += c.measureText(una.s).width;
    }
    c.restore();
    if (medidos.size > 5000) medidos.clear();
    medidos.set(clave, w);
  }
  return w;
}

/** Fonts that arrive late change every width. */
export const olvidaAnchos = (): void => medidos.clear();

import { punto } from '../../../core/comun/texto';
import { type Complejo, escala, limpia } from '../../../core/numerico/complejo';
import { recuerda } from '../../../core/unidades/memo';
import { exponenteDe } from '../comun/si';

/** A value text that is a plain number with its unit. */
export interface LiteralValor {
  forma: 'real' | 'imag' | 'complejo' | 'fasor';
  /** Parts as written, with a decimal point. */
  re: string;
  im: string;
  mag: string;
  ang: string;
  pref: string;
  base: string;
  si: Complejo;
}

const OHMIO = 'Ω';
const NUM = String.raw`\d+(?:[.,]\d+)?`;
const UNIDAD = String.raw`(?:\s*(?<pref>[pnumkMGµμ])?(?<base>Ω|Ω|[Oo]hm(?:ios?|s)?|V|A|F|H|S|W))?`;
const rx = (cuerpo: string): RegExp => new RegExp(`^${cuerpo}$`, 'u');

/** By what they read; an expression is none of them. */
const RX_LIT: readonly (readonly [LiteralValor['forma'], RegExp])[] = [
  ['real', rx(String.raw`(?<re>[-+]?\s*${NUM})${UNIDAD}`)],
  ['imag', rx(String.raw`(?<im>[-+]?\s*(?:${NUM})?)\s*[ij]${UNIDAD}`)],
  ['complejo', rx(String.raw`\(\s*(?<re>[-+]?\s*${NUM})\s*(?<im>[-+]\s*(?:${NUM})?)\s*[ij]\s*\)${UNIDAD}`)],
  ['fasor', rx(String.raw`(?<mag>${NUM})${UNIDAD}\s*∠\s*(?<ang>[-+]?\s*${NUM})\s*°?`)],
  ['fasor', rx(String.raw`(?<mag>${NUM})\s*∠\s*(?<ang>[-+]?\s*${NUM})\s*°?${UNIDAD}`)],
];

/** Spaces and signs as a keyboard writes them. */
const llano = (texto: string): string =>
  texto
    .replace(/[\u00a0\u202f\u2009]/g, ' ')
    .replace(/[−–]/g, '-')
    .trim();

const numeral = (escrito = ''): string => punto(escrito.replace(/[\s+]/g, ''));
/** The 1 that nobody writes before i. */
const deImaginaria = (escrito?: string): string => {
  const n = numeral(escrito);
  return escrito === undefined || /\d/.test(n) ? n : `${n}1`;
};

const enRad = (grados: number): number => (grados * Math.PI) / 180;

/** A drawing asks for the same values with each of its frames. */
const lee = recuerda((texto): Readonly<LiteralValor> | null => {
  const t = llano(texto);
  for (const [forma, patron] of RX_LIT) {
    const g = patron.exec(t)?.groups;
    if (!g) continue;
    const [re, im, mag, ang] = [numeral(g.re), deImaginaria(g.im), numeral(g.mag), numeral(g.ang)];
    const pref = g.pref ?? '';
    const giro = enRad(Number(ang));
    const z =
      forma === 'fasor'
        ? limpia({ re: Number(mag) * Math.cos(giro), im: Number(mag) * Math.sin(giro) })
        : { re: Number(re), im: Number(im) };
    const base = !g.base || /^[VAFHSW]$/.test(g.base) ? (g.base ?? '') : OHMIO;
    return { forma, re, im, mag, ang, pref, base, si: escala(z, 10 ** (exponenteDe(pref) ?? 0)) };
  }
  return null;
});

/** Null for a name or an expression. */
export const leeLiteral = (texto: string | null | undefined): Readonly<LiteralValor> | null => lee(String(texto ?? ''));

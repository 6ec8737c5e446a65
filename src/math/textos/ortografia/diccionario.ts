import { isUnit } from '../../../core/unidades/lee';
import { empiezaFrase, esLetra, LET, pareceDireccion } from './letras';

/** A word that a dictionary can be asked about. */
export interface Palabra {
  a: number;
  b: number;
  p: string;
  /** It begins a sentence: its capital says nothing. */
  inicio: boolean;
}

const ELEMENTOS = new Set(
  `He Li Be Ne Na Mg Al Si Cl Ar Ca Sc Ti Cr Mn Fe Co Ni Cu Zn Ga Ge As Se Br Kr Rb Sr Zr Nb Mo Tc Ru Rh Pd Ag Cd In Sn Sb Te
   Xe Cs Ba La Ce Pr Nd Pm Sm Eu Gd Tb Dy Ho Er Tm Yb Lu Hf Ta Re Os Ir Pt Au Hg Tl Pb Bi Po At Rn Fr Ra Ac Th Pa Np Pu Am
   Cm Bk Cf Es Fm Md No Lr Rf Db Sg Bh Hs Mt Ds Rg Cn Nh Fl Mc Lv Ts Og`.split(/\s+/),
);

const PALABRA = new RegExp(`[${LET}]{2,}`, 'g');
/** A name, a command, a label or an amount goes on before the word, or after it. */
const ANTES = /[\d_\\#@$&]/;
const DESPUES = /[\d_(]/;

function vale(t: string, a: number, b: number, p: string): boolean {
  if (/\p{Lu}/u.test(p.slice(1)) || ANTES.test(t[a - 1] ?? '') || DESPUES.test(t[b] ?? '')) return false;
  if ((t[a - 1] === '.' && esLetra(t[a - 2])) || (t[b] === '.' && esLetra(t[b + 1]))) return false;
  return !ELEMENTOS.has(p) && !isUnit(p) && !pareceDireccion(t, a);
}

/** The words of a text that are worth asking a dictionary about: no symbols, names of variables or addresses. */
export const palabras = (t: string): Palabra[] =>
  Array.from(t.matchAll(PALABRA), ({ 0: p, index: a }) => ({ a, b: a + p.length, p }))
    .filter(({ a, b, p }) => vale(t, a, b, p))
    .map((w) => ({ ...w, inicio: empiezaFrase(t, w.a) }));

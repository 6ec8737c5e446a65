import { Estadistica, type Ley, type Soporte } from '../../math/estadistica/distribuciones';
import { LabRegion } from '../../regions/lab';
import type { EstadisticaLab } from '.';
import { claveDeLey, leyDe } from './parametros';
import type { Fam } from './siembra';

const { cif, cifTex } = LabRegion;

/** One comma between digits and nothing else: nobody can tell what was meant. */
const DUDOSO = /^[-−+]?\d+,\d+$/;

/** The numbers of a list of data. */
export function datosDe(lab: EstadisticaLab, k: 'datos'): number[] {
  const texto = lab.val(k).trim();
  if (DUDOSO.test(texto)) {
    throw new Error(
      `«${texto}»: ¿es un dato con coma decimal o dos datos? Escribe el decimal con punto (1.5), o separa los datos con punto y coma o espacios (1; 5).`,
    );
  }
  return lab.lista(k, false, lab.unidadDeLista(k) || undefined);
}

export interface LeyElegida {
  clave: string;
  d: Ley;
  pars: number[];
}

/** The law of a tab with its parameters; throws what is wrong with them. */
export function leyElegida(lab: EstadisticaLab, fam: Fam): LeyElegida {
  const d = leyDe(lab, fam);
  const pars = d.p.map((_, j) => lab.numero(fam.par[j]!));
  const mal = Estadistica.valida(d, pars);
  if (mal) throw new Error(mal);
  return { clave: claveDeLey(lab, fam), d, pars };
}

const extremo = (x: number): string => (Number.isFinite(x) ? cif(x, 6) : x > 0 ? '∞' : '−∞');

/** The ends of an interval; beside decimal commas a semicolon parts them. */
const extremos = (a: string, b: string): string => `${a}${`${a}${b}`.includes(',') ? ';' : ','}\u00a0${b}`;

/** A class of grouped data, which holds its end only if it is the last one. */
export const claseTxt = (a: number, b: number, ultima: boolean, cifras?: number): string =>
  `[${extremos(cif(a, cifras), cif(b, cifras))}${ultima ? ']' : ')'}`;

/** Which values a law takes. */
export function texSoporte([lo, hi]: Soporte, disc = false): string {
  if (disc) {
    return hi === Number.POSITIVE_INFINITY
      ? `los enteros desde ${extremo(lo)} en adelante`
      : `los enteros de ${extremo(lo)} a ${extremo(hi)}`;
  }
  return `${Number.isFinite(lo) ? '[' : '('}${extremos(extremo(lo), extremo(hi))}${Number.isFinite(hi) ? ']' : ')'}`;
}

/** Why a moment is a dash. */
export const porQueNoHay = ({ nombre }: Ley, v: number, que: string): string =>
  Math.abs(v) === Number.POSITIVE_INFINITY
    ? `La ${nombre} con estos parámetros tiene ${que} INFINITA: la integral no converge, así que se escribe una raya y no un número.`
    : `La ${nombre} con estos parámetros NO tiene ${que}: la integral que la define no converge. Se escribe una raya, nunca un cero.`;

/** What a drawing leaves out at each end; and how many times its middle half a heavy tail may reach beyond that half. */
const [COLA, VECES] = [0.0015, 6];

/** The part of the axis where a law has nearly all its mass. */
export function dondeEsta(d: Ley, pars: readonly number[]): [lo: number, hi: number] {
  const q = (p: number): number => Estadistica.cuantil(d, pars, p);
  const [q1, q3] = [q(0.25), q(0.75)];
  const lejos = VECES * Math.max(q3 - q1, d.disc ? 1 : 0);
  const [s0, s1] = Estadistica.soporte(d, pars);
  return [Math.max(s0, q(COLA), q1 - lejos), Math.min(s1, q(1 - COLA), q3 + lejos)];
}

/** The name of an end of an interval stands outside it. */
export const alLado = (izquierda: boolean) =>
  ({ dx: izquierda ? -9 : 9, dy: 11, align: izquierda ? 'right' : 'left' }) as const;

export interface Cuantil {
  q: number;
  /** The place among the data, where the method has one. */
  pos?: number;
  texto?: string;
  tex?: string;
}

const mediana = (v: readonly number[]): number => {
  const m = v.length >> 1;
  return v.length % 2 ? v[m]! : (v[m - 1]! + v[m]!) / 2;
};

function deTukey(s: readonly number[], p: number): Cuantil {
  if (p === 0.5) return { q: mediana(s) };
  const medio = s.length >> 1;
  const mitad = p < 0.5 ? s.slice(0, medio) : s.slice(s.length - medio);
  const sin = s.length % 2 ? '(sin el dato central) ' : '';
  return {
    q: mediana(mitad),
    texto: `mediana de la mitad ${p < 0.5 ? 'inferior' : 'superior'} ${sin}`.trim(),
    tex: `\\{${mitad.map((x) => cifTex(x)).join(', ')}\\}`,
  };
}

/** The quantile p of data in order: by their place among them, or as the median of a half. */
export function cuantil(s: readonly number[], p: number, met: string): Cuantil {
  const n = s.length;
  if (n === 0) return { q: Number.NaN };
  if (n === 1) return { q: s[0]!, texto: 'un solo dato' };
  if (met === 'tukey') return deTukey(s, p);
  const deMas = met === 'pos';
  const h = deMas ? (n + 1) * p : (n - 1) * p + 1;
  const formula = deMas ? `(${n} + 1) \\cdot ${cifTex(p)}` : `(${n} - 1) \\cdot ${cifTex(p)} + 1`;
  const letras = deMas ? '(n + 1)\\,p' : '(n - 1)\\,p + 1';
  const pos = `\\text{pos} = ${letras} = ${formula} = ${cifTex(h)}`;
  const [lo, hi] = [Math.floor(h), Math.ceil(h)];
  const entero = lo < 1 ? 1 : hi > n ? n : lo === hi ? lo : null;
  if (entero !== null) {
    const q = s[entero - 1]!;
    return { q, pos: h, tex: `${pos}\\ \\Rightarrow\\ x_{(${entero})} = ${cifTex(q)}` };
  }
  const [a, b] = [s[lo - 1]!, s[hi - 1]!];
  const q = a + (h - lo) * (b - a);
  const parte = cifTex(h - lo, 4);
  return {
    q,
    pos: h,
    tex: `${pos}\\ \\Rightarrow\\ x_{(${lo})} + ${parte}\\,(x_{(${hi})} - x_{(${lo})}) = ${cifTex(a)} + ${parte} \\cdot ${b < a ? `(${cifTex(b - a)})` : cifTex(b - a)} = ${cifTex(q)}`,
  };
}

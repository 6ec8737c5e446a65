import { CONJUNTOS, type Conjunto } from '../../datos/conjuntos-regresion';
import { type Ajuste, type Fallo, Regresion } from '../../math/estadistica/regresion';
import { TexFmt } from '../../math/formulas/texfmt';
import { LabRegion, type Ventana } from '../../regions/lab';
import { colores, leePares, type Pares } from '../comun';
import type { RegresionLab } from '.';

const { cif, cifTex, tok } = LabRegion;

/** Those of every laboratory, and four more for curves side by side. */
export const paleta = () => ({
  ...colores(),
  vio: tok('--torv-serie-5', '#8659d9'),
  cian: tok('--torv-serie-7', '#3399cc'),
  rosa: tok('--torv-serie-8', '#db3e8b'),
});
export type Paleta = ReturnType<typeof paleta>;

/** The pairs, whose lines the hand then finds again. */
export function datos(lab: RegresionLab): Pares {
  const D = leePares(lab, lab.val('pares'));
  lab._mapa = D.mapa;
  lab.enColumnas('pares');
  return D;
}

/** The set that was chosen, while its data are as published. */
export const conjunto = (lab: RegresionLab): Conjunto | null => {
  const elegido = lab.val('ejemplo');
  return elegido === '' ? null : (CONJUNTOS[Number(elegido)] ?? null);
};

const MAX_GRADO = 8;

export interface Ajustado {
  D: Pares;
  aj: Ajuste | Fallo;
  g: number;
}

/** The fit of the chosen model, or why there is none. */
export function ajusteDe(lab: RegresionLab): Ajustado {
  const D = datos(lab);
  const modelo = lab.val('modelo') || 'lineal';
  const g = modelo === 'polinomica' ? lab.entero('grado') : 2;
  if (!(g >= 1 && g <= MAX_GRADO)) throw new Error(`El grado del polinomio va de 1 a ${MAX_GRADO}.`);
  const desde = lab.mano.mueve && lab._ultimo?.modelo === modelo ? lab._ultimo.coef : undefined;
  const aj = Regresion.ajustar(modelo, D.x, D.y, { grado: g, real: lab.val('real') !== '0', ...(desde && { desde }) });
  lab._ultimo = 'error' in aj ? null : { modelo, coef: aj.coef };
  return { D, g, aj };
}

/** «polinómico de grado 3» */
export const nombreModelo = (id: string, grado?: number | null): string =>
  `${Regresion.MOD[id]?.nombre ?? id}${id === 'polinomica' && grado ? ` de grado ${grado}` : ''}`;

/** A number added to what stands before it: « + 3», « - 2». */
export const sumando = (x: number, cifras = 6): string => ` ${x < 0 ? '-' : '+'} ${cifTex(Math.abs(x), cifras)}`;

/** The same with what it multiplies. */
const mas = (c: number, tex = '', n = 5): string => sumando(c, n) + tex;

/** x less a number, its sign resolved. */
const menos = (v: string, c: number, n = 5): string => (c === 0 ? v : `\\left(${v}${mas(-c, '', n)}\\right)`);

/** The fitted equation with its numbers. */
export function ecuacion(aj: Ajuste): string {
  const [a = 0, b = 0, c = 0, d = 0] = aj.coef;
  const n = (x: number): string => cifTex(x, 5);
  const exponente = (x: number): string => `${n(x)}\\,x`;
  switch (aj.id) {
    case 'lineal':
      return `\\hat{y} = ${n(a)}${mas(b, '\\,x')}`;
    case 'polinomica': {
      const { centro, coefU } = aj;
      if (aj.enU && centro && coefU) {
        return `\\hat{y} = ${TexFmt.poli(coefU, 'u', { asc: true, cifras: 5 })},\\quad u = \\frac{x${mas(-centro.x0)}}{${n(centro.esc)}}`;
      }
      return `\\hat{y} = ${polinomio(aj.coef)}`;
    }
    case 'exponencial':
      return `\\hat{y} = ${n(a)}\\,e^{${exponente(b)}}`;
    case 'potencial':
      return `\\hat{y} = ${n(a)}\\,x^{${n(b)}}`;
    case 'logaritmica':
      return `\\hat{y} = ${n(a)}${mas(b, '\\,\\ln x')}`;
    case 'hiperbolica':
      return `\\hat{y} = ${n(a)} ${b < 0 ? '-' : '+'} ${n(Math.abs(b))} \\cdot \\frac{1}{x}`;
    case 'logistica':
      return `\\hat{y} = \\frac{${n(a)}}{1 + e^{-${TexFmt.par(b, 5)}\\,${menos('x', c)}}}`;
    case 'sinusoidal':
      return `\\hat{y} = ${n(a)}\\,\\operatorname{sen}\\left(${n(b)}\\,x${c === 0 ? '' : mas(c)}\\right)${d === 0 ? '' : mas(d)}`;
    default:
      return '';
  }
}

/** A coefficient of 10⁻¹³ counts where x is large. */
function polinomio(coef: readonly number[]): string {
  const terminos = coef
    .map((c, i) => [c, i === 0 ? '' : i === 1 ? 'x' : `x^{${i}}`] as const)
    .filter(([c]) => c !== 0)
    .reverse();
  const uno = ([c, x]: readonly [number, string]): string =>
    Math.abs(c) === 1 && x ? x : `${cifTex(Math.abs(c), 5)}${x && `\\,${x}`}`;
  return terminos.map((t, i) => (i === 0 ? (t[0] < 0 ? '-' : '') : t[0] < 0 ? ' - ' : ' + ') + uno(t)).join('') || '0';
}

const extremos = (v: readonly number[]): [number, number] => [
  v.reduce((a, b) => Math.min(a, b), Infinity),
  v.reduce((a, b) => Math.max(a, b), -Infinity),
];

/** The window of some data, with a share of their width and height around them. */
export function vistaDe(xs: readonly number[], ys: readonly number[], mx = 0.1, my = 0.14): Ventana {
  const [[x0, x1], [y0, y1]] = [extremos(xs), extremos(ys)];
  const [rx, ry] = [x1 - x0 || Math.abs(x0) || 1, y1 - y0 || Math.abs(y0) || 1];
  return { x0: x0 - rx * mx, x1: x1 + rx * mx, y0: y0 - ry * my, y1: y1 + ry * my };
}

/** Whether a window shows another: all of it but a rim, and not too small. */
export function cabeBien(nueva: Ventana, en: Ventana): boolean {
  return (['x', 'y'] as const).every((eje) => {
    const [a, b, A, B] = [nueva[`${eje}0`], nueva[`${eje}1`], en[`${eje}0`], en[`${eje}1`]];
    const rim = 0.05 * (B - A);
    return a >= A - rim && b <= B + rim && b - a >= 0.5 * (B - A);
  });
}

/** Steps in which a hand writes its points: a thousandth of the cloud, in round numbers. */
export function pasosDe({ x, y }: Pares): [rx: number, ry: number] {
  const paso = (v: readonly number[]): number => {
    const [lo, hi] = extremos(v);
    const ancho = hi - lo || Math.abs(lo) || 1;
    return 10 ** (Math.floor(Math.log10(ancho)) - 2);
  };
  return [paso(x), paso(y)];
}

/** A stick from 0 to each value, all of them one line: thousands of objects would take their time. */
export const palos = (x: readonly number[], y: readonly number[]): ([number, number] | null)[] =>
  x.flatMap((v, i) => [[v, 0], [v, y[i]!], null] as ([number, number] | null)[]);

export const porciento = (x: number, n = 3): string => `${cif(100 * x, n)} %`;

/** A probability that nobody reads to its last digit. */
export const valorP = (p: number): string => (Number.isNaN(p) ? '—' : p < 1e-4 ? '< 0,0001' : cif(p, 3));

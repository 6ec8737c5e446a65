import { Financiera } from '../../math/estadistica/financiera';
import type { ClaveLab } from '../../regions/lab/tipos';
import type { FinancieraLab } from '.';
import type { meta } from './meta';

const MAX_TASA = 1e6;

type Clave = ClaveLab<typeof meta>;

/** A rate in per cent: 5, «5 %» and a 5 % of the sheet are the same. */
export function tasa(lab: FinancieraLab, k: Clave): number;
export function tasa(lab: FinancieraLab, k: Clave, opcional: true): number | null;
export function tasa(lab: FinancieraLab, k: Clave, opcional = false): number | null {
  if (lab.val(k).trim() === '%') throw new Error(`«${lab.rotDe(k)}» solo tiene el signo %: escribe el número.`);
  const p = lab.numeroEn(k, '%', opcional);
  if (p !== null && Math.abs(p) > MAX_TASA) {
    throw new Error(`«${lab.rotDe(k)}»: una tasa de más de un millón por ciento no es una tasa. Revisa el dato.`);
  }
  return p;
}

const DE_TIEMPO: Readonly<Record<string, string>> = {
  anos: 'yr',
  meses: 'mes',
  quincenas: 'quincena',
  semanas: 'semana',
  dias: 'd',
  dias360: 'd',
};

/** A time in the unit of its selector, of which there are `k` a year; «18 meses» is brought to it. */
export function tiempoEn(lab: FinancieraLab, clave: Clave, unidad: string, k: number): number | null {
  const suya = DE_TIEMPO[unidad];
  if (suya) return lab.numeroEn(clave, suya, true);
  // a quarter has no unit of its own; a bare number is the same in any
  const [meses, anos] = [lab.numeroEn(clave, 'mes', true), lab.numeroEn(clave, 'yr', true)];
  return meses === null || meses === anos ? meses : (meses * k) / 12;
}

/** A rate of any kind, in per cent, as that of one of m periods a year. */
export function porPeriodo(p: number, clase: string, m: number): number {
  const x = p / 100;
  const i = clase === 'periodica' ? x : clase === 'efectiva' ? Financiera.tasas.periodicaDeEfectiva(x, m) : x / m;
  if (!(i > -1)) throw new Error('Con esa tasa no se puede capitalizar (1 + i debe ser positivo).');
  return i;
}

/** And back: the rate of a period as one of that kind. */
export const deClase = (i: number, clase: string, m: number): number =>
  clase === 'periodica' ? i : clase === 'efectiva' ? Financiera.tasas.efectivaDePeriodica(i, m) : i * m;

/** What is said of a time that comes out below zero, whatever the kind of interest. */
export const avisoDeAntes = (t: number, busca: string | undefined): string =>
  busca === 'el tiempo t' && t < 0
    ? 'El tiempo sale negativo: a esa tasa el capital no llega nunca a ese montante, solo lo habría valido antes. Revisa los datos.'
    : '';

export const NOMBRE_CLASE: Readonly<Record<string, string>> = {
  nominal: 'nominal anual',
  efectiva: 'efectiva anual',
  periodica: 'del periodo',
};

import { coma, menos } from '../../core/comun/texto';
import { conDecimales } from '../../kits/coma-decimal';
import { Financiera } from '../../math/estadistica/financiera';
import { TexFmt } from '../../math/formulas/texfmt';
import { LabRegion } from '../../regions/lab';

const { moneda } = Financiera;
export const { cifTex: ntex } = LabRegion;

/** Amounts beyond these are written as other numbers are. */
const [MEDIO_CENTIMO, ENORME] = [0.005, 1e15];

/** A number without zeros at its end: with ten digits, or with so many decimals. */
export function nnum(x: number, decimales?: number): string {
  if (!Number.isFinite(x)) return '—';
  const texto = decimales === undefined ? String(Number(x.toPrecision(10))) : x.toFixed(decimales);
  const corto = texto.includes('.') && !texto.includes('e') ? texto.replace(/\.?0+$/, '') : texto;
  return menos(coma(corto === '-0' ? '0' : corto));
}

/** In formulas: what is raised to a power, which needs parentheses round a power of ten. */
export const base = (x: number, n = 8): string => TexFmt.base(ntex(x, n));
export const ptex = (tasa: number, n = 6): string => `${ntex(100 * tasa, n)}\\,\\%`;
export const mtex = (x: number): string =>
  Math.abs(x) >= ENORME || !Number.isFinite(x) || (x !== 0 && Math.abs(x) < MEDIO_CENTIMO)
    ? ntex(x)
    : conDecimales(moneda(x), '{,}').replace('−', '\\text{−}').replaceAll('\u202f', '\\,');

/** Amounts after an operator. */
export const mpar = (x: number): string => (x < 0 ? `(${mtex(x)})` : mtex(x));

const NOMBRES: Readonly<Record<string, readonly [uno: string, varios: string]>> = {
  anos: ['año', 'años'],
  semestres: ['semestre', 'semestres'],
  cuatrimestres: ['cuatrimestre', 'cuatrimestres'],
  trimestres: ['trimestre', 'trimestres'],
  bimestres: ['bimestre', 'bimestres'],
  meses: ['mes', 'meses'],
  quincenas: ['quincena', 'quincenas'],
  semanas: ['semana', 'semanas'],
  dias: ['día', 'días'],
  dias360: ['día (año de 360)', 'días (año de 360)'],
};
export const nombreUnidad = (unidad: string): string => NOMBRES[unidad]?.[1] ?? unidad;

/** «1 año», «3 meses». */
export const duracion = (x: number, unidad = 'anos', decimales = 4): string =>
  `${nnum(x, decimales)} ${x === 1 ? (NOMBRES[unidad]?.[0] ?? unidad) : nombreUnidad(unidad)}`;

/** The labels of what was left blank. */
const blancos = (datos: readonly (readonly [valor: number | null, rot: string])[]): string[] =>
  datos.filter(([v]) => v === null).map(([, rot]) => rot);

/** Stops where more than one value was left blank. */
export function unoSolo(datos: readonly (readonly [valor: number | null, rot: string])[]): string | undefined {
  const faltan = blancos(datos);
  if (faltan.length <= 1) return faltan[0];
  throw new Error(
    `Deja en blanco SOLO el dato que quieres despejar: ahora hay ${faltan.length} en blanco (${faltan.join(', ')}).`,
  );
}

/** The times of a table: whole steps below the end, and the end itself. */
export function tiempos(t: number, filas: number): number[] {
  if (!(t > 0)) return t === 0 ? [0] : [0, t];
  const paso = Math.max(1, Math.ceil(t / filas));
  const enteros = Array.from({ length: Math.ceil(t / paso - 1e-9) }, (_, i) => i * paso);
  return [...enteros, t];
}

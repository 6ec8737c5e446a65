import { coma, conPrefijo } from './numeros';

export interface ColorBanda {
  id: string;
  nombre: string;
  css: string;
  cifra?: number;
  mult?: number;
  /** In percent. */
  tol?: number;
}

export type PapelBanda = 'cifra' | 'mult' | 'tol';

/** The code of IEC 60062; the first ten are the digits in their order. */
export const COLORES: readonly ColorBanda[] = [
  { id: 'negro', nombre: 'negro', css: '#1b1b1b', cifra: 0, mult: 1 },
  { id: 'marron', nombre: 'marrón', css: '#7a4419', cifra: 1, mult: 10, tol: 1 },
  { id: 'rojo', nombre: 'rojo', css: '#d0222a', cifra: 2, mult: 100, tol: 2 },
  { id: 'naranja', nombre: 'naranja', css: '#ef7d14', cifra: 3, mult: 1e3, tol: 0.05 },
  { id: 'amarillo', nombre: 'amarillo', css: '#f5d21f', cifra: 4, mult: 1e4, tol: 0.02 },
  { id: 'verde', nombre: 'verde', css: '#2a8f3c', cifra: 5, mult: 1e5, tol: 0.5 },
  { id: 'azul', nombre: 'azul', css: '#2358c4', cifra: 6, mult: 1e6, tol: 0.25 },
  { id: 'violeta', nombre: 'violeta', css: '#8a3fb0', cifra: 7, mult: 1e7, tol: 0.1 },
  { id: 'gris', nombre: 'gris', css: '#8b8f94', cifra: 8, mult: 1e8, tol: 0.01 },
  { id: 'blanco', nombre: 'blanco', css: '#fafafa', cifra: 9, mult: 1e9 },
  { id: 'dorado', nombre: 'dorado', css: '#c9a227', mult: 0.1, tol: 5 },
  { id: 'plateado', nombre: 'plateado', css: '#b8bfc6', mult: 0.01, tol: 10 },
  { id: 'rosa', nombre: 'rosa', css: '#ee8fb1', mult: 0.001 },
];

const POR_ID: ReadonlyMap<string, ColorBanda> = new Map(COLORES.map((c) => [c.id, c]));
export const colorDe = (id: string): ColorBanda | undefined => POR_ID.get(id);

export const papelesBandas = (n: number): PapelBanda[] => [...Array<PapelBanda>(n - 2).fill('cifra'), 'mult', 'tol'];
export const coloresPara = (papel: PapelBanda): ColorBanda[] => COLORES.filter((c) => c[papel] !== undefined);

export type Bandas = { bandas: string[]; n: number; tol: number; error?: undefined } | { error: string };

const cerca = (a: number, b: number, e: number): boolean => Math.abs(a - b) <= e;

/** The colours of a resistance. */
export function bandasDe(R: number, cuantas?: number, tolerancia?: number | null): Bandas {
  const n = cuantas === 5 ? 5 : 4;
  const cifras = n - 2;
  const tol = tolerancia ?? (n === 5 ? 1 : 5);
  const deTol = COLORES.find((c) => c.tol !== undefined && cerca(c.tol, tol, 1e-12));
  if (!deTol) return { error: `La tolerancia ±${coma(tol)} % no tiene color en la norma.` };
  if (!(R > 0) || !Number.isFinite(R)) return { error: 'Solo una resistencia positiva tiene código de colores.' };
  for (let k = -3; k <= 9; k++) {
    const c = R / 10 ** k;
    const entero = Math.round(c);
    if (!cerca(c, entero, 1e-9 * Math.max(1, c)) || String(entero).length !== cifras || entero === 0) continue;
    const mult = COLORES.find((x) => x.mult !== undefined && cerca(Math.log10(x.mult), k, 1e-9));
    if (mult) return { bandas: [...[...String(entero)].map((d) => COLORES[Number(d)]!.id), mult.id, deTol.id], n, tol };
  }
  const { numero, prefijo } = conPrefijo(R);
  const consejo = n === 4 ? ' (dos cifras: pruebe con 5)' : '';
  return { error: `${coma(numero, 6)} ${prefijo}Ω no se escribe con ${n} bandas${consejo}.` };
}

const FALTA: Record<PapelBanda, string> = {
  cifra: 'no es una cifra',
  mult: 'no es un multiplicador',
  tol: 'no es una tolerancia',
};

/** The resistance that colours say. */
export function valorDeBandas(
  ids: readonly string[],
): { R: number; tol: number; error?: undefined } | { error: string } {
  if (ids.length !== 4 && ids.length !== 5) return { error: 'Una resistencia lleva 4 o 5 bandas.' };
  const papeles = papelesBandas(ids.length);
  const leidas: number[] = [];
  for (const [i, id] of ids.entries()) {
    const c = colorDe(id);
    if (!c) return { error: `Color desconocido: ${id}` };
    const v = c[papeles[i]!];
    if (v === undefined) return { error: `El ${c.nombre} ${FALTA[papeles[i]!]}.` };
    leidas.push(v);
  }
  const [mult, tol] = leidas.splice(-2) as [number, number];
  return { R: Number((Number(leidas.join('')) * mult).toPrecision(12)), tol };
}

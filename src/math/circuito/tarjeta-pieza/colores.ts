/*
 * Translates a resistance into the colours of 4 or 5 bands and back, with one table of colours for
 * both ways. Bands go digits first, then multiplier, then tolerance: `bandasDe` writes them in
 * that order and `valorDeBandas` reads them by the roles of `papelesBandas`. What cannot be
 * translated comes back as an `error` text and is not thrown.
 */
import {
  COLORES_RESISTENCIA,
  type ColorResistencia,
  diceColor,
  type PapelBanda as Papel,
} from '../../../datos/resistencias';
import { coma, conPrefijo } from './numeros';

export type PapelBanda = Exclude<Papel, 'tc'>;

/** A band as the card speaks of it: one is dorada, not of oro. */
export type ColorBanda = ColorResistencia & { css: string };

/**
 * `bandasDe` takes a digit as an index into this list, so the colours of 0 to 9 must stay its
 * first ten, in order, after those without `css` are dropped.
 */
const COLORES: readonly ColorBanda[] = COLORES_RESISTENCIA.flatMap((c) =>
  c.css ? [{ ...c, css: c.css, nombre: c.adjetivo ?? c.nombre }] : [],
);

const POR_ID: ReadonlyMap<string, ColorBanda> = new Map(COLORES.map((c) => [c.id, c]));
export const colorDe = (id: string): ColorBanda | undefined => POR_ID.get(id);

export const papelesBandas = (n: number): PapelBanda[] => [...Array<PapelBanda>(n - 2).fill('cifra'), 'mult', 'tol'];
export const coloresPara = (papel: PapelBanda): ColorBanda[] =>
  COLORES.filter((c) => diceColor(c, papel) !== undefined);

export type Bandas = { bandas: string[]; n: number; tol: number; error?: undefined } | { error: string };

const cerca = (a: number, b: number, e: number): boolean => Math.abs(a - b) <= e;

/** The colours of a resistance. */
export function bandasDe(R: number, cuantas?: number, tolerancia?: number | null): Bandas {
  // Anything but 5 counts as 4 bands.
  const n = cuantas === 5 ? 5 : 4;
  const cifras = n - 2;
  const tol = tolerancia ?? (n === 5 ? 1 : 5);
  const deTol = COLORES.find((c) => c.tol !== undefined && cerca(c.tol, tol, 1e-12));
  if (!deTol) return { error: `La tolerancia ±${coma(tol)} % no tiene color en la norma.` };
  if (!(R > 0) || !Number.isFinite(R)) return { error: 'Solo una resistencia positiva tiene código de colores.' };
  for (let k = -3; k <= 9; k++) {
    const c = R / 10 ** k;
    const entero = Math.round(c);
    // The margin absorbs the error of the division. 4700 with 4 bands stops at k = 2 with 47; 4750
    // gives 47.5 there and the three digits of 475 at k = 1, so it ends in the error.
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
    const v = diceColor(c, papeles[i]!);
    // Tested against undefined, since 0 is a good digit.
    if (v === undefined) return { error: `El ${c.nombre} ${FALTA[papeles[i]!]}.` };
    leidas.push(v);
  }
  // `splice` also takes multiplier and tolerance out of `leidas`, which leaves the digits: 4 and 7
  // join as 47, and times 100 they make 4700.
  const [mult, tol] = leidas.splice(-2) as [number, number];
  return { R: Number((Number(leidas.join('')) * mult).toPrecision(12)), tol };
}

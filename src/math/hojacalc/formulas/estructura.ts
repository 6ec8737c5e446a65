import { medidas, sinCola } from '../libro/filas';
import { LIM } from '../libro/limites';
import type { CeldaCal, FilaCal, FormatoCelda, HojaCal, Libro } from '../libro/tipos';
import { mapea } from './escribe';
import type { Extremo, TokenRef, TokenRng } from './tipos';

export type Eje = 'fila' | 'col';

/** The columns, or rows, within which cells shift; both included. */
export interface Franja {
  a: number;
  b: number;
}

/** `n` rows or columns go in before `en`; a negative `n` takes that many away from there. */
export interface Cambio {
  eje: Eje;
  en: number;
  n: number;
  franja?: Franja;
}

const TOPE = { fila: LIM.filas, col: LIM.cols } as const;

const misma = (a: string, b: string): boolean => a.toLowerCase() === b.toLowerCase();

/** Where an index stands after the change; null when it was taken away. */
export function indiceTras(i: number, en: number, n: number): number | null {
  if (i < en) return i;
  if (n > 0) return i + n;
  return i < en - n ? null : i + n;
}

/** The same for both ends of a stretch, which shrinks to what is left of it. */
export function tramoTras(a: number, b: number, en: number, n: number, tope: number): [number, number] | null {
  if (n > 0) {
    const [na, nb] = [indiceTras(a, en, n)!, indiceTras(b, en, n)!];
    return na < tope || na === a ? [na, b >= tope ? b : Math.min(nb, tope - 1)] : null;
  }
  const [na, nb] = [indiceTras(a, en, n) ?? en, indiceTras(b, en, n) ?? en - 1];
  return nb < na ? null : [na, nb];
}

const dentro = ({ a, b }: Franja, i: number, j: number): boolean => i >= a && j <= b;

function refTras(token: TokenRef, { eje, en, n, franja }: Cambio): TokenRef | null {
  const [k, otra] = eje === 'fila' ? (['r', 'c'] as const) : (['c', 'r'] as const);
  const { a } = token;
  if (franja && !dentro(franja, a[otra], a[otra])) return token;
  const i = a[k] >= TOPE[eje] ? a[k] : indiceTras(a[k], en, n);
  return i === null || (i !== a[k] && i >= TOPE[eje]) ? null : { t: 'ref', a: { ...a, [k]: i } };
}

function rngTras(token: TokenRng, { eje, en, n, franja }: Cambio): TokenRng | null {
  const [k, otra] = eje === 'fila' ? (['r', 'c'] as const) : (['c', 'r'] as const);
  if (token.cols && eje === 'fila') return token;
  const [lo, hi] = [Math.min(token.a[otra], token.b[otra]), Math.max(token.a[otra], token.b[otra])];
  if (franja && !dentro(franja, lo, hi)) return token;
  const [a, b]: [Extremo, Extremo] = token.a[k] <= token.b[k] ? [token.a, token.b] : [token.b, token.a];
  const tramo = tramoTras(a[k], b[k], en, n, TOPE[eje]);
  if (!tramo) return null;
  return { ...token, a: { ...a, [k]: tramo[0] }, b: { ...b, [k]: tramo[1] } };
}

/** A formula after rows, columns or cells of a sheet were put in or taken away. */
export const trasEstructura = (formula: string, propia: string, cambiada: string, cambio: Cambio): string =>
  mapea(formula, (token) => {
    if (!misma(token.a.hoja ?? propia, cambiada)) return token;
    return token.t === 'ref' ? refTras(token, cambio) : rngTras(token, cambio);
  });

/** A formula after a sheet got a new name, or none because it was taken away. */
export const trasHoja = (formula: string, vieja: string, nueva: string | null): string =>
  mapea(formula, (token) => {
    if (token.a.hoja === null || !misma(token.a.hoja, vieja)) return token;
    if (nueva === null) return null;
    const a = { ...token.a, hoja: nueva };
    return token.t === 'ref' ? { t: 'ref', a } : { ...token, a, b: { ...token.b, hoja: nueva } };
  });

/** The workbook with every formula rewritten; what does not change is shared with the old one. */
export function cadaFormula(libro: Libro, nueva: (formula: string, hoja: string) => string): Libro {
  const hojas = libro.hojas.map((hoja) => {
    let cambia = false;
    const celdas = hoja.celdas.map((fila) => {
      let copia: (CeldaCal | null)[] | null = null;
      fila.forEach((celda, c) => {
        if (celda?.[3] === undefined) return;
        const formula = nueva(celda[3], hoja.nombre);
        if (formula === celda[3]) return;
        copia ??= [...fila];
        copia[c] = [celda[0], celda[1], celda[2] ?? null, formula];
      });
      cambia ||= copia !== null;
      return copia ?? fila;
    });
    return cambia ? { ...hoja, celdas } : hoja;
  });
  return { hojas };
}

/** A list with room made in it, or with a part taken out. */
function mueveLista<T>(lista: readonly T[], en: number, n: number, vacio: () => T): T[] {
  if (en >= lista.length) return [...lista];
  return n > 0 ? lista.toSpliced(en, 0, ...Array.from({ length: n }, vacio)) : lista.toSpliced(en, -n);
}

function mueveFranja(celdas: readonly FilaCal[], { eje, en, n, franja }: Cambio & { franja: Franja }): FilaCal[] {
  const { a, b } = franja;
  if (eje === 'col') {
    return celdas.map((fila, r) => (r < a || r > b ? fila : sinCola(mueveLista(fila, en, n, () => null))));
  }
  const alto = celdas.length + (en < celdas.length ? Math.max(0, n) : 0);
  const nuevas = Array.from({ length: alto }, (_, r) => celdas[r] ?? []);
  for (let r = en; r < alto; r++) {
    // A freed place at the bottom finds no row to take from.
    const de = n > 0 ? (r < en + n ? undefined : celdas[r - n]) : celdas[r - n];
    const fila = [...nuevas[r]!];
    for (let c = a; c <= Math.min(b, LIM.cols - 1); c++) {
      while (fila.length <= c) fila.push(null);
      fila[c] = de?.[c] ?? null;
    }
    nuevas[r] = sinCola(fila);
  }
  return nuevas;
}

function mueveCeldas(celdas: readonly FilaCal[], cambio: Cambio): FilaCal[] {
  const { eje, en, n, franja } = cambio;
  if (franja) return mueveFranja(celdas, { ...cambio, franja });
  if (eje === 'fila') return mueveLista<FilaCal>(celdas, en, n, () => []);
  return celdas.map((fila) => (en < fila.length ? sinCola(mueveLista(fila, en, n, () => null)) : fila));
}

/** Entries by index after the change; undefined when none is left. */
function medidasTras<T>(
  de: Readonly<Record<string, T>> | undefined,
  { eje, en, n }: Cambio,
): Record<string, T> | undefined {
  const quedan = Object.entries(de ?? {}).flatMap(([i, valor]): [number, T][] => {
    const nuevo = indiceTras(Number(i), en, n);
    return nuevo !== null && nuevo < TOPE[eje] ? [[nuevo, valor]] : [];
  });
  return quedan.length > 0 ? Object.fromEntries(quedan) : undefined;
}

export function formatosTras(
  fmt: Readonly<Record<string, FormatoCelda>>,
  { eje, en, n, franja }: Cambio,
): Record<string, FormatoCelda> | undefined {
  const quedan = Object.entries(fmt).flatMap(([clave, valor]): [string, FormatoCelda][] => {
    const [r = 0, c = 0] = clave.split(',').map(Number);
    const [i, j] = eje === 'fila' ? [r, c] : [c, r];
    if (franja && !dentro(franja, j, j)) return [[clave, valor]];
    const nuevo = indiceTras(i, en, n);
    if (nuevo === null || nuevo >= TOPE[eje]) return [];
    return [[eje === 'fila' ? `${nuevo},${c}` : `${r},${nuevo}`, valor]];
  });
  return quedan.length > 0 ? Object.fromEntries(quedan) : undefined;
}

function hojaTras(hoja: HojaCal, cambio: Cambio): HojaCal {
  const celdas = mueveCeldas(hoja.celdas, cambio)
    .slice(0, LIM.filas)
    .map((fila) => (fila.length > LIM.cols ? fila.slice(0, LIM.cols) : fila));
  const { anchos, altos, nombresCol, fmt, ...resto } = hoja;
  const entera = !cambio.franja;
  const mueve = <T>(de: Readonly<Record<string, T>> | undefined, eje: Eje) =>
    entera && cambio.eje === eje ? medidasTras(de, cambio) : de;
  const nuevas = {
    anchos: mueve(anchos, 'col'),
    altos: mueve(altos, 'fila'),
    nombresCol: mueve(nombresCol, 'col'),
    fmt: fmt && formatosTras(fmt, cambio),
  };
  const puestas = Object.fromEntries(Object.entries(nuevas).filter(([, v]) => v));
  return { ...resto, ...puestas, ...medidas(celdas) };
}

/** Puts rows, columns or cells in a sheet, or takes them away; every formula of the workbook follows its data. */
export function cambiaEstructura(libro: Libro, hi: number, cambio: Cambio): Libro {
  const cambiada = libro.hojas[hi]!.nombre;
  const { hojas } = cadaFormula(libro, (formula, propia) => trasEstructura(formula, propia, cambiada, cambio));
  return { hojas: hojas.with(hi, hojaTras(hojas[hi]!, cambio)) };
}

export function renombraHoja(libro: Libro, i: number, nombre: string): Libro {
  const vieja = libro.hojas[i]!.nombre;
  const { hojas } = cadaFormula(libro, (formula) => trasHoja(formula, vieja, nombre));
  return { hojas: hojas.with(i, { ...hojas[i]!, nombre }) };
}

export function quitaHoja(libro: Libro, i: number): Libro {
  const { nombre } = libro.hojas[i]!;
  return cadaFormula({ hojas: libro.hojas.toSpliced(i, 1) }, (formula) => trasHoja(formula, nombre, null));
}

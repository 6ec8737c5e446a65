import { coma, menos, volado } from '../../../core/comun/texto';
import { grados } from '../base/escribe';

/** The letters of the table, and how wide one is. */
const TAM = 12.5;
const PX_CARACTER = 7;
const MARGEN = 10;
const TAM_MINIMO = 8;

const enPalabras = (x: number): string => menos(coma(String(x + 0)));
const exponente = (x: number): number => Math.floor(Math.log10(Math.abs(x)));
const redondea = (x: number, cifras: number): number => Number(x.toPrecision(cifras));

const enPotencia = (x: number, cifras: number): string => {
  const e = exponente(x);
  return `${enPalabras(redondea(x / 10 ** e, cifras))}·10${volado(e)}`;
};

/** A number in a cell: «—» when there is none, never 0. */
export function fmt(x: number | null | undefined, cifras = 6): string {
  if (x === null || x === undefined || !Number.isFinite(x)) return '—';
  if (x === 0) return '0';
  const talla = Math.abs(x);
  if (talla < 1e9 && talla >= 1e-4) return enPalabras(redondea(x, cifras));
  // Rounded first: 9999999999 is 1·10¹⁰.
  return enPotencia(redondea(x, cifras), cifras);
}

export const fmtGrados = grados;

/** The type size at which a text fits its column. */
export function letraQueCabe(texto: string, px: number): number {
  const cabe = (TAM * (px - MARGEN)) / (Math.max(1, texto.length) * PX_CARACTER);
  return Math.min(TAM, Math.floor(cabe * 10) / 10);
}

function formasDeAngulo(x: number): string[] {
  return [2, 1, 0].map((d) => enPalabras(Number(x.toFixed(d))));
}

function formas(x: number): string[] {
  const talla = Math.abs(x);
  const enteras = talla < 1 ? 1 : exponente(x) + 1;
  const llanas = [6, 5, 4, 3, 2].filter((c) => c >= enteras).map((c) => fmt(x, c));
  const cortas = talla >= 1e5 || (talla > 0 && talla < 1e-3) ? [4, 3, 2].map((c) => enPotencia(x, c)) : [];
  const todas = [...llanas, ...cortas];
  return todas.length ? todas : [fmt(x)];
}

/** A number as it fits a column: with fewer digits, never with its whole ones cut. */
export function fmtCabe(x: number | null | undefined, px: number, angulo = false): string {
  if (x === null || x === undefined || !Number.isFinite(x)) return '—';
  const candidatas = angulo ? formasDeAngulo(x) : formas(x);
  return (
    candidatas.find((t) => letraQueCabe(t, px) >= TAM) ??
    (angulo ? candidatas.at(-1) : candidatas.find((t) => letraQueCabe(t, px) >= TAM_MINIMO)) ??
    candidatas.reduce((a, b) => (b.length < a.length ? b : a))
  );
}

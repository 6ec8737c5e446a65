import { mcd } from '../../../core/numerico/racional';
import type { Coeficientes } from './tipos';

type Seis = [A: number, B: number, C: number, D: number, E: number, F: number];

const seis = ({ A, B, C, D, E, F }: Coeficientes): Seis => [A, B, C, D, E, F];
const comoRegistro = ([A, B, C, D, E, F]: Seis): Coeficientes => ({ A, B, C, D, E, F });
const por = (c: Seis, k: number): Seis => c.map((v) => v * k) as Seis;
const mayor = (v: readonly number[]): number => Math.max(...v.map(Math.abs));

const MULTIPLOS = [
  ...Array.from({ length: 60 }, (_, i) => i + 1),
  ...Array.from({ length: 59 }, (_, i) => 60 * (i + 2)),
];

const esEntero = (v: number): boolean => {
  const r = Math.round(v);
  return Number.isSafeInteger(r) && (r !== 0 || v === 0) && Math.abs(v - r) <= 1e-9 + 1e-14 * Math.abs(v);
};

/** The same conic with small whole coefficients and a positive first one, when a simple multiplier gives them. */
function enteros(c: Seis): Seis | null {
  const m = MULTIPLOS.find((k) => c.every((v) => esEntero(v * k)));
  if (!m) return null;
  const n = c.map((v) => Math.round(v * m)) as Seis;
  const [A, B, C] = n;
  const d = Math.sign(A || C || B || 1) * (n.reduce(mcd, 0) || 1);
  return n.map((v) => v / d + 0) as Seis;
}

/**
 * The coefficients without noise, as small whole numbers where that is exact. `L` is the size of the figure, at which
 * one sees which terms count: beside F = −1 an orbit's A is tiny.
 */
export function limpia(c: Coeficientes, L = 1): Coeficientes {
  const talla = [L * L, L * L, L * L, L, L, 1];
  const dado = seis(c);
  const meta = 1e-12 * mayor(dado.map((v, i) => v * talla[i]!));
  const sano = dado.map((v, i) => (Math.abs(v * talla[i]!) < meta ? 0 : v + 0)) as Seis;
  const guia = mayor(sano.slice(0, 3));
  const dividido = guia > 0 ? por(sano, 1 / guia) : sano;
  const limpio = enteros(sano) ?? enteros(dividido);
  if (limpio) return comoRegistro(limpio);
  const final = guia > 0 && guia < 1e-3 ? dividido : sano;
  // What is written leaves out coefficients below 10⁻¹².
  const menor = Math.min(...final.filter((v) => v !== 0).map(Math.abs));
  return comoRegistro(menor < 1e-12 ? por(final, 1 / menor) : final);
}

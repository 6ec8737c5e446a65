import { fraccionDe } from '../../../core/unidades/numero';
import { LabRegion } from '../../../regions/lab';
import { exacto, llano } from '../../comun';
import type { Tramo } from '../numerico/estudio';

const { cif } = LabRegion;

/** So many places are listed. */
const TOPE = 12;

/** The multiple of π that a place is. */
const dePi = (x: number): { p: number; q: number } | null => (x === 0 ? null : fraccionDe(x / Math.PI, 1e-8, 6));

/** A place as it is written in class: −1/2, π/2. */
export function equis(x: number): string {
  const f = dePi(x);
  if (!f) return llano(x, 5);
  const arriba = Math.abs(f.p) === 1 ? 'π' : `${Math.abs(f.p)}π`;
  return `${f.p < 0 ? '−' : ''}${arriba}${f.q === 1 ? '' : `/${f.q}`}`;
}

export function equisTex(x: number): string {
  const f = dePi(x);
  if (!f) return exacto(x, 6);
  const arriba = Math.abs(f.p) === 1 ? '\\pi' : `${Math.abs(f.p)}\\pi`;
  return `${f.p < 0 ? '-' : ''}${f.q === 1 ? arriba : `\\frac{${arriba}}{${f.q}}`}`;
}

export const punto = ({ x, y }: { x: number; y: number }): string => `(${equis(x)}; ${llano(y, 5)})`;

export function lista(textos: readonly string[]): string {
  const sobran = textos.length - TOPE;
  return sobran > 0 ? `${textos.slice(0, TOPE).join(', ')} y ${sobran} más` : textos.join(', ');
}

export const intervalo = ({ p, q, cp, cq }: Tramo): string =>
  p === q ? `{${equis(p)}}` : `${cp ? '[' : '('}${equis(p)}; ${equis(q)}${cq ? ']' : ')'}`;

export const union = (tramos: readonly Tramo[]): string => {
  const sobran = tramos.length - TOPE;
  const vistos = tramos.slice(0, TOPE).map(intervalo).join(' ∪ ');
  return sobran > 0 ? `${vistos} ∪ … (${cif(sobran)} más)` : vistos || 'ninguna parte';
};

/*
 * Lays out a finished analysis as lists of chips, grouped under headings, for the lab to show. The
 * numbers come ready from the analysis, apart from the ratio of the two Euler distances, and here
 * they are put into TeX. Fractions are reduced when they are whole, and points take their digits
 * from the size and place of the triangle.
 */
import { mcd } from '../../../core/numerico/racional';
import type { P2 } from '../../../kits/plano/tipos';
import { type ChipLab, LabRegion } from '../../../regions/lab';
import type { Analisis } from './analiza';
import { puntoTex } from './pasos';
import { frac, grados, VERTICES } from './tipos';

const { cifTex } = LabRegion;

/** A heading over the chips that follow. */
export const grupo = (rot: string): ChipLab => ({ rot, clase: 'titulo' });

const [ENTERO, MAXIMO] = [1e-9, 1e6];

/** n/d as a reduced fraction where both are whole. */
export function fracTex(n: number, d: number): string {
  // Whole means within 1e-9 of an integer and below a million in size; both numbers must pass.
  const enteros = [n, d].every((x) => Math.abs(x - Math.round(x)) <= ENTERO && Math.abs(x) < MAXIMO);
  const [p, q] = [Math.round(n), Math.round(d)];
  // Anything else stays an unreduced fraction of decimals. A zero denominator also leaves here,
  // before the reduction.
  if (!enteros || q === 0) return frac(cifTex(n, 5), cifTex(d, 5));
  const comun = mcd(p, q) || 1;
  // 6/8 has common divisor 2 and gives 3/4; 6/3 has 3, equal to the denominator, and is written as
  // plain 2.
  return q === comun ? cifTex(p / comun) : frac(cifTex(p / comun), cifTex(q / comun));
}

/**
 * Subscripts come from the position, so the values must be in the order a, b, c, and no more than
 * three.
 */
const tres = (nombre: string, valores: readonly number[]): string =>
  valores.map((x, i) => `${nombre}_${'abc'[i]} = ${cifTex(x)}`).join(',\\ ');

/**
 * The chips in `extra` go above the first heading.
 */
export const resultadosDe = (X: Analisis, extra: readonly ChipLab[] = []): ChipLab[] => [
  ...extra,
  grupo('Lados y ángulos'),
  ...(['a', 'b', 'c'] as const).map((l) => ({ rot: l, tex: cifTex(X[l]) })),
  ...VERTICES.map((V) => ({ rot: V, tex: grados(X[V]) })),
  grupo('Medidas'),
  { rot: 'perímetro', tex: cifTex(X.perimetro) },
  { rot: 'área (Herón)', tex: cifTex(X.area) },
  { rot: 'área ½·a·b·sen C', tex: cifTex(X.areaSen) },
  { rot: 'área ½·base·altura', tex: cifTex(X.areaBase) },
  grupo('Cevianas'),
  { rot: 'alturas desde A, B, C', tex: tres('h', [X.hA, X.hB, X.hC]) },
  { rot: 'medianas desde A, B, C', tex: tres('m', [X.mA, X.mB, X.mC]) },
  { rot: 'bisectrices desde A, B, C', tex: tres('w', [X.wA, X.wB, X.wC]) },
  grupo('Circunferencias'),
  { rot: 'r inscrita', tex: cifTex(X.r) },
  { rot: 'R circunscrita', tex: cifTex(X.R) },
  { rot: 'R/2 nueve puntos', tex: cifTex(X.R9) },
  grupo('Clasificación'),
  { rot: 'por lados', txt: X.tipoL, clase: 'ok' },
  { rot: 'por ángulos', txt: X.tipoA, clase: 'ok' },
];

export function resultadosNotables(X: Analisis): ChipLab[] {
  const ficha = (rot: string, P: P2): ChipLab => ({ rot, tex: puntoTex(X, P) });
  // In an equilateral triangle G, H and O coincide, and the ratio of the two distances would be
  // 0/0 or rounding noise, so zeros are written instead.
  const juntos = X.tipoL === 'equilátero';
  return [
    grupo('Puntos notables'),
    ficha('G baricentro', X.G),
    ficha('H ortocentro', X.H),
    ficha('O circuncentro', X.cc),
    ficha('I incentro', X.inc),
    ficha('N nueve puntos', X.N),
    {
      rot: '|HG| y |GO|',
      tex: juntos
        ? '0,\\ 0'
        : `${cifTex(X.GH)},\\ ${cifTex(X.OG)}\\quad ${frac('|HG|', '|GO|')} = ${cifTex(X.GH / X.OG, 4)}`,
    },
  ];
}

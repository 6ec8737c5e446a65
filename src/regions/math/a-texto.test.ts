import { expect, test } from 'vitest';
import type { MathRegion } from './region';
import '../../math/formulas/latex';
import { Evaluator } from '../../core/evaluador';
import { comoAMano, comoSeEscribe, conResultado, respuestaLlana } from './a-texto';
import { leeFormula } from './lecturas/lectura';

test.each([
  ['Eq(y(x), 1.5*exp(2*x))', 'y(x) = 1.5·exp(2·x)'],
  ['[Eq(x(t), C1), Eq(y(t), max(t, 1)**2)]', '[x(t) = C1, y(t) = max(t, 1)²]'],
  ['3*x**2', '3·x²'],
  ['omega = -sqrt(2), omega = (sqrt(k/m) - pi)/3', 'ω = -√2, ω = (√(k/m) - π)/3'],
])('the answer %s reads %s', (texto, claro) => {
  expect(respuestaLlana(texto)).toBe(claro);
});

test.each([
  ['A1\\coloneq24cm^{}', 'A1:=24 cm^□'],
  ['\\frac{3}{\\placeholder{}}+\\sqrt{}', '3/□+√□'],
])('what is still missing in %s is a square: %s', (latex, texto) => {
  expect(comoAMano(comoSeEscribe(latex))).toBe(texto);
});

test.each([
  ['5km=m', '5 km = 5000 m'],
  ['C\\coloneq2g=mg', 'C:=2 g = 2000 mg'],
  ['2+3=', '2+3 = 5'],
  ['1.250.000/2=', '1250000/2 = 625000'],
  ['12:\\left(2\\cdot3\\right)=', '12/(2·3) = 2'],
  ['\\left(2+4\\right):2{,}5+3:\\frac12=', '(2+4)/2,5+3/(1/2) = 8,4'],
  ['98{,}708.23\\cdot2=', '98708,23·2 = 197416'],
  ['\\frac{450}{1{,}5}\\cdot10^2=', '(450/1,5)·10^2 = 30000'],
  ['6{,}4\\cdot\\frac{10^6}{2}\\cdot10^3=', '6,4·(10^6/2)·10^3 = 3200000000'],
  ['\\frac{450}{1{,}5\\cdot10^2}=', '450/(1,5·10^2) = 3'],
  ['1km=1000m', '1 km=1000 m = verdadero'],
  ['25/8=', '25/8 = 3,125'],
  ['2{,}5\\cdot3=', '2,5·3 = 7,5'],
  ['\\left[1{,}5;2\\right]\\cdot 1{,}5=', '[1,5;2]·1,5 = [2,25; 3]'],
  ['max\\left(2,5;3,5\\right)=', 'max(2,5;3,5) = 3,5'],
  ['\\max\\left(4,2\\right)\\cdot0{,}5=', 'max(4;2)·0,5 = 2'],
  ['\\operatorname{sen}30\\degree\\cdot\\cos60\\degree=', 'sen(30°)·cos(60°) = 0,25'],
  ['20\\degree C+5\\,K=', '20 °C+5 K = 25 °C'],
  ['2{,}5\\%\\cdot300=', '2,5 %·300 = 7,5'],
  ['4{,}5\\,\\mathrm{h}\\cdot2=', '4,5 h·2 = 9 h'],
  ['5\\cdot10^{-3}\\,\\mathrm{h}=', '5·10^(-3) h = 0,005 h'],
  ['12{,}5\\%de\\,350=', '12,5 % de 350 = 43,75'],
  ['\\lim_{x\\to\\infty}\\left(1+\\frac1x\\right)^x', 'lím x→∞ (1+1/x)^x'],
  ['\\frac{d}{dx}\\left(x^2+5x\\right)', 'd/dx (x^2+5x)'],
  ['\\left(\\frac{d}{dx}x^2\\right)\\cdot x', '(d/dx x^2)·x'],
  ['\\left(\\frac{d}{dx}x^2\\right)^2+1', '(d/dx x^2)^2+1'],
  ['2\\int_0^3x^2dx=', '2∫ x^2 dx de 0 a 3 = 18'],
  ['\\begin{cases}x+y=2{,}5\\\\x-y=1\\end{cases}\\to x,y', '{x+y=2,5; x-y=1} → x,y'],
  ['h(x)\\coloneq\\begin{cases}x^2+0{,}5&x<1\\\\2x&x\\ge1\\end{cases}', 'h(x):={x^2+0,5 si x<1; 2x si x≥1}'],
])('%s is copied as %s', (latex, texto) => {
  const { sentencia: _st } = leeFormula(latex, () => false);
  const lastResult = Evaluator.runStatement(_st!, null, {});
  expect(conResultado({ latex, lastResult, _symbolic: null, _st } as unknown as MathRegion)).toBe(texto);
});

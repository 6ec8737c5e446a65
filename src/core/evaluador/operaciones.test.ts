import { expect, test } from 'vitest';
import { compruebaHoja, hoja, leido } from './hoja.prueba';

test.each([
  [
    'arithmetic with units',
    `0.1 + 0.2 - 0.3 = ⟶ 0
     10 N - 9.9 N - 0.1 N = ⟶ 0 N
     1 - 0.99999 - 0.000009 = ⟶ 1×10^-6
     4 m + 23 cm + 0.5 in = cm ⟶ 424.27 cm
     3 m + 5 s ⟶ ✗ No se puede sumar 3 m [longitud] con 5 s [tiempo]
     10 N * 2 m = ⟶ 20 J
     4186 J/kg·K = ⟶ 4186 J·K/kg ⚠ escribe /(kg·K)
     v := 3
     1/2 v^2 = ⟶ 0.0555556 ⚠ se leyó como 1/(2·v^2)
     6/2(1 + 2) = ⟶ 1 ⚠ se leyó como 6/(2·(1 + 2))
     (1/2) v^2 = ⟶ 4.5 ⚠ nada
     300 + 20% = ⟶ 300.2 ⚠ escribe 300·(1 + 20%)
     1000*(1 + 5%) = ⟶ 1050 ⚠ nada
     -7 mod 3 = ⟶ 2
     -30 deg mod 360 deg = deg ⟶ 330°
     1 m mod 10 cm = ⟶ 0 m
     7 m mod 2 s ⟶ ✗ dos magnitudes de la misma clase
     (-6 ± √(6^2 - 4*1*8))/2 = ⟶ [-2; -4]
     L := 12.35 cm ± 0.05 cm
     2*L*(4.2 cm ± 0.02 cm) ⟶ ✗ laboratorio «Incertidumbre de medida»
     L^2 ⟶ ✗ laboratorio «Incertidumbre de medida»`,
  ],
  [
    'temperatures',
    `25 degC = K ⟶ 298.15 K
     -5 degC = ⟶ -5 °C
     80 degC - 20 degC = ⟶ 60 Δ°C
     2 kg * 4186 J/(kg*degC) * 60 K = ⟶ 502320 J ⚠ nada
     2 kg * 4186 J/(kg*K) * 80 degC = ⟶ 2956572 J ⚠ «80 °C» se tomó como temperatura absoluta, 353,15 K
     6.5 degC/km * 2 km = K ⟶ 13 K ⚠ nada
     (6.5 degC)/km * 2 km = K ⟶ 13 K
     0.512 degC*kg/mol * 2 mol/kg = K ⟶ 1.024 K ⚠ nada
     3*0.5 degC/min * 4 min = K ⟶ 6 K
     15 degC + 3 degC/(100 m) * 2.5 km = ⟶ 90 °C ⚠ nada
     15 degC + (3 degC)/(100 m) * 2.5 km = ⟶ 90 °C ⚠ nada
     (12 degC)/(5 min) * 2 min = K ⟶ 4.8 K ⚠ nada
     20 degC/(2 L) * 3 L = K ⟶ 439.725 K ⚠ temperatura absoluta
     20 degC/2 = K ⟶ 146.575 K ⚠ temperatura absoluta
     m := 3
     20 degC*m = K ⟶ 879.45 K ⚠ temperatura absoluta
     25 degC + 1 K = ⟶ 26 °C`,
  ],
  [
    'complex numbers',
    `(3 + 4i)/(1 - 2i) = ⟶ -1 + 2i
     (1 + i)^8 = ⟶ 16
     e^(i*pi) = ⟶ -1
     e^(i*pi) + 1 = ⟶ 0
     (-4)^0.5 = ⟶ 2i
     (-4 m^2)^0.5 ⟶ ✗ Raíz de un número negativo con unidades
     (3 + 4i) A + 2 A = ⟶ (5 + 4i) A
     (1 + i) m + 2 s ⟶ ✗ son magnitudes de distinta clase
     atan(1) + i = ⟶ 0.785398 + i
     1/(0*i) ⟶ ✗ No se puede dividir entre cero
     0^i ⟶ ✗ Cero elevado a un exponente complejo`,
  ],
  [
    'zeros without a unit in a matrix',
    `M := [2, 0; 0, 4]
     M*[3 V; 5 A] = ⟶ [6 V; 20 A]
     M*[0; 5 A] = ⟶ [0; 20 A]
     M*[3 V + 1 A; 0] ⟶ ✗ No se puede sumar`,
  ],
  [
    'powers that do not exist',
    `0^(-1) ⟶ ✗ Cero elevado a un exponente negativo (0^−1)
     2^(3 m) ⟶ ✗ El exponente no puede tener unidades
     0^0.5 = ⟶ 0`,
  ],
  [
    'comparisons',
    `0 < 1e-12 ⟶ verdadero
     1e-13 < 1e-12 ⟶ verdadero
     2 m > 199 cm ⟶ verdadero
     1 m < 1 s ⟶ ✗ No se puede comparar
     5 < inf ⟶ verdadero
     (5 = inf) ⟶ falso
     (0.1 + 0.2 = 0.3) ⟶ verdadero
     0 < 2 < 1 ⟶ falso
     3 < {1} ⟶ ✗ compara números; un conjunto`,
  ],
  [
    'sets',
    `{3, b, 1 m, a, 2, {1, 2}, {5}} = ⟶ {2, 3, 1 m, a, b, {5}, {1, 2}} ⚠ se tomaron como letras
     {2 m, 1, 200 cm} = ⟶ {2 m, 1}
     {1.6e-19 C, 3.2e-19 C, 0} = ⟶ {1.6×10^-19 C, 3.2×10^-19 C, 0}
     A := {1, 2, 3}
     B := {3, 4}
     A ∪ B = ⟶ {1, 2, 3, 4}
     A ∩ B = ⟶ {3}
     A - B = ⟶ {1, 2}
     A △ B = ⟶ {1, 2, 4}
     2 ∈ A ⟶ verdadero
     {1} ∈ A ⟶ falso ⚠ no es un ELEMENTO
     {1, 2} ⊂ A ⟶ verdadero
     A ⊂ A ⟶ falso
     A + B ⟶ ✗ A ∪ B
     2A ⟶ ✗ Con un conjunto no se hacen cuentas
     3 ∪ A ⟶ ✗ escríbelo entre llaves, {3}
     A ∪ C ⟶ ✗ «C» todavía no tiene un valor definido
     a ∈ {a, e, i, o, u} ⟶ verdadero
     {1, 2i} ⟶ ✗ no puede ser un elemento
     partes({1, 2, 3}) = ⟶ {∅, {1}, {2}, {3}, {1, 2}, {1, 3}, {2, 3}, {1, 2, 3}}
     |A| = ⟶ 3`,
  ],
  [
    'logic stops as soon as it knows',
    `x := 0
     x != 0 ∧ 1/x > 2 ⟶ falso
     x = 0 ∨ 1/x > 2 ⟶ ✗ ponlo entre paréntesis: (x = 4)
     (x = 0) ∨ 1/x > 2 ⟶ verdadero
     1 > 2 ⇒ 1/x > 2 ⟶ verdadero
     (1 < 2) ⊻ (2 < 3) ⟶ falso
     ¬(1 < 2) ⟶ falso
     3 ∧ verdadero ⟶ ✗ hay un número (3)`,
  ],
  [
    'a step too large for the machine',
    `exp(1000)/exp(999) = ⟶ 2.71828 ⚠ se calculó con logaritmos
     e^(-1000)*e^1000 = ⟶ 1
     exp(1000) ⟶ ✗ El resultado vale 1,97×10⁴³⁴
     -exp(800) ⟶ ✗ El resultado vale −
     10^400 ⟶ ✗ vale 1×10⁴⁰⁰
     exp(1000) - exp(1000) ⟶ ✗ El resultado no existe como número
     5 m * exp(1000) ⟶ ✗ tan grande que no cabe
     inf + 1 = ⟶ ∞
     ln(200!) = ⟶ 863.232
     200!/198! = ⟶ 39800 ⚠ se calculó con logaritmos
     171! ⟶ ✗ ln(171!) = lngamma(172) = 711,7147
     A := [1, 2; 3, 4]
     A^1500 = ⟶ ✗ tan grande que no cabe
     A*A^(-1) = ⟶ [1, 0; 0, 1]`,
  ],
])('%s', (_que, lineas) => compruebaHoja(lineas));

test('a long sum is not a deep one', () => {
  const corre = hoja();
  expect(leido(corre(`${Array(30000).fill('1').join('+')} =`))).toBe('30000');
  expect(leido(corre(`${'('.repeat(199)}1${')'.repeat(199)} =`))).toBe('1');
  expect(leido(corre(`${'('.repeat(200)}1${')'.repeat(200)} =`))).toContain('demasiado profunda');
});

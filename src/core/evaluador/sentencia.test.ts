import { expect, test } from 'vitest';
import { unidadLimpia } from './destino';
import { compruebaHoja, hoja } from './hoja.prueba';

test.each([
  [
    'definitions and conversions',
    `v := 3 m/s
     2 s * v = ⟶ 6 m
     72 km/h = m/s ⟶ 20 m/s
     v = km/h ⟶ 10.8 km/h
     f(x) := x^2
     f(3) = ⟶ 9
     f(1, 2) ⟶ ✗ espera 1 argumento(s) y recibió 2`,
  ],
  [
    'a unit and its power without «^» behind a number; elsewhere it is a name',
    `m := 5 kg
     9.8 m/s2 ⟶ 9.8 m/s²
     1000 kg/m3 ⟶ 1000 kg/m³
     5 m2 ⟶ 5 m²
     12 cm4 ⟶ 12 cm⁴
     2 * m2 ⟶ ✗ «m2»
     5 / m2 ⟶ ✗ «m2»
     m2 := 3
     2 m2 ⟶ 6`,
  ],
  [
    'the temperature of a mixture is in the scale of its data; a gas law counts from absolute zero',
    `A := 80 degC
     B := 20 degC
     T := (2 kg*A + 3 kg*B)/(5 kg)
     T = ⟶ 44 °C
     (2 kg*80 degC + 3 kg*20 degC)/(5 kg) = ⟶ 44 °C
     T - B = ⟶ 24 Δ°C
     A*2 atm/(1 atm) = ⟶ 706.3 K ⚠ temperatura absoluta`,
  ],
  [
    'an increment is a difference of temperatures in any unit',
    `Q := 4180 J
     C := 418 J/K
     ΔT := Q/C = degC ⟶ 10 Δ°C
     ΔT = degC ⟶ 10 Δ°C
     20 degC + ΔT = degC ⟶ 30 °C
     ΔT = K ⟶ 10 K`,
  ],
  [
    'what a number counts is asked for and given by its name',
    `n := 2 mol
     n*N_A = átomos ⟶ 1.20443×10^24 átomos
     n*6.022*10^23 = moléculas ⟶ 1.2044×10^24 moléculas
     n = moléculas ⟶ 1.20443×10^24 moléculas
     N := 12*10^23 átomos
     N/N_A = mol ⟶ 1.99265 mol
     5 kg = átomos ⟶ ✗ misma clase`,
  ],
  [
    'a hundred that the percentage says once more',
    `P := 80 W
     T := 100 W
     η := P/T*100 = % ⟶ 80 %
     η*T = ⟶ 80 W
     (P - T)/T*100 = % ⟶ -20 %
     P/T*100 - 100 = % ⟶ -20 %
     P_u := 80 W
     100 P_u/T = % ⟶ 80 %
     P/T*10^6 = ppm ⟶ 800000 ppm
     100 g/(250 g) = % ⟶ 40 %
     20*100 g/(5 kg) = % ⟶ 40 %
     100/250 = % ⟶ 40 %`,
  ],
  [
    'the logarithm of a concentration',
    `C := 0.01 mol/L
     -log(C) = ⟶ 2 ⚠ 1 mol/L
     log(3 m) = ⟶ ✗ sin unidades`,
  ],
  [
    'M behind a number is mol/L where a concentration is meant',
    `C := 0.1 M = ⟶ 0.1 mol/L
     0.1 M * 25 mL = mmol ⟶ 2.5 mmol
     3 M = ⟶ ✗ «M»
     v := 3 m/s
     E := 0.5 M*v^2 ⟶ ✗ «M»
     C = M ⟶ 0.1 mol/L
     s := 3
     r := 0.1 M/s = ⟶ 0.1 mol/(L·s)
     M := 18 g/mol
     C = M ⟶ 0.1 mol/L
     C := 2 M = ⟶ 2 mol/L
     A := 0.2 M = ⟶ 0.2 mol/L
     dimero := 2 M = ⟶ 36 g/mol
     HCl := 0.2 M = ⟶ 0.2 mol/L
     s := 0.0002 M = ⟶ 0.0002 mol/L
     M_2 := 2 M = ⟶ 36 g/mol
     M_b := 0.1 M = ⟶ 0.1 mol/L
     n := 0.1 M*25 mL = ⟶ 0.0025 mol
     m := 2 M = ⟶ 36 g/mol
     0.5 M*0.2 L*M = g ⟶ 1.8 g
     Q := 0.5 M*0.1 M = ⟶ 0.05 mol²/L²
     M := 5 kg
     0.5 M*0.2 L = ⟶ 0.1 mol
     0.5 M*2 M = ⟶ 25 kg²
     0.5 M*(2 m/s)^2 = ⟶ 10 J
     C := 2 M = ⟶ 10 kg`,
  ],
  [
    'nothing without its unit adds nothing, whatever it multiplies',
    `v_0 := 0
     a := 2 m/s^2
     t := 3 s
     x := v_0*t + 1/2*a*t^2 = ⟶ 9 m
     v_0*t - x = ⟶ -9 m
     (2 kg*0 - 2 kg*5 m/s)/(0.1 s) = ⟶ -100 N
     0 s + 9 m = ⟶ ✗ distinta clase
     2*0 s + 9 m = ⟶ ✗ distinta clase
     0 m/s*t + 9 kg = ⟶ ✗ distinta clase`,
  ],
  [
    'equations go to the algebra engine, questions are answered',
    `x = 3 ⟶ →
     x^2 > 4 ⟶ →
     x := 3
     x^2 > 4 ⟶ verdadero
     x = 3 ⟶ →
     {1, 2} = {2, 1} ⟶ verdadero
     A := {1, 2}
     A = m ⟶ falso
     x^2 - 1 -> factorizar ⟶ →
     derivada(x^2, x) ⟶ →`,
  ],
  [
    'a height is no constant of Planck, nor an hour, and a mass that goes away needs no value',
    `g := 9.8 m/s^2
     v := 3 m/s
     2 kg*g*h + 1 kg*v^2 = 100 J ⟶ → ⚠ nada
     sqrt(2h/g) + h/v = 3 s ⟶ →
     m*g*sin(30 deg) = m*a ⟶ →`,
  ],
  [
    'a letter beside measures is what an equation looks for, on either side',
    `5 m/s * t = 20 m ⟶ →
     20 m = t * 5 m/s ⟶ →
     2 kg * a = 10 N ⟶ →
     C := 0.1
     K := 0.02
     x^2/(C - x) = K ⟶ →
     (x^2/(C - x)) = K ⟶ →
     M := 50 kg
     a := 2 m/s^2
     20 N + F = M*a ⟶ →
     h(t) := 20 m - 5 m/s^2*t^2
     h(t) = 10 m ⟶ →
     h(1 s) = cm ⟶ 1500 cm
     2 m + 3 s = 5 m ⟶ ✗ sumar`,
  ],
  [
    'an equality without an unknown is answered; a unit with a number under its bar is a unit',
    `1 h = 60 min ⟶ verdadero ⚠ nada
     100 °C = 212 °F ⟶ verdadero
     80 °C - 20 °C = 60 °C ⟶ verdadero
     72 km/h = 21 m/s ⟶ falso ⚠ vale 20 m/s
     2 h = 100 min ⟶ falso ⚠ vale 120 min
     3 m = 5 m ⟶ falso
     3 V + 5 V = 9 V ⟶ falso
     5 L = 50 kg·m ⟶ ✗ No se puede comparar
     1 atm = 760 mmHg ⟶ verdadero ⚠ nada
     1 eV = 1.602*10^-19 J ⟶ verdadero ⚠ Con más cifras, lo de la izquierda vale 1,60218×10⁻¹⁹ J
     1/3 = 0.33 ⟶ falso
     60 rpm = 1 Hz ⟶ verdadero
     1 d = 24*60 min ⟶ verdadero
     5 km = 2 kg ⟶ ✗ No se puede comparar
     30 min = ½ h ⟶ verdadero
     10*log(10^8) = dB ⟶ 80 dB
     0.06 L/km = L/(100 km) ⟶ 6 L/(100·km)
     3/s = 1/min ⟶ 180 1/min
     2 + 2 = 5 ⟶ falso ⚠ vale 4
     e^(i*pi) + 1 = 0 ⟶ verdadero
     150 min = 2 h + 30 min ⟶ verdadero
     2 m = 6 ⟶ →
     2 + 2 = 4 -> ⟶ →
     v := 3 m/s
     2v = 6 m/s ⟶ verdadero
     w := 72 km/h = 20 m/s ⟶ 20 m/s ⚠ nada
     x := 3 - 5 = -2 ⟶ -2 ⚠ nada
     a := (3 m/s - 9 m/s)/(2 s) = -3 m/s^2 ⟶ -3 m/s² ⚠ nada`,
  ],
  [
    'a letter without a value is no tonne and no constant where that makes no sense',
    `a + 1 = ⟶ ✗ «a» todavía no tiene un valor definido ⚠ nada
     2c + 3 = ⟶ ✗ «c» todavía no tiene un valor definido
     t^2 - 4 > 0 ⟶ →
     G*M_T/R_T^2 + 5 ⟶ ✗ No se puede sumar
     3 kg + 5 ⟶ ✗ No se puede sumar`,
  ],
  [
    'a function of a letter without a value is asked for its formula',
    `f(x) := x^2
     f(x + 1) = ⟶ →
     f(f(t)) = ⟶ → ⚠ nada
     f′(2x) = ⟶ →
     f(2 t) = ⟶ 4 t²
     f(x + 1) ⟶ ✗ todavía no tiene un valor definido
     x + f(2) = ⟶ ✗ todavía no tiene un valor definido
     x := 3
     f(x + 1) = ⟶ 16`,
  ],
  [
    'a target unit that is also a variable explains itself',
    `a := 4
     x := 3
     x^2 = a ⟶ →
     x^2 = a*kg ⟶ ✗ «a» detrás del «=» se leyó como el año
     m := 3 kg
     72 km/h = m/s ⟶ 20 m/s ⚠ nada
     C := 3000
     t := 3
     5000 = C*1.04^t ⟶ → ⚠ nada`,
  ],
  [
    'the speed of light is part of a unit of particles and of no other',
    `1 u = MeV/c^2 ⟶ 931.494 MeV/c² ⚠ nada
     p := 5*10^-19 kg*m/s
     p = GeV/c ⟶ 0.935579 GeV/c
     m = E/c^2 ⟶ →`,
  ],
  [
    'a ratio is told as a slope, and in no hours per day',
    `tan(48 deg) = h/d ⟶ →
     cos(60 deg) = b/a ⟶ →
     tan(3 deg) = cm/m ⟶ 5.24078 cm/m
     tan(5 deg) = mm/m ⟶ 87.4887 mm/m
     tan(5 deg) = percent ⟶ 8.74887 %
     (36 km/h)*sin(30 deg) = m/s ⟶ 5 m/s
     h := 20 m
     d := 20 m
     tan(45 deg) = h/d ⟶ →`,
  ],
  [
    'turns and cycles',
    `50 Hz = rpm ⟶ 3000 rpm ⚠ Hz son ciclos
     w := 1/(0.5 s)
     w = rpm ⟶ 19.0986 rpm ⚠ velocidad angular
     w = rad/s ⟶ 2 rad/s ⚠ nada`,
  ],
  [
    'what cannot be converted',
    `(3 + 4i) A = degC ⟶ ✗ No se puede convertir
     (3 + 4i) K = degC ⟶ ✗ cero desplazado
     ({1, 2}) = kg ⟶ falso
     f(x) := x
     f = kg ⟶ ✗ Solo las magnitudes
     f = m/s ⟶ ✗ Solo las magnitudes
     f = 1/T ⟶ →
     [1 m, 50 cm] = cm ⟶ [100 cm; 50 cm]
     F := [1 N, 2 N, 3 N]
     F × [1 N, 0 N, 3 N] = N^2 ⟶ [6 N²; 0 N²; -2 N²]`,
  ],
])('%s', (_que, lineas) => compruebaHoja(lineas));

test('a law written on a blank sheet is an equation, a change of units is not', () => {
  const corre = hoja();
  for (const ley of ['F = m*a', 'W = F*d', 'V = I*R', 'P = V*I', 'E = m*g*h', 'v = d/t', 'p = F/A', 'A = B']) {
    expect(corre(ley), ley).toMatchObject({ needsSymbolic: true, error: null });
  }
  for (const ley of ['IR = V', 'ma = F', 'dgh = P', 'RT = PV'])
    expect(corre(ley), ley).toMatchObject({ needsSymbolic: true, error: null });
  for (const pide of ['Ec = J', 'vm = m', 'IVA = C']) expect(corre(pide).error, pide).toContain('todavía no tiene');
  // a number in the middle is no unit's
  expect(corre('T - 2 kg*9.8 m/s^2 = kg*3 m/s^2')).toMatchObject({ needsSymbolic: true, error: null });
  // a and m are letters beside an x
  for (const ecuacion of ['x^2 = a', '2*x + 3*y = m']) expect(corre(ecuacion), ecuacion).toMatchObject({ error: null });
  // nobody asks for the square of an unknown in gram hours
  expect(corre('v^2 = 2*g*h')).toMatchObject({ needsSymbolic: true, error: null });
  // nor for a sine in hours per litre
  expect(corre('sin(α) = h/L')).toMatchObject({ needsSymbolic: true, error: null });
  expect(corre('J = N*m').display?.texto).toBe('1 N·m');
  expect(corre('N = kg').error).toContain('No se puede convertir');
  for (const pide of ['v = m/s', 'v = 20 m/s']) expect(corre(pide).error, pide).toContain('todavía no tiene');
});

test('what a result holds', () => {
  const corre = hoja();
  expect(corre('')).toMatchObject({ kind: 'empty', writes: null, error: null });
  expect(corre('a :=')).toMatchObject({ writes: 'a', error: 'Falta la expresión después de «:=».' });
  expect(corre('v := 3 m/s')).toMatchObject({ writes: 'v', display: null });
  expect(corre('v := 3 m/s =').display).toEqual({ texto: '3 m/s', latex: expect.stringContaining('3') });
  expect(corre('v + 1').errorName).toBe('ErrorDimensional');
  expect('avisos' in corre('1 + 1')).toBe(false);
});

test.each([
  ['((m)/(s))', 'm/s'],
  ['((1)/(yr))', '1/yr'],
  ['((kg*m)/(s^2))', '(kg*m)/s^2'],
  ['J/(kg*K)', 'J/(kg*K)'],
  ['(J)/(((kg)*(K)))', 'J/(kg*K)'],
])('unit text %s is %s', (texto, limpio) => expect(unidadLimpia(texto)).toBe(limpio));

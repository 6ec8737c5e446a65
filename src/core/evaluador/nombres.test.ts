/*
 * Checks how names are read when the same letter could be a variable, a unit, a physical constant,
 * a function or part of a product of glued letters. Most cases are small sheets handed to
 * `compruebaHoja`, where earlier lines define the variables that later ones meet, so the order of
 * the lines is part of each case. The other tests call the evaluator directly, to use a special
 * scope or to go through whole tables of units and constants.
 */
import { describe, expect, test } from 'vitest';
import { AST } from '../lenguaje';
import { parseUnit } from '../unidades/lee';
import { Evaluator } from '.';
import { COMPUESTAS_CORRIENTES } from './corrientes';
import { compruebaHoja } from './hoja.prueba';

// In each line, what follows ⟶ is the expected result, with ✗ before an error and ⚠ before the
// notice for the reader. The same letters give different results by their position: with `s := 5
// m`, `9.8 m/s^2` stays an acceleration, but in `9.8*m/s^2` the s is the variable, and 9.8 m / 25
// m² gives 0.392 1/m. In glued letters the power reaches only the last one: with m = 2 kg and v_0
// = 3 m/s, `(1/2) mv_0^2` is ½ · 2 · 9 = 9 J. And `3.10^8` is 3.1 to the eighth, 8528.91, which is
// why it carries a notice.
describe('names in a sheet', () => {
  test.each([
    [
      'a variable does not get between a number and an everyday unit',
      `h := 10 m
       v := 72 km/h = m/s ⟶ 20 m/s ⚠ nada
       s := 5 m
       9.8 m/s^2 = ⟶ 9.8 m/s² ⚠ nada
       9.8*m/s^2 = ⟶ 0.392 1/m
       1.5 kW·h = kWh ⟶ 1.5 kWh ⚠ nada
       1.2·10^3 km/h = ⟶ 1200 km/h
       ((10^3 km)/h) = ⟶ 1000 km/h
       m := 2 kg
       9.8 m/s^2 = ⟶ 9.8 m/s²`,
    ],
    [
      'a dot inside a unit does not make a constant or a variable of it',
      `2000 mA·h = C ⟶ 7200 C ⚠ nada
       72*km/h = m/s ⟶ 20 m/s ⚠ nada
       9*10^9 Nm^2/C^2 = ⟶ 9000000000 N·m²/C² ⚠ nada
       1.00728u = ⟶ 1.00728 u ⚠ nada
       2u = ⟶ 2 u ⚠ no es una variable
       5 J/kgK = J/(kg*K) ⟶ 5 J/(kg·K) ⚠ nada
       20 J = Nm ⟶ 20 N·m
       5*10^14 Hz*h = eV ⟶ 2.06783 eV ⚠ Constante de Planck
       m := 5 kg
       20 N·m = ⟶ 20 N·m ⚠ nada`,
    ],
    [
      'a matrix called A is no ampere',
      `A := [1, 2; 3, 4]
       2A = ⟶ [2, 4; 6, 8] ⚠ nada`,
    ],
    [
      'the weight of a mass called m',
      `m := 5 kg
       m*9.8 m/s^2 = ⟶ 49 N
       9.8 ((m)/(s^2)) = ⟶ 9.8 m/s²
       v := ((15m)/(s)) = ⟶ 15 m/s ⚠ nada
       ((15m)/(s))/2 = ⟶ 7.5 m/s`,
    ],
    [
      'a variable wins over a unit, and the reader is told',
      `t := 20 s
       100 m / t = ⟶ 5 m/s
       t := 2
       6t^2 = ⟶ 24 ⚠ no como la tonelada métrica
       m := 3 kg
       (1/2) m t^2 = ⟶ 6 kg ⚠ nada`,
    ],
    [
      'glued letters are the product of their variables, and a power belongs to the last one',
      `a := 2 m/s^2
       t := 3 s
       x := at = ⟶ 6 m/s ⚠ «at» se leyó como a·t
       (1/2) at^2 = ⟶ 9 m
       g := 9.8 m/s^2
       h := 2 m
       2gh = ⟶ 39.2 m²/s²
       2hg = ⟶ 39.2 m²/s² ⚠ hectogramo
       k := 1
       5 kg = ⟶ 5 kg ⚠ nada
       m := 2 kg
       v_0 := 3 m/s
       (1/2) mv_0^2 = ⟶ 9 J
       mc^2 = ⟶ 1.79751×10^17 J ⚠ Velocidad de la luz
       X_L := 4
       3 + iX_L = ⟶ 3 + 4i`,
    ],
    [
      'constants, and the units they share a letter with',
      `c = ⟶ 299792458 m/s ⚠ Velocidad de la luz
       h*1 = ⟶ 6.62607×10^-34 J·s
       3 h = min ⟶ 180 min ⚠ nada
       5 G = ⟶ 5 G ⚠ se leyó como el gauss
       3 hg + 2 dag = ⟶ 3.2 hg ⚠ nada
       phi^2 - phi - 1 = ⟶ 0`,
    ],
    [
      'a function by its name alone, whatever else the name is',
      `h(t) := 20 - 5*t^2
       g(x) := x^2
       h = ⟶ h(t) ⚠ nada
       g = ⟶ g(x) ⚠ nada
       2*h = ⟶ ✗ escribe su argumento entre paréntesis, h(…)
       h + 1 = ⟶ ✗ escribe su argumento entre paréntesis, h(…)
       f := 5*10^14 Hz
       E := h*f = ⟶ 3.31304×10^-19 J ⚠ Constante de Planck
       72 km/h = m/s ⟶ 20 m/s ⚠ nada`,
    ],
    [
      'a decimal point that may have been meant as a product',
      `3.10^8 = ⟶ 8528.91 ⚠ no como 3 por 10
       1.10^2 = ⟶ 1.21 ⚠ nada
       3*10^8 = ⟶ 300000000 ⚠ nada`,
    ],
    [
      'what has no value says so',
      `x + 1 ⟶ ✗ «x» todavía no tiene un valor definido
       3 + 4j = ⟶ ✗ «j» todavía no tiene un valor definido (la unidad imaginaria se escribe i)
       nabla ⟶ ✗ El operador ∇ va DELANTE
       3 a = ⟶ 3 yr
       F := 3*a = ⟶ ✗ «a» todavía no tiene un valor definido
       m := 2 kg
       m*a = ⟶ ✗ «a» todavía no tiene un valor definido
       x := 2
       2 a x = ⟶ ✗ «a» todavía no tiene un valor definido
       1/a = ⟶ ✗ «a» todavía no tiene un valor definido
       5 kg/a = ⟶ 5 kg/yr
       m*t = ⟶ ✗ «t» todavía no tiene un valor definido
       μN = ⟶ 1 μN
       mu := 0.3
       N := 50 unidad_N
       f_r := μN = ⟶ 15 N ⚠ tus variables
       3 μN = ⟶ 3 μN
       m g = ⟶ ✗ «g» todavía no tiene un valor definido`,
    ],
    [
      'a letter behind what is made of numbers is a unit, and behind a variable it may be one',
      `[3; 4] N = ⟶ [3 N; 4 N] ⚠ nada
       5 [3; 4] V/m = ⟶ [15 V/m; 20 V/m] ⚠ nada
       [3 N; 4 N]*m = ⟶ [3 N·m; 4 N·m] ⚠ nada
       sqrt(4) J = ⟶ 2 J ⚠ nada
       [30; 40] km/h = ⟶ [30 km/h; 40 km/h] ⚠ nada
       ([30; 40] km)/h = ⟶ [30 km/h; 40 km/h] ⚠ nada
       (2 + 3) h = ⟶ 5 h ⚠ nada
       g := 9.8 m/s^2
       (1/2) g t^2 = ⟶ ✗ «t» todavía no tiene un valor
       3 t = ⟶ 3 t
       x := 3
       x*20 N*m = ⟶ 60 N·m ⚠ nada
       6 V*A*h = ⟶ 6 V·A·h ⚠ nada
       x N = ⟶ 3 N ⚠ no es una variable
       2 m x = ⟶ 6 m ⚠ no es una variable`,
    ],
    [
      'a cosine, a tangent or a logarithm that is given gives its letter, and stays the function that it is',
      `cos(phi) = ⟶ ✗ «phi» todavía no tiene un valor definido
       P := 80
       cos(phi) := P/100 = ⟶ 0.8
       phi = ⟶ 36.8699°
       cos(60°) = ⟶ 0.5
       tg(alpha) := 1
       alpha + tg(45°)*1° = ⟶ 46°
       log(x) := 2
       x = ⟶ 100`,
    ],
    [
      'logic words can be names',
      `verdadero ⟶ verdadero
       verdadero := 3
       verdadero + 1 = ⟶ 4
       media := 3
       media(2) = ⟶ 6`,
    ],
  ])('%s', (_que, lineas) => compruebaHoja(lineas));

  test('a definition further down hides the constant but not the unit behind a number', () => {
    // The error carries a `masAbajo` flag besides its message, the mark of a name that is defined
    // later in the sheet.
    const masAbajo = Object.assign(new Error('«h» está definido más abajo'), { masAbajo: true });
    const ambito = {
      get: (): never => {
        // Fails for whatever name is asked, so a result can come out only if no variable was
        // needed or this failure was set aside.
        throw masAbajo;
      },
    };
    const valor = (texto: string) => Evaluator.runStatement(AST.parse(texto), ambito);
    // The h after a number is still the hour, even though looking up h fails.
    expect(valor('72 km/h').display?.texto).toBe('72 km/h');
    // Alone, h would be the Planck constant if the scope simply lacked it. Here the failure wins,
    // and it comes back as the statement's `error` instead of being thrown.
    expect(valor('h').error).toBe(masAbajo.message);
  });

  test('while a circuit part is read, units and i are what they are', () => {
    // With m worth 7, reading the variable would turn `3 m` into 21.
    const ambito = new Map([['m', Evaluator.evaluate({ type: 'num', value: 7 }, null)]]);
    // `valorPieza` is the option that makes the units win over the scope. Anything that is not an
    // expression gives an empty string, which no expectation here matches.
    const lee = (texto: string) => {
      const s = AST.parse(texto);
      return s.type === 'eval' ? Evaluator.valueText(Evaluator.evaluaSeguro(s.expr, ambito, { valorPieza: true })) : '';
    };
    expect(lee('3 m')).toBe('3 m');
  });
});

test('the everyday compound units are units', () => {
  // The size is fixed on purpose to the table: adding or removing a unit means changing this
  // number too.
  expect(COMPUESTAS_CORRIENTES.size).toBe(49);
  // Each key must be spelled just as the unit reader writes it back.
  for (const texto of COMPUESTAS_CORRIENTES.keys()) expect(parseUnit(texto).texto).toBe(texto);
});

test('units that nobody takes for variables stay units below a value of their letters', () =>
  compruebaHoja(`g := 9.8 m/s^2
     c := 4.18 J/(g*K)
     c = J/(kg*K) ⟶ 4180 J/(kg·K)
     C := 3
     k := 9*10^9 N*((m^2)/(C^2))
     k*(1 coulomb)^2/(1 m)^2 = N ⟶ 9000000000 N
     L := 2 m
     0.082 atm*L/(mol*K)*(300 K) = L*kPa/mol ⟶ 2492.6 L·kPa/mol`));

test('every physical constant can be read with its unit', () => {
  for (const [nombre, valor, unidad] of Evaluator.CONST_FIS) {
    const { factor } = parseUnit(unidad);
    // The scope is empty, so the name can only be found among the constants.
    const q = Evaluator.evaluaSeguro({ type: 'id', name: nombre }, {});
    // `toBe` allows no rounding margin, so the expected value is the same product of value and
    // factor. A result that is not a quantity gives false and fails under the name of its
    // constant.
    expect(Evaluator.isQuantity(q) && q.si, nombre).toBe(valor * factor);
  }
});

// The missing letter is reported one at a time: `m g h` first lacks g, which is not taken for the
// gram, and once g is defined it lacks h, which is neither the hour nor the Planck constant. Where
// the constant does make sense it is used: in `h*6*10^14 Hz/c^2` the result is a mass,
// 4.4235×10^-33 g. Behind a variable, letters may still form a unit, so `n*km/h` with n = 3 is 3
// km/h.
test('laws: letters without a value are no units, nor constants that make no sense', () =>
  compruebaHoja(`m := 2 kg
     E_p := m g h ⟶ ✗ «g» todavía no tiene un valor definido
     v_0 := 20 m/s
     (v_0^2/g) = ⟶ ✗ «g» todavía no tiene un valor definido
     l_0 := 150 cm
     T := 2*pi*sqrt(l_0/g) ⟶ ✗ «g» todavía no tiene un valor definido
     (v_0/s) = ⟶ 20 m/s² ⚠ no es una variable
     g := 9.8 m/s^2
     E_p := m g h ⟶ ✗ «h» todavía no tiene un valor definido
     5 kg*9.8 m/s^2*h = ⟶ ✗ «h» todavía no tiene un valor definido
     n := 3
     n*km/h = ⟶ 3 km/h
     n*(L/h) = ⟶ 3 L/h
     n*kW*h = ⟶ 3 kW·h
     x := 20 m/s*t ⟶ ✗ «t» todavía no tiene un valor definido
     h*6*10^14 Hz/c^2 = g ⟶ 4.4235×10^-33 g
     R/(0.029 kg/mol) = J/(kg*K) ⟶ 286.706 J/(kg·K)
     E := m c^2 = ⟶ 1.79751×10^17 J
     F := 10 N
     F = m*a ⟶ →`));

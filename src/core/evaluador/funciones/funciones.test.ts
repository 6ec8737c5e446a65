import { expect, test } from 'vitest';
import { BUILTIN_FUNCTIONS, COMANDOS } from '../../lenguaje/funciones';
import { compruebaHoja, hoja } from '../hoja.prueba';
import { contesta } from './llama';

test('every function of the language is answered here or by the algebra engine', () => {
  expect([...BUILTIN_FUNCTIONS].filter((n) => !COMANDOS.has(n) && !contesta(n))).toEqual([]);
});

test.each([
  [
    'a sum over a list, or over variables with numbers',
    `x := [1, 2, 6]
     F_1 := 2 N
     F_2 := 3 N
     Sum(x_i, i, 1, 3)/3 = ⟶ 3
     Sum(F_i, i, 1, 2) = ⟶ 5 N
     Sum((x_i - 3)^2, i, 1, 3) = ⟶ 14
     Sum(x_i, i, 1, 4) ⟶ ✗ Índice 4 fuera de rango (1…3)`,
  ],
  [
    'a bar is the conjugate unless the sheet has a variable with it',
    `z := 3 + 4i
     overline(z) = ⟶ 3 - 4i
     overline(x) = ⟶ ✗ «x_bar» todavía no tiene un valor definido
     x_bar := 2.5
     overline(x) = ⟶ 2.5`,
  ],
  [
    'a sum without limits goes over the lists in it',
    `x := [1, 2, 6]
     y := [2, 4, 5]
     Sigmax/3 = ⟶ 3
     Sum(xy^2) = ⟶ 186
     Sum((x_i - media(x))^2) = ⟶ 14
     z := [1, 2]
     Sum(xz) ⟶ ✗ igual de largas (tienen 3 y 2 valores)
     F_1 := 2 N
     SigmaF := F_1 + 1 N
     SigmaF = ⟶ 3 N`,
  ],
  [
    'a function of data works with each value of a list where the list as a whole has none',
    `x := [1, 2, 6]
     f := [3, 1, 1]
     suma(x^2) = ⟶ 41
     suma(x^2*f)/suma(f) = ⟶ 8.6
     media((x - media(x))^2) = ⟶ 4.66667
     media(x*f) - media(x)*media(f) = ⟶ -1.33333
     suma(|x - media(x)|)/3 = ⟶ 2
     cuartil(x*f, 2) = ⟶ 3
     max(√x, 2) ⟶ ✗
     suma(y^2) ⟶ ✗ «y» todavía no tiene un valor definido
     M := [1, 2; 3, 4; 5, 6]
     suma(M^2) ⟶ ✗ cuadrada
     c := [1; 2; 3]
     media(c*M) ⟶ ✗ Para multiplicar matrices`,
  ],
  [
    'a value called like a function leaves it what it was, and multiplies one number where the function has no use for it',
    `media := 5
     x := [6, 7, 11]
     media(x) = ⟶ 8
     media(x^2) - media = ⟶ 63.6667
     media(1 + 0.5) = ⟶ 7.5
     log := 3
     log(100) = ⟶ 2
     F := 5 N
     F(2) = ⟶ 10 N`,
  ],
  [
    'functions by their whole names, which a variable takes for itself',
    `seno(30 deg) + coseno 60 deg = ⟶ 1
     tangente^2(45 deg) = ⟶ 1
     logaritmo(100) = ⟶ 2
     seno := 3
     seno(2 + 1) = ⟶ 9
     seno 2 + seno = ⟶ 9
     tangente := 0.5
     10 tangente = ⟶ 5`,
  ],
  [
    'trigonometry',
    `sen(30 deg) = ⟶ 0.5 ⚠ nada
     sin(30) = ⟶ -0.988032 ⚠ «sen(30)» se calculó con 30 radianes
     cos(pi/2) = ⟶ 0
     tan(90 deg) ⟶ ✗ tan no existe en 90°
     cot(180 deg) ⟶ ✗ el seno vale 0
     asin(2) ⟶ ✗ va de −1 a 1
     atan(1) = deg ⟶ 45°
     sin(3 m) ⟶ ✗ debe ser un ángulo o un número
     sin(1e20) ⟶ ✗ no se puede calcular con sentido
     cosh(0) + sin(2 + i)*0 = ⟶ 1`,
  ],
  [
    'logarithms and roots',
    `T := 300 unidad_K
     raizn(T^4*3, 4) = ⟶ 394.822 K
     (T^4)^(1/4) = ⟶ 300 K
     (T^3)^(1/4) ⟶ ✗ exponentes enteros
     log(1000) = ⟶ 3
     log(243, 3) - 5 = ⟶ 0
     log(8, 1) ⟶ ✗ positiva y distinta de 1
     ln(0) ⟶ ✗ ninguna potencia da 0
     ln(-1) = ⟶ 3.14159i ⚠ no es real
     √(16 m^2) = ⟶ 4 m
     √(-9) = ⟶ 3i
     cbrt(-8) = ⟶ -2
     raizn(-32, 5) = ⟶ -2`,
  ],
  [
    'rounding works on the number shown',
    `round(2.7 km) = ⟶ 3 km
     round(2.675, 2) = ⟶ 2.68
     ceil(0.1*30) = ⟶ 3
     floor(-3.2) = ⟶ -4
     |-5 degC| = ⟶ 5 °C`,
  ],
  [
    'the last digit of a power is right, or is not told',
    `mod(7^18, 10) = ⟶ 9
     7^17 mod 10 = ⟶ 7
     cociente(7^18, 10) = ⟶ 162841359791044
     mod(0.3, 0.1) = ⟶ 0
     mod(7^20, 10) ⟶ ✗ solo es exacto hasta
     cociente(3^50, 7) ⟶ ✗ solo es exacto hasta`,
  ],
  [
    'the marks of a course',
    `d := [2, 4, 4, 4, 5, 5, 7, 9]
     mean(d) = ⟶ 5
     median(d) = ⟶ 4.5
     moda(d) = ⟶ 4
     std(d) = ⟶ 2.13809
     stdp(d) = ⟶ 2
     cuartil(d, 3) = ⟶ 5.5
     percentil(d, 90) = ⟶ 7.6
     frecuencias([1, 1, 2]) = ⟶ [1, 2, 2, 0.666667, 0.666667; 2, 1, 3, 0.333333, 1]
     frecuencias(d, 3)[1] = ⟶ [3.16667, 4, 4, 0.5, 0.5] ⚠ [2; 4,333)
     T := [20 degC, 22 degC, 27 degC]
     mean(T) = ⟶ 23 °C
     recorrido(T) = ⟶ 7 Δ°C
     std(T) = ⟶ 3.60555 Δ°C
     mean([1, 2i]) ⟶ ✗ trabaja con números reales
     max([3 m, 20 cm]) = ⟶ 3 m
     mean([1 m, 1 s]) ⟶ ✗ de la misma clase`,
  ],
  [
    'whole numbers and counting',
    `mcd(12, 18) = ⟶ 6
     mcm(4, 6) = ⟶ 12
     mcd(2.5, 5) ⟶ ✗ números ENTEROS
     comb(10, 3) = ⟶ 120
     perm(5, 2) = ⟶ 20
     comb(5, 7) = ⟶ 0
     PR(3, 2, 1) = ⟶ 60
     PCR(2, 2) = ⟶ 2
     PC(4) = ⟶ 6
     CR(5, 7) = ⟶ 330
     comb({a, b, c}, 2) = ⟶ {{a, b}, {a, c}, {b, c}}   (3 combinaciones) ⚠ nada
     5!! = ⟶ 15 ⚠ doble factorial
     a := 2
     b := 3
     ab! = ⟶ 12
     fib(30) = ⟶ 832040
     esprimo(1000003) = ⟶ verdadero
     divisores(12) = ⟶ [1; 2; 3; 4; 6; 12]`,
  ],
  [
    'pieces take the branch that holds and no other',
    `x := -4
     trozos(x < 0, -x, x >= 0, 1/0) = ⟶ 4
     trozos(x > 0, 1) ⟶ ✗ ninguna de sus condiciones
     f(x) := 2 heaviside(x - 1) + 3 pulso(x, 2, 4) - rampa(x - 5)
     f(3) = ⟶ 5
     f(6) = ⟶ 1
     H(0) = ⟶ 0.5
     H := 3 m
     H(2) = ⟶ 6 m`,
  ],
  [
    'sums and products',
    `Sum(i + 1, i, 1, 10) = ⟶ 65 ⚠ encierra la sumatoria entre paréntesis
     Sum((i + 1), i, 1, 10) = ⟶ 65 ⚠ nada
     sum(i + 1, i, 1, 10) = ⟶ 65 ⚠ nada
     Sum(i, i, 1, 0.1*30) = ⟶ 6
     Sum(i, i, 1, 2.5) ⟶ ✗ tienen que ser números ENTEROS
     Sum(1/n^2, n, 1, inf) ⟶ →
     Sum([i N, 2 N], i, 1, 3) = ⟶ [6 N; 6 N]
     Product(k, k, 1, 5) = ⟶ 120`,
  ],
  [
    'calculus with numbers',
    `f(x) := x^2
     deriv(f, 2) = ⟶ 4
     x := 5
     deriv(f(x), x, 2) = ⟶ 4
     f′(3) = ⟶ 6
     deriv(x^3 - 3x^2 + 2, x, 2) = ⟶ 0
     Integral(sin(t), t, 0, 2*pi) = ⟶ 0
     f''(3) = ⟶ 2
     f'''(3) = ⟶ 0
     s(x) := sen(x)
     s''(5) = ⟶ 0.958924
     s'(pi/2) = ⟶ 0
     k(x) := 3x + 2
     k''(2) = ⟶ 0
     w(x) := e^(-2x)*cos(10x)
     w''(0) = ⟶ -96
     q(x) := s(x^2)*ln(x) + |x|^3
     q'(2) = ⟶ 9.80931
     p := 2
     j(x) := px^2 + 3x
     j'(3) = ⟶ 15
     R_1 := 1 unidad_kohm
     C_1 := 1 unidad_uF
     u(t) := 12 unidad_V*e^(-t/(R_1*C_1))
     u'(0 unidad_s) = ⟶ -12000 V/s
     d(x) := |x|
     d'(0) ⟶ ✗ no coinciden
     f′(t) = ⟶ →
     f′(π) + f′(e) = ⟶ 11.7197
     integ(f, 0, 3) = ⟶ 9
     Integral(t^2, t, 0, 2 s) = ⟶ 2.66667 s³
     Integral(t^2, t) ⟶ →
     Integral(1/t^2, t, 1, inf) ⟶ →
     root(t^2 - 2, t, 1) = ⟶ 1.41421
     x′ ⟶ ✗ no es una función
     y′ ⟶ →
     g(x, y) := x^2*y
     Derivative(g, x) ⟶ →
     y := 3
     Derivative(g, x) ⟶ 30`,
  ],
  [
    'phasors',
    `fasor(10, 90) = ⟶ 10i
     fasor(10 V, pi/2) = ⟶ 10i V ⚠ nada
     10∠π/6 V = ⟶ (8.66025 + 5i) V ⚠ nada
     a_0 := 1
     fasor(10, a_0) = ⟶ 5.40302 + 8.41471i ⚠ se leyó en radianes
     polar(3 + 4i) = ⟶ [5; 53.1301°]
     rect(3 m, 4 s) ⟶ ✗ misma clase de magnitud`,
  ],
])('%s', (_que, lineas) => compruebaHoja(lineas));

test('a function that calls itself ends in words, and the next formula is not touched', () => {
  const corre = hoja();
  corre('g(x) := x');
  corre('g(x) := g(x) + 1');
  expect(corre('g(2)').error).toContain('demasiado profunda');
  corre('n(k) := si(k <= 1, 1, k*n(k - 1))');
  expect(corre('n(10) =').display?.texto).toBe('3628800');
  const lenta = corre('Sum(Sum(Sum(Sum(1, i, 1, 100), j, 1, 100), k, 1, 100), l, 1, 100)');
  expect(lenta.error).toContain('La cuenta es demasiado larga');
});

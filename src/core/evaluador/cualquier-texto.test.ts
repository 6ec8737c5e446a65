import { expect, test } from 'vitest';
import { segundos } from '../../../tools/calma.mjs';
import { BUILTIN_FUNCTIONS } from '../lenguaje/funciones';
import { mulberry32 } from '../numerico/azar';
import { hoja, leido } from './hoja.prueba';

const VALORES = [
  ...['x := 3', 'n := 0', 'm := 5 kg', 'T_1 := 25 degC', 'z := 2 + 3i', 'v := [1, 2, 3]', 'w := [1 m, 2 m, 3 m]'],
  ...['A := [1, 2; 3, 4]', 'B := [1 + i, 2; 3, 4 i]', 'S := {1, 2, 3}', 'p := 1 < 2', 'f(t) := t^2 + 1'],
];
const HOJAS = '0 1 -1 0.5 10 1e300 1e-300 7 x m v A z f S p w B T_1 n y pi e i kg s degC inf a h verdadero xm'.split(
  ' ',
);
const OPERADORES = '+ - * / ^ mod × ± < > <= ∈ ⊆ ∪ ∩ ∧ ∨ ·'.split(' ');
const FUNCIONES = [...BUILTIN_FUNCTIONS, 'f'];
/** Words of the machine and not of the program. */
const DE_MAQUINA = /algo falló|undefined|null|NaN|Infinity|not a|Cannot|object Object|Maximum|Invalid|BigInt/;

test.each([1, 2, 3])('any text gives a result or a Spanish error, soon (%i)', (semilla) => {
  const azar = mulberry32(semilla);
  const uno = (lista: readonly string[]): string => lista[Math.floor(azar() * lista.length)]!;
  const lista = (hondo: number): string =>
    Array.from({ length: 1 + Math.floor(azar() * 3) }, () => expresion(hondo - 1)).join(', ');
  const formas: ((hondo: number) => string)[] = [
    () => uno(HOJAS),
    (h) => `${expresion(h - 1)} ${uno(OPERADORES)} ${expresion(h - 1)}`,
    (h) => `${expresion(h - 1)} ${expresion(h - 1)}`,
    (h) => `${uno(FUNCIONES)}(${lista(h)})`,
    (h) => `${uno(FUNCIONES)}(${lista(h)})`,
    (h) => `[${lista(h)}; ${lista(h)}]`,
    (h) => `{${lista(h)}}`,
    (h) => `|${expresion(h - 1)}|!`,
  ];
  const expresion = (hondo: number): string =>
    hondo <= 0 ? uno(HOJAS) : formas[Math.floor(azar() * formas.length)]!(hondo);

  const corre = hoja();
  VALORES.forEach(corre);
  for (let k = 0; k < 4000; k++) {
    const linea = expresion(3) + uno(['', ' =', ' = m']);
    let resultado: ReturnType<typeof corre>;
    const inicio = performance.now();
    try {
      resultado = corre(linea);
    } catch (error) {
      expect((error as Error).name, linea).toBe('ErrorLectura');
      continue;
    }
    expect([leido(resultado), ...(resultado.avisos ?? []).map((a) => a.texto)].join('\n'), linea).not.toMatch(
      DE_MAQUINA,
    );
    // how slow the machine is takes a while to know itself
    const tarda = performance.now() - inicio;
    if (tarda > 15_000) expect(tarda, linea).toBeLessThan(segundos(15));
  }
});

test('whatever the shape of its lists and matrices, a function gives a result or a Spanish error', () => {
  const corre = hoja();
  const formas = {
    a: '[5]',
    c: '[1; 2; 3]',
    r: '[1, 2, 3]',
    M: '[1, 2; 3, 4]',
    N: '[1, 2; 3, 4; 5, 6]',
    u: '[1 m; 2 m]',
  };
  for (const [nombre, valor] of Object.entries(formas)) corre(`${nombre} := ${valor}`);
  const nombres = Object.keys(formas);
  const datos = nombres.flatMap((x) => nombres.flatMap((y) => [`${x}*${y}`, `${x}, ${y}`]));
  for (const funcion of BUILTIN_FUNCTIONS)
    for (const dato of datos) {
      const linea = `${funcion}(${dato}) =`;
      expect(leido(corre(linea)), linea).not.toMatch(DE_MAQUINA);
    }
});

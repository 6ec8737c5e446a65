import { describe, expect, test, vi } from 'vitest';
import { sinPrisa } from '../../../../tools/reloj';
import { Evaluator } from '../../../core/evaluador';
import { Texto, type Valor, vec } from '../../../core/evaluador/valores';
import { AST } from '../../../core/lenguaje';
import { quantity, scalar } from '../../../core/unidades/magnitud';
import { recorre } from './arbol';
import { compila } from './compila';
import { ejecuta } from './corre';
import { corre, leido } from './corre.prueba';
import { comoFuncion } from './funcion';
import { type ProgramaEscrito, programaDe } from './texto';

const ambito = (valores: Record<string, Valor>) => ({ get: (n: string) => valores[n] });
const HOJA = ambito({
  n: scalar(5),
  L: quantity(3, 'km'),
  v: vec([5, 3, 8].map(scalar)),
});

sinPrisa();

describe('what a program gives', () => {
  test.each([
    ['S := 0\npara k desde 1 hasta 4\n  S := S + k', '10'],
    ['para k desde 1 hasta 0\n  mostrar k\ndevolver 7', '7'],
    ['S := 0\npara t desde 0 hasta 1 paso 0.1\n  S := S + 1\nS', '11'],
    ['para t desde 0 °C hasta 100 °C paso 50 °C\n  mostrar t\nt', '100 °C'],
    ['n := n + 1', '6'],
    ['v[2] := 7', '[5; 7; 8]'],
    ['M[2, 3] := 1 m', '[0 m, 0 m, 0 m; 0 m, 0 m, 1 m]'],
    ['nuevo[3] := 1 °C', '[0 °C; 0 °C; 1 °C]'],
    ['si 1 pF = 1.5 pF\n  1\nsi no\n  2', '2'],
    ['si 2 m = 200 cm ∧ ¬([1, 2] = [1, 3])\n  1\nsi no\n  2', '1'],
    ['si not(n > 5)\n  1\nsi no\n  2', '1'],
    ['x := 2\nsi x\n  "sí"', 'sí'],
    ['según 4.5\n  caso >= 4.5\n    "pasa"', 'pasa'],
    ['S := 0\npara cada x en 3,5; 4; 2,8\n  S := S + x\nS', '10.3'],
    ['según 4.5\n  caso 1,5; 4,5\n    "pasa"', 'pasa'],
    ['x := 3\nx = 3', 'verdadero'],
    ['m := 2\nx := 2\nx = m', 'verdadero'],
    ['λ := 2\nlambda + 1', '3'],
    ['función dobla(x, veces = 1)\n  S := x*2^veces\n  devolver S + n\ndobla(1) + dobla(1, veces = 3)', '20'],
    ['a := 1\nf(x) := x + a\na := 10\nf(1)', '11'],
    ['si 1 > 2\n  1', '✗ El programa terminó sin dar ningún valor'],
    ['d := 100 km\nt := 2 h\ndevolver d/t = m/s', '13.8889 m/s'],
    ['v := [1, 2]\ndevolver v != [1, 3]', 'verdadero'],
    ['V := 5 V\nV', '5 V'],
    ['constructor := 3\nconstructor + 1', '4'],
  ])('%s', (codigo, valor) => expect(leido(corre(codigo, HOJA))).toContain(valor));
});

describe('what is wrong stands at its block and says what to write', () => {
  test.each([
    ['S = 0', 'escribe «:=», así: S := 0'],
    ['si x > 0\n  1', '«x» todavía no tiene un valor'],
    ['devolver aprobado', 'va entre comillas: "aprobado"'],
    ['dia := "lunes"\nsi dia = 3\n  1', '¿Faltan o sobran comillas?'],
    ['"a" + 1', '«"a"» es un texto'],
    ['v[0] := 1', 'Los índices empiezan en 1'],
    ['w[10000, 10000] := 1', 'no cabe'],
    ['devolver', '«devolver» es un bloque: escribe solo esa palabra'],
    ['según 5\n  caso 9..1\n    1', 'escríbelo de menor a mayor (1..9)'],
    ['para t desde 0 min hasta 3 min\n  t', 'Ponle un paso, por ejemplo 1 min'],
    ['para k desde 1 hasta 5 paso 0\n  k', 'El paso es 0'],
    ['x := 2 m\nsi x\n  1', 'que no es verdadero ni falso'],
    ['factorizar(x^2 - 1)', 'necesita el motor simbólico'],
    ['función f(x)\n  devolver f(x)\nf(1)', 'Necesita un caso que devuelva un valor sin llamarse'],
    ['x := 1\nmientras x > 0\n  x := x + 1', 'Revisa'],
    ['si "lunes"\n  1', 'un texto solo no es una condición'],
    ['romper', '«romper» solo sirve dentro de un ciclo'],
    ['x += 1', 'Escribe x := x + 1.'],
    ['si n >= 5 y n < 7\n  1', '«y» se escribe ∧'],
    ['mostrar "son", 3*2', '"son {3*2}"'],
    ['según n\n  caso n > 3\n    1', 'escribe solo la comparación, por ejemplo «> 3»'],
    ['según n\n  caso 1 o 5\n    1', 'separados por comas'],
    ['devolver n = 2 s', 'magnitudes de distinta clase (5 y 2 s)'],
    ['t := "ab"\nrepetir 40 veces\n  t := "{t}{t}"', 'El texto pasa de 100.000 letras'],
    ['print(3)', 'es el bloque «mostrar»'],
    ['edad := input("Edad")', 'escribe el dato antes'],
    ["mostrar 'hola'", 'entre comillas dobles: "hola"'],
    ['lista := 1, 2, 3', 'lista := [1, 2, 3]'],
    ['lista := ["a", "b"]', 'Entre corchetes solo caben números'],
    ['5 -> x', 'escribe x := 5'],
    ['x <- 5', 'escribe «:=», así: x := 5'],
    ['i := i + 1', '«i» todavía no tiene valor cuando el programa llega aquí. Dáselo antes, por ejemplo i := 0.'],
    ['precio := 1.500,50', 'Los miles van juntos, sin punto: 1500.50'],
    ['x := 1; y := 2', 'una sola variable en cada renglón'],
    ['si n > 1 ∧ < 3\n  1', 'falta lo que se compara antes del «<»'],
    ['si n > 3entonces\n  1', '«entonces» sobra'],
    ['según n\n  caso x > 3\n    1', 'escribe solo la comparación, por ejemplo «> 3»'],
  ])('%s', (codigo, msg) => {
    const prog = programaDe({ codigo });
    const r = corre(codigo, HOJA);
    expect(leido(r)).toMatch(/^✗/);
    expect(r.error!.msg).toContain(msg);
    expect(r.error!.bloque).not.toBeNull();
    expect(prog.cuerpo.length).toBeGreaterThan(0);
  });
});

describe('what runs, and was hardly meant so, warns', () => {
  test.each([
    ['S := 1\nS = S + 1\nS', 'escribe «:=», así: S := S + 1'],
    ['S := 1\nrepetir 3 veces\n  S + 1\nS', 'escribe S := S + 1'],
    ['x := 1\nsi x = 3 ∨ 4\n  1\nx', 'Escribe las dos comparaciones: x = 3 ∨ x = 4'],
    ['según 7\n  caso 5-9\n    1\n7', 'Para un rango escribe 5..9'],
    ['para cada x en 5..1\n  x\n7', 'usa un «para» con paso −1'],
    ['m := 70 kg\nh := 1.75 m\nh', '«m» se leyó como tu variable, no como el metro'],
    ['x := 1\nmientras x > 10**(-13)\n  x := x/2\nx', 'Usa 10^(-10) o uno mayor'],
  ])('%s', (codigo, msg) => expect(corre(codigo).avisos).toMatchObject([{ msg: expect.stringContaining(msg) }]));
});

test('a program, or a function that a line calls, may only show something', () => {
  const r = corre('función saluda(quien)\n  mostrar "Hola, {quien}"\nsaluda("Ana")\nsaluda("Luis")');
  expect(r).toMatchObject({ ok: true, valor: undefined, salida: [{ texto: 'Hola, Ana' }, { texto: 'Hola, Luis' }] });
  expect(leido(corre('función f(x)\n  mostrar x\ny := f(1)'))).toContain('ponle un «devolver»');
});

test('a run tells what it did', () => {
  const r = corre('S := 0\npara k desde 1 hasta 600\n  si k ∈ {2, 3}\n    S := S + k\nmostrar "{S}"\nmostrar S');
  expect(r.salida.map((s) => s.texto)).toEqual(['5', 'S = 5']);
  expect(r.traza).toMatchObject({ columnas: ['S'], cortada: true });
  expect(r.traza.filas).toHaveLength(500);
  const decision = r.traza.filas.find((f) => f.decision && f.rama)!;
  expect(decision.valores).toMatchObject({ k: '2', S: '0' });
  expect(decision.conj![decision.rama!]).toMatchObject([{ x: '2', elems: ['2', '3'], dentro: true, idx: 0 }]);
  expect(r.ramas[decision.id]).toEqual({ [decision.rama!]: 2 });
  const [tabla] = Object.values(r.ciclos);
  expect(tabla).toMatchObject({ columnas: ['k', 'S'], cortada: true });
  expect(tabla!.filas[2]).toMatchObject({ vuelta: 3, valores: { k: '3', S: '5' }, nums: { k: 3, S: 5 } });
});

test.each(['v[k] := 1', 'v[1, k] := 1', 'v[k] := k^2/7', 'v[k, 1 + k mod 9] := 1'])(
  'the row of a long matrix has the beginning of it: %s',
  (linea) => {
    const r = corre(`para k desde 1 hasta 400\n  ${linea}\nmostrar "{v}"`);
    const visto = Object.values(r.ciclos)[0]!.filas.at(-1)!.valores.v!;
    expect(visto).toHaveLength(500);
    expect(r.salida[0]!.texto.startsWith(visto.slice(0, -1))).toBe(true);
  },
);

describe('as a function of the sheet', () => {
  const llama = (escrito: ProgramaEscrito, llamada: string): string => {
    const prog = programaDe(escrito);
    const fn = comoFuncion(prog, HOJA);
    const r = Evaluator.runStatement(
      AST.parse(llamada, { isFunction: (n) => n === prog.nombre }),
      ambito({ [prog.nombre]: fn, dia: new Texto('lunes') }),
    );
    return r.error ?? r.display!.texto;
  };
  const f = { nombre: 'f', params: ['x', 'k = n'], codigo: 'devolver x*k' };
  const g = { nombre: 'g', params: ['*datos', 'modo = "suma"', '**mas'], codigo: 'devolver "{modo} {datos} {mas}"' };
  test.each([
    [f, 'f(3)', '15'],
    [f, 'f(3, 2)', '6'],
    [f, 'f(k = 2, x = 4) + 1', '9'],
    [f, 'f(1, 2, 3)', 'f(x, k = n) recibe como mucho 2 argumentos y le diste 3.'],
    [f, 'f(k = 2, 1)', 'los argumentos sin nombre van antes'],
    [f, 'f()', 'Falta el valor de «x»'],
    [g, 'g(1, 2, color = 3)', 'suma [1; 2] color = 3'],
    [g, 'g(1, dia)', 'en un vector solo caben números: el 2.º de sobra es el texto «lunes»'],
    [{ nombre: 'h', params: ['x'], codigo: 'si x = 0\n  devolver 0\ndevolver 1 + h(x - 1)' }, 'h(50)', '50'],
    [{ nombre: 'h', params: ['x'], codigo: 'devolver 1 + h(x - 1)' }, 'h(1)', 'h(x): Hay más de 200 llamadas'],
    [{ nombre: 'h', params: ['x'], codigo: 'devolver h(x) + h(x)' }, 'h(1)', 'h(x): '],
  ])('%o %s', (prog, llamada, valor) => expect(llama(prog, llamada)).toContain(valor));

  test('a plot of an endless function waits once', () => {
    // Each look at the clock is 10 ms later than the one before.
    let reloj = 1e9;
    const ahora = vi.spyOn(performance, 'now').mockImplementation(() => (reloj += 10));
    try {
      const fn = comoFuncion(programaDe({ nombre: 'f', params: ['x'], codigo: 'mientras x > 0\n  x := x + 1' }), HOJA);
      const llama = (): number => {
        const antes = ahora.mock.calls.length;
        expect(() => fn.nativo!([scalar(1)], null, {})).toThrow('se detuvo, para no congelar la hoja');
        return ahora.mock.calls.length - antes;
      };
      expect(llama()).toBeGreaterThan(100);
      for (let i = 0; i < 20; i++) expect(llama()).toBeLessThan(20);
      reloj += 1000;
      expect(llama()).toBeGreaterThan(100);
    } finally {
      ahora.mockRestore();
    }
  });

  test('an edit is seen by the next call', () => {
    const prog = programaDe(f);
    const fn = comoFuncion(prog, HOJA);
    expect(fn.nativo!([scalar(3)], null, {})).toMatchObject({ si: 15 });
    recorre(prog.cuerpo, (n) => 'txt' in n && Object.assign(n, { txt: 'x + k' }));
    expect(fn.nativo!([scalar(3)], null, {})).toMatchObject({ si: 8 });
  });
});

describe('what a program takes from the sheet', () => {
  test.each([
    ['n := n + 1', 'n', 'n'],
    ['para k desde 1 hasta 3\n  y := k\ny', 'y', 'y'],
    ['si a > 0\n  x := 1\nsi no\n  x := 2\nx', 'a', ''],
    ['si a > 0\n  x := 1\nx', 'a x', 'x'],
    ['repetir\n  x := 1\nhasta que x = 1\nx', '', ''],
    ['x := 1\ndevolver x\ny := z', 'z', ''],
    ['w[i] := 0', 'i w', 'w'],
    ['función f(t)\n  devolver t*x + q\nx := 1\nf(2)', 'q', ''],
    ['s := "hola {quien}"', 'quien', ''],
    ['p := p + 1', 'p', 'p'],
  ])('%s', (codigo, lee, posibles) => {
    const c = compila(programaDe({ codigo, nombre: 'p' }));
    expect([...c.lee].toSorted().join(' ')).toBe(lee);
    expect([...c.antesDeAsignar].join(' ')).toBe(posibles);
  });
});

test.each([
  ['x := 1\nmientras x > 0\n  x := x + 1', 'mientras'],
  ['x := 1\nmientras x > 0\n  para k desde 1 hasta 3\n    x := 2', 'mientras'],
  ['para k desde 1 hasta 3\n  repetir\n    x := 1\n  hasta que x > 1', 'repetir'],
])('an endless loop is marked itself, wherever the limit came: %s', (codigo, tipo) => {
  const prog = programaDe({ codigo });
  let marcado = '';
  let reloj = 2e9;
  const ahora = vi.spyOn(performance, 'now').mockImplementation(() => (reloj += 10));
  const { error } = ejecuta(prog, { scope: null });
  ahora.mockRestore();
  recorre(prog.cuerpo, (n) => {
    if (n.id === error!.bloque && 't' in n) marcado = n.t;
  });
  expect(marcado).toBe(tipo);
});

import { expect, test } from 'vitest';
import type { Ambito } from '../evaluador/contexto';
import { runStatement } from '../evaluador/sentencia';
import type { Valor } from '../evaluador/valores';
import { parse } from '../lenguaje/sentencia';
import { isUnit } from '../unidades/lee';
import { quantity, scalar } from '../unidades/magnitud';
import type { Quantity } from '../unidades/tipos';
import { Graph } from '.';
import type { FuncionCalculo } from './tipos';

type Solucion = Record<string, Valor>;

/** A sheet, line by line. Behind a line may stand what it finds: null while it is looking. */
function hoja(...lineas: (string | [linea: string, ...soluciones: Solucion[] | [letra: string]])[]) {
  const graph = new Graph();
  for (const [i, una] of lineas.entries()) {
    const [linea] = [una].flat() as [string];
    const lee = () =>
      parse(linea, { isUnit, isFunction: (n) => graph.isFunction(n), esVariable: (n) => graph.esVariable(n) });
    graph.set(`f${i}`, { statement: lee(), reanaliza: lee, order: [i * 50, 0] });
  }
  const halla = (i: number, soluciones: Solucion[]) =>
    graph.halla(`f${i}`, { nombres: Object.keys(soluciones[0]!), soluciones });
  graph.recompute();
  for (const [i, una] of lineas.entries()) {
    const [, ...soluciones] = [una].flat() as [string, ...(Solucion | string)[]];
    if (typeof soluciones[0] === 'string') graph.halla(`f${i}`, { nombres: [soluciones[0]], soluciones: null });
    else if (soluciones.length > 0) halla(i, soluciones as Solucion[]);
  }
  const dice = (i = lineas.length - 1): string => {
    const r = graph.nodes.get(`f${i}`)!.result!;
    if (r.espera) return '…';
    if (r.varias) return r.varias.map((v) => v.map((h) => `${h.nombre}`)).join(' o ');
    return r.error ? '✗' : r.needsSymbolic ? '→' : r.display!.texto;
  };
  return { graph, halla, dice };
}

const CINCO: [string, Solucion] = ['2*x = 10', { x: scalar(5) }];
const MEDIA_HORA: [string, Solucion] = ['e = v*t -> t', { t: quantity(0.5, 'h') }];
const TRES: [string, Solucion] = ['3*c = 9', { c: scalar(3) }];
const CUATRO: [string, Solucion] = ['3*m = 12', { m: scalar(4) }];
const PERIODO: [string, Solucion] = ['x = v*T', { T: quantity(2, 's') }];
const ALTURA: [string, Solucion] = ['m*g*h = 1/2*m*v^2 -> h', { h: quantity(2, 'km') }];

test.each([
  [['x := 3', CINCO, 'y := x + 1 ='], '6'],
  [[CINCO, 'y := x + 1 ='], '6'],
  // a definition below it is newer
  [[CINCO, 'x := 3', 'y := x + 1 ='], '4'],
  [['y := x + 1', 'y =', CINCO, 'y ='], '✗'],
  // a name alone is no unit and no constant, but behind a number it is
  [[MEDIA_HORA, 't = min'], '30 min'],
  [[ALTURA, 'h = m'], '2000 m'],
  [[MEDIA_HORA, 'm := 5 t = kg'], '5000 kg'],
  [['f := 5 Hz', ALTURA, 'E := h*f = J'], '3.31304×10^-33 J'],
  [['v := 60 km/h', MEDIA_HORA, 'd := v*t = km'], '30 km'],
  // nobody measures by the tesla, but the unit of a datum stays one
  [[PERIODO, 'f := 1/T ='], '0.5 Hz'],
  [[PERIODO, '60 s/T ='], '30'],
  [[PERIODO, 'B := 3 T ='], '3 T'],
  [[['Q = C*V', { C: quantity(3, 'F') }], 'k := 9*10^9 N*m^2/C^2 ='], '9000000000 N·m²/C²'],
  // what was shown as an is no a·n
  [['a := 2', 'n := 20', ['a + 60', { an: scalar(62) }], 'n*(5 + an)/2 ='], '670'],
  // beside plain numbers nobody speaks of light, whichever letter the line lacks besides
  [[['2*b = 8', { b: scalar(4) }], ['3*c = 9', { c: scalar(3) }], 'b*c ='], '12'],
  [[['3*r = 9', { r: scalar(3) }], ['2*h = 10', { h: scalar(5) }], 'V := r^2*h ='], '45'],
  [[['2*f = 8 Hz', { f: quantity(4, 'Hz') }], ALTURA, 'E := h*f = J'], '2.65043×10^-33 J'],
  [[TRES, 'E(m) := m*c^2', 'E(2 kg) = J'], '1.79751×10^17 J'],
  // nor where only the sheet's letter is meant; a name or an energy asks for the constant
  [[TRES, 't := 2 s', 'c*t ='], '6 s'],
  [[['12 = 3*R', { R: scalar(4) }], 'T := 300 K', 'R*T ='], '1200 K'],
  [[TRES, 'a := 2 cm', 'a + c ='], '✗'],
  [[TRES, 'f := 5 Hz', 'lambda := c/f ='], '59958492 m'],
  [[TRES, '5 kg*c^2 ='], '4.49378×10^17 J'],
  [[['5*G = 10', { G: scalar(2) }], 'M := 6*10^24 kg', 'r := 6400 km', 'g := G*M/r^2 ='], '9.77681 m/s²'],
  // a number multiplied by e, and never its powers
  [[['2*e + a = 11', { e: scalar(3), a: scalar(5) }], 'a*e ='], '15'],
  [[['2*e + a = 11', { e: scalar(3), a: scalar(5) }], 'a*e^0 + e^1 ='], '7.71828'],
  // behind a number stands a unit, in functions only where they speak of measures; few mean the tonne
  [[CUATRO, 'f(x) := 2m*x', 'f(1) ='], '8'],
  [['f(x) := 2m*x', CUATRO, 'f(1) ='], '8'],
  [[CUATRO, 's(t) := 5m + 2m/s*t', 's(2 s) ='], '9 m'],
  [[CUATRO, 'd := 5 m ='], '5 m'],
  // glued and alone it is what was found: nobody asks for three metres
  [[CUATRO, '3m ='], '12'],
  [[CUATRO, '3\u2009m ='], '3 m'],
  [[CUATRO, '3m*2m ='], '6 m²'],
  [[CUATRO, '3m = cm'], '300 cm'],
  [[['2*t = 10', { t: scalar(5) }], '3t ='], '15'],
  [[['3*m + n = 7', { m: scalar(2), n: scalar(1) }], '2m*n ='], '4'],
  [[['2*M = 10', { M: scalar(5) }], '0.1 M ='], '0.1 mol/L'],
  [['f(x) := x^2 + b*x + c', ['f(1) = 0', { b: scalar(-3), c: scalar(2) }], 'f(3) ='], '2'],
  // functions count with it where they are asked
  [['a := 2', ['3*a = 9', { a: scalar(3) }], 'f(x) := a*x', 'f(2) ='], '6'],
  [[['3*a = 9', { a: scalar(3) }], 'f(x) := a*x', 'f(2) ='], '6'],
  // what was found since is newer than what stood above the function, whichever equation has told it
  [['a := 2', 'f(x) := a*x', ['f(3) = 15', { a: scalar(5) }], 'f(2) ='], '10'],
  [['a := 2', 'f(x) := a*x', ['3*a = 15', { a: scalar(5) }], 'f(2) ='], '10'],
  // equations and algebra stay
  [[CINCO, 'y = 3*x + 2'], '→'],
  [[CINCO, '(x + 1)^2 ->'], '→'],
  [[CINCO, 'x^2 > 4'], '→'],
  // of another kind than what the line needs
  [['x := 2 cm', CINCO, 'y := x + 3 cm ='], '5 cm'],
  // only one of them has a logarithm; both squares are the same; else nobody chooses
  [['x := 3', ['x^2 = 4', { x: scalar(-2) }, { x: scalar(2) }], 'y := lg(x/2) + 1 ='], '1'],
  [[['x^2 = 4', { x: scalar(-2) }, { x: scalar(2) }], 'x^2 ='], '4'],
  [['x := 3', ['x^2 = 4', { x: scalar(-2) }, { x: scalar(2) }], 'x + 1 ='], 'x o x'],
  // a rule has an x of its own
  [['x := 3', ['x^2 = 4', { x: scalar(-2) }, { x: scalar(2) }], 'g(x) = 2*x + 1'], '→'],
  // still looking
  [['x := 3', ['2*x = 10', 'x'], 'y := x + 1', 'y ='], '…'],
  [['x := 3', ['2*x = 10', 'x'], 'y := 4 ='], '4'],
  // 2m are no metres below a mass that is on its way, and a function waits for what it reads
  [[['2*x = 10', 'x'], 'm := x*3 kg', 'q := 2m', 'q ='], '…'],
  [[['2*x = 10', 'x'], 'm := x*3 kg', 'f(t) := m*t', 'f(2) ='], '…'],
] as [Parameters<typeof hoja>, string][])('%j comes to %s', (lineas, valor) => {
  expect(hoja(...lineas).dice()).toBe(valor);
});

test('an equation has one x, wherever it stands, and the x of a limit is its own', () => {
  const lineas = ["y = f(2) + f'(2)*(x - 2)", 'y + x = 1', 'Limit(x^2, x, 2) ='];
  const { graph } = hoja('x := 8', 'f(x) := x^3', ['2*x + 1 = 7', { x: scalar(3) }], ...lineas);
  expect(['f3', 'f4'].map((id) => graph.scopeFor(id).get('x'))).toMatchObject([{ si: 3 }, { si: 3 }]);
  expect(graph.nodes.get('f5')!.result!.hallados).toBeUndefined();
});

test('an equation takes none of several answers', () => {
  const { graph } = hoja('x := 7', ['x^2 = 4', { x: scalar(-2) }, { x: scalar(2) }], 'x + y = 10');
  expect(graph.scopeFor('f2').get('x')).toMatchObject({ si: 7 });
});

test('what follows from it follows at once, and goes with it', () => {
  const { graph, halla, dice } = hoja('x := 3', CINCO, 'y := x + 1', 'y =');
  halla(1, [{ x: scalar(7) }]);
  expect(dice()).toBe('8');
  graph.remove('f1');
  graph.recompute();
  expect(dice()).toBe('4');
});

test('a value that a hand moves stays, and the found one is told', () => {
  const { graph, dice } = hoja('x := 3', CINCO, 'x + 1 =');
  graph.set('f0', { writes: 'x', evalFn: () => ({ value: scalar(4) }), order: [0, 0] });
  graph.recompute();
  expect(dice()).toBe('5');
  expect(graph.nodes.get('f2')!.result).toMatchObject({ ofrecidos: [{ nombre: 'x', valor: { si: 5 } }] });
});

test('a region has no value for a letter with several answers, and learns which ones; nor has a function that it calls', () => {
  const raices: [string, Solucion, Solucion] = ['a^2 = 9', { a: scalar(-3) }, { a: scalar(3) }];
  const { graph } = hoja('a := 7', raices, 'f(x) := a*x', 'b := 1');
  const mira = (expr: string): string => {
    try {
      return `${(graph.evalAt([900, 0], expr) as Quantity).si}`;
    } catch (error) {
      return (error as Error).message;
    }
  };
  const pide = expect.stringMatching(/varios valores: elige/);
  expect(['a', 'f(1)', 'b'].map(mira)).toEqual([pide, pide, '1']);
  const evalFn: FuncionCalculo = ({ get }) => ({ value: get('f') && get('a') });
  graph.set('r', { evalFn, reads: ['f', 'a'], order: [900, 0] });
  graph.recompute();
  expect(graph.nodes.get('r')!.result).toMatchObject({
    error: pide,
    varias: [[{ nombre: 'a', valor: { si: -3 } }], [{ nombre: 'a', valor: { si: 3 } }]],
  });
  // moved by hand it is drawn again with what it sees
  expect(() => graph.scopeFor('r').get('a')).toThrow('elige');
});

test.each([
  [['a := 7', ['2*a = 10', { a: scalar(5) }], 'f(x) := a*x'], 10],
  [['f(x) := a*x', ['f(1) = 5', { a: scalar(5) }]], 10],
  [[CUATRO, 'f(x) := 2m*x + m'], 20],
  [[TRES, 'g(x) := c*x', 'f(x) := g(x) + c'], 9],
] as [Parameters<typeof hoja>, number][])(
  'below %j a plot, also one that is moved, and a place in a text count with what was found',
  (lineas, si) => {
    const { graph } = hoja(...lineas);
    const f = parse('f(2)', { isUnit, isFunction: () => true });
    const mira = (ambito: Ambito) => (runStatement(f, ambito, {}).value as Quantity).si;
    graph.set('r', { evalFn: (ambito) => ({ extra: mira(ambito) }), reads: ['f'], order: [900, 0] });
    graph.recompute();
    const movida = mira(graph.scopeFor('r'));
    expect([graph.nodes.get('r')!.result!.extra, movida, graph.evalAt([900, 0], 'f(2)')]).toMatchObject([
      si,
      si,
      { si },
    ]);
  },
);

test('a found number that gives way to a constant is told', () => {
  const { graph } = hoja(TRES, 'm := 2 kg', 'E := m*c^2 =');
  expect(graph.nodes.get('f2')!.result!.ofrecidos).toMatchObject([{ nombre: 'c', esConstante: true }]);
});

test('what a region calculates counts with it, but one that looks for letters itself finds them open', () => {
  const { graph } = hoja('x := 3', CINCO, ['3*a = 6', { a: scalar(2) }]);
  const lee = (busca: boolean): unknown[] => {
    const vistos: unknown[] = [];
    const evalFn: FuncionCalculo = ({ get }) => {
      vistos.push(...['x', 'a'].map((n) => (get(n) as Quantity | undefined)?.si));
      return {};
    };
    graph.set('r', { evalFn, reads: ['x', 'a'], busca, order: [900, 0] });
    graph.recompute();
    return vistos;
  };
  expect([lee(false), lee(true)]).toEqual([
    [5, 2],
    [5, undefined],
  ]);
  expect(graph.evalAt([900, 0], 'x + a')).toMatchObject({ si: 7 });
});

test('a region counts with every letter that was found; behind a number stands a unit', () => {
  const recta: [string, Solucion] = ['f(1) = 5', { m: scalar(3), c: scalar(2) }];
  const { graph } = hoja('f(x) := m*x + c', recta);
  const vistos: unknown[] = [];
  const evalFn: FuncionCalculo = (ambito) => {
    for (const linea of ['f(4)', 'm*4 + c', '5 m'])
      vistos.push(
        (runStatement(parse(linea, { isUnit, isFunction: (n) => n === 'f' }), ambito, {}).value as Quantity).si,
      );
    return {};
  };
  graph.set('r', { evalFn, reads: ['f', 'm', 'c'], order: [900, 0] });
  graph.recompute();
  expect(vistos).toEqual([14, 14, 5]);
  // h·c/x speaks of light
  graph.set('r', { evalFn: ({ get }) => ({ value: get('c') }), reads: ['h', 'c'], order: [900, 0] });
  graph.recompute();
  expect(graph.nodes.get('r')!.result!.value).toBeUndefined();
});

test('the hour of a unit that is asked for is no height that was found', () => {
  const { graph, dice } = hoja(
    'h := 11 cm',
    ['2*h = 12 cm', { h: quantity(6, 'cm') }],
    'd := 150 km',
    'd/(2 s) = km/h',
  );
  expect(dice()).toBe('270000 km/h');
  expect(graph.nodes.get('f3')!.result!.hallados).toBeUndefined();
});

import '../../../core/evaluador';
import { describe, expect, test } from 'vitest';
import { segundos } from '../../../../tools/calma.mjs';
import type { FormaTrazo, SerieTrazo, TrazoGrafica, VistaGrafica } from '../../../core/ajenos';
import { Graph } from '../../../core/grafo';
import { parse } from '../../../core/lenguaje/sentencia';
import { isUnit } from '../../../core/unidades/registro';
import { PlotComando } from '../../../math/curvas/plot-comando';
import { ventanaDeConicas } from '../conicas';
import { conFalta } from '../edita/cambios';
import { TIPOS } from '../ejemplos';
import { ventanaDeCurvas } from '../encuadra';
import { conEjemplo, trazoNuevo, VISTA } from '../registro';
import { errorDeTodas, lecturas, muestrea, siguenValiendo } from '.';

function hoja(...lineas: string[]) {
  const g = new Graph();
  const entorno = { isFunction: (n: string) => g.isFunction(n), esVariable: (n: string) => g.esVariable(n) };
  for (const [i, l] of lineas.entries()) {
    g.set(`f${i}`, { statement: parse(l, { ...entorno, isUnit }), order: [i * 50, 0] });
  }
  g.recompute();
  return { ambito: g.scopeFor([9000, 0]), ctx: g.ctx, hoja: entorno };
}

const LUGAR = hoja(
  'h(t) := 20 t - 4.9 t^2',
  'a := 2',
  'v_0 := 72 km/h',
  'M := [1, 2; 3, 4; 5, 7]',
  'F := [3; 4]',
  'Z := 3 ohm + 4 ohm*i',
);

const trazo = (cambios: Partial<TrazoGrafica>): TrazoGrafica => ({ ...trazoNuevo(cambios.tipo), ...cambios });
const de = (t: Partial<TrazoGrafica> | string, vista: Partial<VistaGrafica> = {}, lugar = LUGAR): SerieTrazo => {
  const traces = typeof t === 'string' ? PlotComando.lee(t).trazos : [trazo(t)];
  return muestrea(traces, { ...VISTA, ...vista }, lugar)[0]!;
};

test.each<[expr: string, en2: number]>([
  ['x(4,5-x)', 5],
  ['x(2,5)', 5],
  ['a(1,5+x)', 7],
  ['x(3-0,5x)', 4],
  ['max(x;2,5)', 2.5],
])('a decimal comma behind a letter that multiplies: %s', (expr, en2) => {
  const { xs, ys } = de({ expr, n: 3 }, { x0: 1, x1: 3 });
  expect([xs![1], ys![1]]).toEqual([2, en2]);
});
const formas = <F extends FormaTrazo['f']>(s: SerieTrazo, f: F) =>
  s.formas.filter((x): x is Extract<FormaTrazo, { f: F }> => x.f === f);
const textos = (s: SerieTrazo): string[] => formas(s, 'texto').map((x) => x.txt);

test('the example of every kind draws, and says nothing', () => {
  for (const [tipo] of TIPOS) {
    const s = de(conEjemplo(trazoNuevo(), tipo));
    expect([tipo, s.error, s.aviso, s.formas.length > 0]).toEqual([tipo, null, null, true]);
  }
});

test('the names of asymptotes lie on neither the line nor the curve', () => {
  const s = de({ expr: '(x^2-4)/(x^2-1)', asintotas: true }, { x0: -5, x1: 5, y0: -6, y1: 8 });
  const [izquierda, derecha, llana] = formas(s, 'texto');
  expect([izquierda!.txt, derecha!.txt, llana!.txt]).toEqual(['x = −1', 'x = 1', 'y = 1']);
  // right of x = −1 the curve comes from above, and right of x = 1 from below
  expect([izquierda!.y < 0, derecha!.y > 0, izquierda!.x > -1, derecha!.x > 1]).toEqual([true, true, true, true]);
  // there it runs below y = 1
  expect(llana!.y).toBeGreaterThan(1.3);
});

test('… nor on each other, also where the last one stands at the left of its line', () => {
  const nombres = formas(de({ expr: 'tan(x)^2', asintotas: true }, { x0: -6, x1: 6, y0: 0, y1: 50 }), 'texto');
  const sitios = nombres.map(({ x, y, align }) => ({ x: align === 'right' ? x - 2.2 : x, y }));
  const juntos = sitios.filter((a, i) => sitios.some((b, j) => j < i && Math.abs(a.x - b.x) < 2.2 && a.y === b.y));
  expect([nombres.length, juntos]).toEqual([4, []]);
});

test('data may be calculated, and a decimal comma among them is told', () => {
  const xs = (datos: string) => formas(de({ tipo: 'puntos', datos }), 'puntos').flatMap((f) => f.pts);
  expect(xs('1/2, 3; 10^-1, 2 x 10^3')).toEqual([
    [0.5, 3],
    [0.1, 2000],
  ]);
  const aviso = (tipo: TrazoGrafica['tipo'], datos: string) => de({ tipo, datos }).aviso;
  expect(aviso('puntos', '0,02 0,95; 0,04 2,02')).toContain('«0,02 0,95» se leyó como (0; 2) y (0; 95)');
  expect(aviso('histograma', '12 15,5 11 18')).toContain('Escribe 15.5.');
  const mejor = (tipo: TrazoGrafica['tipo'], datos: string) => {
    const { corregidos = [] } = de({ tipo, datos });
    return [...corregidos, ...new Set(corregidos.map((d) => de({ tipo, datos: d }).aviso))];
  };
  expect(mejor('puntos', '0,02 0,95; 0,04 2,02')).toEqual(['(0,02; 0,95) (0,04; 2,02)', null]);
  expect(mejor('puntos', '2,5 3\n−3,5 4')).toEqual(['(2,5; 3) (−3,5; 4)', null]);
  expect(mejor('barras', '1 2,5; 2 3')).toEqual(['(1; 2,5) (2; 3)', null]);
  expect(aviso('puntos', '1,2,1; 2,3,9')).toContain('«1,2,1» se leyó como (1; 2)');
  expect(mejor('puntos', '1,2,1; 2,3,9; 3,6,1')).toEqual(['(1; 2,1) (2; 3,9) (3; 6,1)', null]);
  expect(mejor('barras', '0,0; 0,5,1,2; 1,2,5')).toEqual(['(0; 0) (0,5; 1,2) (1; 2,5)', null]);
  expect(mejor('histograma', '12 15,5 11 18')).toEqual(['12 15.5 11 18', null]);
  // which comma is the decimal one is seen in the steps of x; else both are offered
  expect(mejor('puntos', '0,5,1; 1,0,2; 1,5,3; 2,0,4')).toEqual(['(0,5; 1) (1,0; 2) (1,5; 3) (2,0; 4)', null]);
  expect(mejor('puntos', '1,2,1; 2,3,9')).toEqual(['(1; 2,1) (2; 3,9)', '(1,2; 1) (2,3; 9)', null]);
  expect(mejor('puntos', '1, 2,1; 2, 3,9')).toEqual(['(1; 2,1) (2; 3,9)', null]);
  expect(mejor('puntos', '0,5,-1,2; 1,5,-2,4')).toEqual(['(0,5; -1,2) (1,5; -2,4)', null]);
  expect(mejor('ojiva', '12,5, 13,1, 14')).toEqual(['12.5 13.1 14', null]);
  // in powers of ten and fractions too
  expect(mejor('puntos', '1,5 2,5·10^-3; 2,5 3,1·10^-3')).toEqual(['(1,5; 2,5·10^-3) (2,5; 3,1·10^-3)', null]);
  expect(mejor('histograma', '1,6·10^-19 3,2 · 10^-19')).toEqual(['1.6·10^-19 3.2·10^-19', null]);
  expect(xs('(1/3; 2,5) (2,5·10^-3; 4)')).toEqual([
    [1 / 3, 2.5],
    [0.0025, 4],
  ]);
  expect(formas(de({ tipo: 'vector', datos: '(1/2; 2,5)' }), 'vector')[0]!.a).toEqual([0.5, 2.5]);
  expect(aviso('vector', '3,4; 1,5 2,5')).toContain('No se entiende como vector: «1,5 2,5»');
  expect(formas(de({ tipo: 'barras', datos: 'a: 7.2; b: 1/4' }), 'area').map((f) => f.pts[1]![1])).toEqual([7.2, 0.25]);
  expect(aviso('argand', '6 + 3/10i')).toBeTruthy();
  expect(mejor('barras', 'lunes 4,5; martes 7,2; jueves 6')).toEqual(['lunes: 4.5; martes: 7.2; jueves: 6', null]);
  // as a spreadsheet gives 1,200, 1,350 and 980
  expect(aviso('puntos', '1,1.200; 2,1.350; 3,980')).toContain('«1.200» se leyó como 1,2, no como 1200.');
  expect(mejor('puntos', '1,1.200; 2,1.350; 3,980')).toEqual(['(1; 1200) (2; 1350) (3; 980)', null]);
  for (const [tipo, datos] of [
    ['puntos', '0,0; 1,1; 2,4'],
    ['puntos', '100,1.250; 200,1.500; 300,1.750'],
    ['puntos', '1,998.125; 2,1000; 3,1001.250'],
    ['puntos', '0,0,1,1,2,4'],
    ['puntos', '0, 0; 1.5, 1; -2, 4'],
    ['puntos', '(1,5; 2) (2; 3)'],
    ['histograma', '12,15,11,18'],
    ['histograma', '12, 15,11, 18, 14'],
    ['barras', '1,4; 2,7'],
    ['barras', 'Grupo 1,4; Grupo 2,5'],
    ['barras', 'lunes,4; martes,7'],
  ] as const) {
    expect([datos, aviso(tipo, datos)]).toEqual([datos, null]);
  }
});

test('below a mass m, 5 cm² and ½ m are measures in a curve too', () => {
  const lugar = hoja('m := 5 kg', 'c := 2');
  expect(de('5 cm² + 0·x·1 m²', {}, lugar).ys!.at(-1)).toBeCloseTo(5e-4, 12);
  expect(de('½ m + 0·x·1 cm', {}, lugar).ys!.at(-1)).toBeCloseTo(0.5, 12);
});

describe('functions', () => {
  test('a function of the sheet is meant at each point, and gives its unit', () => {
    expect(de({ expr: 'h' }).ys!.at(-1)).toBeCloseTo(de('h(x)').ys!.at(-1)!, 12);
    const s = de('v_0·x·1 s');
    expect([s.unidad, s.medida]).toEqual(['m', { factor: 1, offset: 0 }]);
    expect(de('v_0 + 0·x·v_0')).toMatchObject({ unidad: 'km/h', medida: { factor: 1 / 3.6 } });
  });

  test('a letter with a value before a parenthesis is a factor', () => {
    expect(de('y = a(x - 1)^2 - 4 [0, 3]').ys!.at(-1)).toBeCloseTo(4, 12);
  });

  test('a law under a root is drawn, and says which unit its variable lacks', () => {
    const lugar = hoja('T(L) := sqrt(L/(10 m/s^2))');
    const s = de('T(x)', {}, lugar);
    expect([s.error, s.falta?.unidad]).toEqual([null, 'm']);
    expect(s.aviso).toContain('«x» va aquí sin unidad');
    expect(de({ expr: 'T(x)', xunit: 'm' }, { x0: 0 }, lugar)).toMatchObject({ aviso: null, unidad: 's' });
  });

  test.each([
    ['t', 'v·t - 4,9t²'],
    ['x', 'v·x - 4,9·x^2'],
  ])('%s in %s counts seconds, and 4,9 is an acceleration', (variable, expr) => {
    const lugar = hoja('v := 20 m/s');
    const t = { ...PlotComando.lee(expr).trazos[0]!, variable };
    const { falta } = muestrea([t], VISTA, lugar)[0]!;
    const s = de(conFalta(t, falta!), { x0: 0, x1: 2 }, lugar);
    expect([falta?.unidad, s.unidad, s.error]).toEqual(['s', 'm', null]);
    expect(s.ys!.at(-1)).toBeCloseTo(20.4, 9);
  });

  test('a gas over a plain V asks for litres, and is then a pressure', () => {
    const t = { expr: 'n·0,082 atm·L/(mol·K)·T/V', variable: 'V' };
    const lugar = hoja('n := 2*mol', 'T := 300*K');
    const s = de(t, { x0: 1, x1: 10 }, lugar);
    expect([s.falta?.unidad, s.aviso]).toEqual(['L', '«V» va aquí sin unidad, y la curva sale en J.']);
    expect(de(conFalta(trazo(t), s.falta!), { x0: 1, x1: 10 }, lugar)).toMatchObject({ unidad: 'atm', aviso: null });
  });

  test('a cutting speed counts its turns as the formula does', () => {
    const s = de({ expr: 'π·x·n', xunit: 'mm' }, { x0: 0, x1: 12 }, hoja('n := 800 rpm'));
    expect([s.unidad, s.ys!.at(-1)]).toEqual(['m/s', expect.closeTo(0.5026548, 6)]);
  });

  test.each<[string, string]>([
    ['g(x)', '«g» no es una función de la hoja. Defínela más arriba con «g(x) := …» o escribe el producto con «·».'],
    ['2 +', 'No entiendo la expresión «2 +»'],
    ['a(x)', '«a» no es una función de la hoja.'],
    ['M', 'La expresión no da un número sino una matriz; no se puede dibujar.'],
    ['[x, 1]', 'una matriz'],
    ['sqrt(x - 500)', 'no tiene valores reales en esta ventana'],
    ['z', '«z»'],
    ['x + 2 m', 'No se puede sumar'],
    ['y < 2x + 1', 'se dibuja su frontera'],
  ])('%s tells why it is not drawn', (expr, dice) => {
    const s = de({ expr });
    expect(s.formas).toEqual([]);
    expect(s.error).toContain(dice);
  });

  test('xe^x is written by hand, until the sheet has an xe', () => {
    const { xs, ys } = de({ expr: '2xe^(-x) + xe' });
    const x = xs!.at(-1)!;
    expect(ys!.at(-1)).toBeCloseTo(2 * x * Math.exp(-x) + x * Math.E, 10);
    expect(de({ expr: '2xe^(-x) + xe' }, {}, hoja('xe := 5')).ys!.at(-1)).toBeCloseTo(2 * 5 ** -x + 5, 10);
  });

  test('curves that stand outside the usual window bring their own', () => {
    const ventana = (linea: string): (number | undefined)[] => {
      const { trazos, vista } = PlotComando.lee(linea);
      const base = { ...VISTA, ...vista };
      const v = ventanaDeCurvas(trazos, muestrea(trazos, base, LUGAR), base);
      return [v?.x0, v?.x1, v?.y0, v?.y1].map((x) => x && Math.round(x));
    };
    expect(ventana('r = 5')).toEqual([-6, 6, -6, 6]);
    expect(ventana('(5cos t, 3sen t)')).toEqual([-6, 6, -4, 4]);
    expect(ventana('x = 20')[1]).toBe(23);
    expect(ventana('r = 1 + cos(θ)')).toEqual([undefined, undefined, undefined, undefined]);
  });

  test('a conic or a line that the usual window cuts, misses or flattens brings its own', () => {
    const ventana = (linea: string) => {
      const { trazos, vista } = PlotComando.lee(linea);
      return ventanaDeConicas(trazos, LUGAR, { ...VISTA, ...vista });
    };
    const casos: [string, [number, number][], boolean?][] = [
      [
        'x^2 + y^2 - 4x + 6y - 12 = 0',
        [
          [-3, -3],
          [7, -3],
          [2, -8],
        ],
        true,
      ],
      [
        '(x-2)^2 + (y+1)^2 = a^2',
        [
          [4, -1],
          [2, -3],
        ],
        true,
      ],
      [
        'x^2/400 + y^2/100 = 1',
        [
          [-20, 0],
          [0, 10],
        ],
        true,
      ],
      [
        'x^2/100 - y^2/36 = 1',
        [
          [-10, 0],
          [10, 0],
        ],
        true,
      ],
      [
        '(x-10)^2 = 8(y-3)',
        [
          [10, 3],
          [14, 5],
        ],
        true,
      ],
      [
        '3x + 2y = 60',
        [
          [0, 30],
          [20, 0],
        ],
        false,
      ],
      [
        'x^2 + y^2 - 6x = 0; y = x - 1',
        [
          [6, 0],
          [0, -1],
        ],
        true,
      ],
    ];
    for (const [linea, puntos, iguales] of casos) {
      const v = ventana(linea)!;
      const ve = ([x, y]: [number, number]): boolean => x > v.x0 && x < v.x1 && y > v.y0 && y < v.y1;
      expect([linea, puntos.every(ve), v.iguales]).toEqual([linea, true, iguales]);
    }
    expect(['x^2 + y^2 = 25', '2x + 3y = 6', 'x^2/9 + y^2/4 = 1', 'x^3 + y^3 = 3xy', 'x ='].map(ventana)).toEqual([
      null,
      null,
      null,
      null,
      null,
    ]);
  });

  test('the letter that a curve runs over is its own, whatever it is worth on the sheet', () => {
    const lugar = hoja('θ := 30 unidad_deg', 'x := 7');
    const cardioide = (sitio: typeof lugar): unknown => formas(de('r = 1 + cos(θ)', {}, sitio), 'linea');
    expect(cardioide(lugar)).toEqual(cardioide(LUGAR));
    expect(de('x^2 [0, 2]', {}, lugar).ys!.at(-1)).toBeCloseTo(4, 10);
  });

  test('the variable may count in a unit', () => {
    const s = de({ expr: 'v_0·t', variable: 't', xunit: 'ms' }, { x0: 0, x1: 1000 });
    expect([s.ys!.at(-1), s.xunidad]).toEqual([expect.closeTo(20), 'ms']);
    // the height of a throw over its distance: with plain numbers it says where the unit goes
    const tiro = 'x - 9.8 m/s^2·x^2/v_0^2';
    expect(de(tiro).aviso ?? de(tiro).error).toContain('Unidad de x');
    expect(de(`${tiro} [0 m, 40 m]`)).toMatchObject({ error: null, aviso: null, unidad: 'm', xunidad: 'm' });
    expect(de({ expr: 'x', xunit: 'pera' }).error).toContain('La unidad «pera» de x no es válida');
  });

  test('a part without values is drawn in the rest and told', () => {
    expect(de('√x').aviso).toBeNull();
    expect(de('1/x').aviso).toContain('En parte del intervalo no se pudo calcular: No se puede dividir entre cero');
    expect(de('x^2 [0, 2]').xs).toMatchObject({ 0: 0, 719: 2 });
  });

  test('marks and crossings stand on the curve', () => {
    const s = de({ expr: 'x^2 - 5x + 6', notables: true }, { y0: -2, y1: 8 });
    expect(textos(s)).toEqual(['cero (2; 0)', 'cero (3; 0)']);
    const [a] = muestrea([trazo({ expr: 'x^2' }), trazo({ expr: 'x + 2' })], VISTA, LUGAR, true);
    expect(textos(a!)).toEqual(['corte (−1; 1)', 'corte (2; 4)']);
    const [b] = muestrea([trazo({ expr: 'x^2' }), trazo({ tipo: 'hline', expr: '4' })], VISTA, LUGAR, true);
    expect(textos(b!)).toEqual(['corte (−2; 4)', 'corte (2; 4)']);
    const sistema = muestrea(PlotComando.lee('2x + 3y = 7; x - y = 1').trazos, VISTA, LUGAR, true);
    expect(sistema.flatMap(textos)).toEqual(['corte (2; 1)']);
  });

  test.each([
    ['x^2 + y^2 = 25; y = x + 1', ['(−4; −3)', '(3; 4)']],
    ['x = 2; y = x^2', ['(2; 4)']],
    ['x = y^2; y = x - 2', ['(1; −1)', '(4; 2)']],
    ['xy = 4; x + y = 5', ['(1; 4)', '(4; 1)']],
    ['x^2 + y^2 = 25; (x-4)^2 + y^2 = 9', ['(4; 3)', '(4; −3)']],
    // the same curve twice, and a pole
    ['x^2 + y^2 = 25; 2x^2 + 2y^2 = 50', []],
    ['x = 0; y = 1/x', []],
  ])('%s cross at %j', (linea, cortes) => {
    const series = muestrea(PlotComando.lee(linea).trazos, VISTA, LUGAR, true);
    expect(series.flatMap(textos)).toEqual(cortes.map((c) => `corte ${c}`));
  });

  test('a sum of many terms takes fewer points, and soon', () => {
    const inicio = performance.now();
    const s = de('suma(linspace(0, x, 5000))');
    expect(s.aviso).toContain('muy costosa');
    expect(s.formas.length).toBe(1);
    expect(performance.now() - inicio).toBeLessThan(segundos(20));
  });
});

test('branches keep the ends that they have, and one that goes backwards is left out', () => {
  const piezas = [
    { expr: '-x', a: -3, b: 0, ib: false },
    { expr: 'x^2', a: 3, b: 1 },
    { expr: '2', a: 'pi/2', b: '' },
  ];
  const s = de({ tipo: 'trozos', piezas });
  expect(formas(s, 'puntos').map((p) => [p.pts[0], p.simbolo])).toEqual([
    [[-3, 3], 'circle'],
    [[0, 0], 'circle-open'],
    [[Math.PI / 2, 2], 'circle'],
  ]);
  expect([formas(s, 'linea').length, s.aviso]).toEqual([
    2,
    'Un intervalo va al revés: «desde» debe ser menor que «hasta».',
  ]);
});

describe('data', () => {
  const pares = (datos: string) => formas(de({ tipo: 'puntos', datos }), 'puntos')[0]?.pts;
  test.each<[string, unknown]>([
    [
      '0,0; 1,1; 2',
      [
        [0, 0],
        [1, 1],
      ],
    ],
    [
      '1 2 3 4',
      [
        [1, 2],
        [3, 4],
      ],
    ],
    [
      'M',
      [
        [1, 2],
        [3, 4],
        [5, 7],
      ],
    ],
    [
      '# sin(x)\n1,5\t2,25\n2,5\t6,25',
      [
        [1.5, 2.25],
        [2.5, 6.25],
      ],
    ],
  ])('pairs of %j', (datos, esperados) => expect(pares(datos)).toEqual(esperados));

  test.each<[Partial<TrazoGrafica>, string]>([
    [{ tipo: 'puntos', datos: 'F' }, 'La matriz «F» tiene 1 columna(s)'],
    [{ tipo: 'puntos', datos: 'a' }, '«a» no es una matriz de datos'],
    [{ tipo: 'puntos', datos: 'Q' }, '«Q» no está definido más arriba'],
    [{ tipo: 'histograma', datos: 'hola mundo' }, 'No reconocí números'],
    [{ tipo: 'histograma', datos: '3 3 3' }, 'dos datos distintos'],
    [{ tipo: 'vector', datos: 'x' }, '«x» no está definido'],
    [{ tipo: 'argand', datos: 'hola' }, 'No se entiende como número complejo: «hola».'],
    [{ tipo: 'pastel' }, 'no sabe dibujar un trazo de clase «pastel»'],
  ])('%j says what is wrong', (t, dice) => expect(de(t).error).toContain(dice));

  test('data with units are counted in them', () => {
    const lugar = hoja('D := [0 min, 0 km; 2 min, 3 km]');
    const s = de({ tipo: 'puntos', datos: 'D' }, {}, lugar);
    expect([s.xunidad, s.unidad, formas(s, 'puntos')[0]!.pts]).toEqual([
      'min',
      'km',
      [
        [0, 0],
        [2, 3000],
      ],
    ]);
  });

  test('vectors and complex numbers of the sheet', () => {
    expect(formas(de({ tipo: 'vector', datos: 'F' }), 'vector')[0]).toMatchObject({ a: [3, 4], propio: true });
    expect(textos(de({ tipo: 'argand', datos: 'Z; 2i' }))).toEqual(['Z: 5 Ω ∠ 53,13°', '2i: 2 ∠ 90°']);
  });

  test('a law by its own id, its probability and its handles', () => {
    const s = de({ tipo: 'distribucion', dist: 'normal', desde: -1, hasta: '1' });
    expect(textos(s)).toEqual(['P(−1 ≤ X ≤ 1) = 0,6827']);
    expect(formas(s, 'puntos')[0]).toMatchObject({
      arrastre: 'lim0',
      pts: [
        [-1, 0],
        [1, 0],
      ],
    });
    expect(de({ tipo: 'distribucion', dist: 'F' }).ys ?? null).toBeNull();
    expect(de({ tipo: 'distribucion', dist: 'binomial' }).formas.length).toBeGreaterThan(5);
  });
});

test('areas and sums tell their value', () => {
  expect(textos(de('area: x^2 [0, 3]'))).toEqual(['∫ = 9']);
  expect(textos(de('area: x [-1, 1]'))).toEqual(['∫ = 0 · área 1']);
  expect(textos(de('area: x^2, x [0, 1]'))).toEqual(['∫ = −0,1667 · área 0,1667']);
  expect(textos(de('area: sen(x)/x [-1, 1]'))).toEqual(['∫ = 1,892']);
  // the pole lies between the samples
  expect(textos(de('area: tan(x) [0, 2]'))).toEqual(['∫ diverge']);
  expect(textos(de('riemann: 1/(x-1)^2 [0, 3]'))).toEqual(['8 por la izquierda: 33,71 · ∫ diverge']);
  expect(textos(de('riemann: x^2 [0, 3], n=6'))).toEqual(['6 por la izquierda: 6,875 · ∫ = 9']);
  expect(textos(de({ tipo: 'riemann', expr: 'x^2', t0: 0, t1: 3, n: 6, metodo: 'simpson' }))[0]).toContain(
    'Simpson: 9 ',
  );
});

test('one curve that fails stops no other, a hidden one says nothing', () => {
  const [rota, buena] = [trazo({ expr: 'g(x)' }), trazo({ expr: 'x' })];
  const series = muestrea([rota, buena, { ...rota, visible: false }], VISTA, LUGAR);
  expect(series.map((s) => [Boolean(s.error), s.formas.length, s.oculto])).toEqual([
    [true, 0, undefined],
    [false, 1, undefined],
    [false, 0, true],
  ]);
  expect(errorDeTodas(series)).toBeNull();
  expect(errorDeTodas([series[0]!])).toContain('«g»');
});

test('what a plot reads of its sheet', () => {
  const traces = [
    trazo({ expr: 'a·θ + h(x)' }),
    trazo({ tipo: 'implicita', expr: 'x^2 + y = r' }),
    trazo({ tipo: 'puntos', datos: 'M', expr: 'nada' }),
    trazo({ tipo: 'argand', datos: '3+4i; Z·I_1' }),
    trazo({ tipo: 'distribucion', expr: 'normal', par1: 'μ', desde: '2,5' }),
  ];
  const { reads, funcs } = lecturas(traces, LUGAR.hoja);
  expect([[...reads!], [...funcs!]]).toEqual([['a', 'theta', 'r', 'M', 'Z', 'I_1', 'mu'], ['h']]);
});

test('a window of other heights takes anew only what hangs on them', () => {
  const traces = [{ expr: 'x^2' }, { expr: 'x^2', notables: true }, { tipo: 'gy', expr: 'y^2' }].map((t) => ({
    ...trazoNuevo(t.tipo ?? 'fx'),
    ...t,
  })) as TrazoGrafica[];
  const [antes, alta, baja] = [VISTA, { ...VISTA, y0: -9, y1: 40 }, { ...VISTA, y0: 0, y1: 0.1 }];
  const series = muestrea(traces, antes, LUGAR);
  const quedan = (v: VistaGrafica): boolean[] => siguenValiendo(traces, series, antes, v).map((s) => s !== null);
  expect([quedan(alta), quedan(baja)]).toEqual([
    [true, false, false],
    [false, false, false],
  ]);
  const otras = muestrea(traces, alta, LUGAR, false, siguenValiendo(traces, series, antes, alta));
  expect(otras).toEqual(muestrea(traces, alta, LUGAR));
});

test.each(['vline', 'hline'])('%s: a line across the window has places inside it, where its name stands', (tipo) => {
  const [serie] = muestrea([{ ...trazoNuevo(tipo), expr: '1' }], VISTA, LUGAR);
  const { pts } = serie!.formas[0] as FormaTrazo & { f: 'linea' };
  const dentro = pts.filter((p) => p && p[0] > VISTA.x0 && p[0] < VISTA.x1 && p[1] > VISTA.y0 && p[1] < VISTA.y1);
  expect([pts.length, dentro.length]).toEqual([4, 2]);
});

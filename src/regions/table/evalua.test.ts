import '../../core/evaluador';
import { expect, test } from 'vitest';
import { Graph } from '../../core/grafo';
import { parse } from '../../core/lenguaje/sentencia';
import { isUnit } from '../../core/unidades/registro';
import { textoParaCopiar } from './copia';
import { normaliza } from './datos';
import { evaluar, lecturasDe, soloVariable } from './evalua';
import { listaEscrita, MAX_FILAS, valoresDeRango } from './filas';
import { consejoDeRango, conUnidadEnVariable, unidadEscrita } from './sin-valores';
import type { ExtraTabla } from './tipos';

/** A table at the end of a sheet with these formulas. */
function tabla(datos: object, ...hoja: string[]) {
  const { escrita } = datos as { escrita?: string };
  const g = new Graph();
  const isFunction = (n: string): boolean => g.isFunction(n);
  for (const [i, f] of hoja.entries()) {
    g.set(`f${i}`, { statement: parse(f, { isFunction, isUnit }), order: [i * 50, 0] });
  }
  const t = normaliza({ ...datos });
  const entorno = { isFunction, esVariable: (n: string) => g.esVariable(n) };
  g.set('t', {
    evalFn: (a, ctx) => evaluar({ ...t, escrita }, a, ctx, entorno),
    ...lecturasDe(t, entorno),
    writes: t.name || null,
    order: [900, 0],
  });
  g.set('lee', { statement: parse('T', { isUnit }), order: [950, 0] });
  g.recompute();
  const { error, value, display, extra } = g.nodes.get('t')!.result!;
  const e = extra as ExtraTabla;
  const celdas = e.rows.map((f) => f.map((c) => c.texto).join(' '));
  return { t, error, value, display, extra: e, celdas, T: g.nodes.get('lee')!.result!.display?.texto };
}
const sola = (expr: string) => [{ head: '', expr }];

test('rows come from the range or from the list', () => {
  const casos: [object, string[] | string][] = [
    [{ from: 0, to: 1, step: 0.3 }, ['0', '0.3', '0.6', '0.9']],
    [{ values: '0, 0.5, 1' }, ['0', '0.5', '1']],
    [{ values: '0,5' }, ['0', '5']],
    [{ values: ' −1;2 ' }, ['-1', '2']],
    [{ values: '5' }, ['5']],
    [{ values: '  ', to: 1 }, ['0', '1']],
    [{ values: 'linspace(0,4,3)' }, ['0', '2', '4']],
    [{ values: '1,5 mA; 20 mA' }, ['1.5', '20']],
    [{ values: '10 m, 20 m' }, ['10', '20']],
    [{ values: '-1; 0; 1/2' }, ['-1', '0', '0.5']],
    [{ values: '0, pi, 2*pi' }, ['0', '3.14159', '6.28319']],
    [{ values: '[1 m, 50 cm]' }, ['1', '0.5']],
    [{ from: 5, to: 0 }, '«hasta» debe ser mayor o igual que «desde» (5 → 0).'],
    [{ to: 5000 }, `El rango da 5001 filas; el máximo es ${MAX_FILAS}. Aumenta el paso.`],
    [{ values: '1, 5-3' }, 'La lista de valores tiene algo que no es número: «1, 5-3».'],
    [{ values: 'linspace(0,1,2000)' }, `Demasiados valores (2000); el máximo es ${MAX_FILAS}.`],
    [{ values: 'a = 3' }, 'La lista de valores debe ser números o una expresión que dé un vector.'],
    [{ values: '{1,2}' }, 'La lista de valores debe dar un vector o números.'],
  ];
  for (const [datos, esperado] of casos) {
    const r = tabla({ ...datos, columns: sola('x') });
    expect(typeof esperado === 'string' ? r.error : r.celdas, JSON.stringify(datos)).toEqual(esperado);
  }
});

test('below a mass m a column of 5 m is one of metres, and 5m says what it took', () => {
  const duda = (expr: string) => tabla({ to: 1, columns: sola(expr) }, 'm := 5*kg').extra.duda;
  expect(duda('5 m')).toBeUndefined();
  expect(duda('5m')).toContain('«m» se leyó como tu variable');
});

test('a comma typed between semicolons or blanks is a decimal one', () => {
  const casos: [string, string][] = [
    ['0,5; 0,8; 1', '0.5; 0.8; 1'],
    ['0,5 1.2 −3,25', '0.5 1.2 −3.25'],
    ['1,5, -2,75, 3', '1.5, -2.75, 3'],
    ['0, 1, 2', '0, 1, 2'],
    ['0,5', '0,5'],
    ['0, 5; 8', '0, 5; 8'],
    ['1,2,3; 4', '1,2,3; 4'],
    ['linspace(0,4,9)', 'linspace(0,4,9)'],
    ['f(1,5) 2,5', 'f(1,5) 2,5'],
  ];
  for (const [texto, esperado] of casos) expect(listaEscrita(texto)).toBe(esperado);
});

test('steps leave no rounding error, however small, and multiples of π stay whole', () => {
  expect(valoresDeRango({ from: 0, to: 1, step: 0.1 })[3]).toBe(0.3);
  expect(valoresDeRango({ from: -0.3, to: 0, step: 0.1 })).toEqual([-0.3, -0.2, -0.1, 0]);
  expect(valoresDeRango({ from: 0, to: 5e-13, step: 1e-13 })).toEqual([0, 1e-13, 2e-13, 3e-13, 4e-13, 5e-13]);
  expect(valoresDeRango({ from: 0, to: Math.PI, step: Math.PI / 4 })[4]).toBe(Math.PI);
});

test('what a column may hold, and what its cells say', () => {
  const hoja = ['h(t) := 20 m/s * t * 1 s - 4.9 m/s^2 * (t * 1 s)^2', 'a := 3', 'omega := 2'];
  const casos: [string, string[], string?][] = [
    ['h', ['0', '15.1']],
    ['h(t)', ['0', '15.1']],
    ['h(t) = cm', ['0', '1510']],
    ['2π(t+1)', ['6.28319', '12.5664']],
    ['sen(t)', ['0', '0.841471']],
    ['ω·t', ['0', '2']],
    ['Γ(t+3)', ['2', '6']],
    ['', ['', '']],
    ['C(2,t)', ['1', '2'], undefined],
    ['g(t)', ['—', '—'], '«g» no es una función de la hoja. Defínela más arriba con «g(t) := …».'],
    ['y := t', ['—', '—'], 'Escribe solo la expresión (sin «:=»).'],
    ['2+', ['—', '—'], 'No entiendo «2+»'],
    ['y = 3t - 2', ['-2', '1']],
    ['f(t) = t^2', ['0', '1']],
    ['h(t) = t^2 + 1', ['1', '2']],
    ['a = 2t', ['0', '2']],
    ['0,5t + 2(1,5 − t)', ['3', '1.5']],
    ['max(1,5) + sen(0,0)', ['5', '5']],
    ['-log((0,1·25-0,1·t)/(25+t))', ['1', '1.03476']],
    ['log(0,1)+log(1,8·10)+log(8,2)', ['3.25527', '3.25527']],
    ['1,42 1,79', ['—', '—'], 'Aquí va una expresión en t.'],
    ['1/t', ['—', '1']],
    ['[t, 1]', ['—', '—']],
  ];
  for (const [expr, celdas, error] of casos) {
    const r = tabla({ variable: 't', to: 1, columns: sola(expr) }, ...hoja);
    expect(r.celdas, expr).toEqual(celdas);
    expect(r.extra.colErrors[0] ?? '').toContain(error ?? '');
    expect(r.extra.colErrors[0] === null, expr).toBe(error === undefined);
  }
  expect(tabla({ variable: 'ω', to: 1, columns: sola('3ω') }, ...hoja).celdas).toEqual(['0', '3']);
  const { extra } = tabla({ variable: 't', to: 1, columns: [...sola('h'), ...sola('[t,1]')] }, ...hoja);
  expect(extra.units).toEqual(['m', undefined]);
  expect(extra.rows[1]).toMatchObject([
    { completo: '15.1 m', num: 15.1 },
    { error: 'el valor no es un número sino una matriz' },
  ]);
});

test.each([
  ['3,5 s', 'escribe 3,5 aquí, y «t*s» en las expresiones'],
  ['20 m/s', '«t*m/s»'],
  ['2 h', '«t*hora»'],
  ['0', 'mayor que cero'],
  ['diez', '«diez» no lo es'],
])('a range from «%s» says what to write', (texto, dice) => {
  expect(consejoDeRango('Desde', texto, 't')).toContain(dice);
});

test('plain numbers that are degrees, and a column that nothing changes, are told', () => {
  const casos: [datos: object, duda: string | undefined, falta?: string, recorre?: string][] = [
    [{ values: '0; 30; 60', columns: sola('2sen(x)') }, 'cuenta aquí radianes', 'deg'],
    [{ values: '0; 30; 60', columns: sola('sen(pi*x/180)') }, undefined],
    [{ values: '0; 30; 60', columns: sola('f(x)') }, 'cuenta aquí radianes', 'deg'],
    [{ values: '0; 30; 60', columns: sola('g(x)') }, undefined],
    [{ to: 6, columns: sola('sen(x)') }, undefined],
    [{ columns: [...sola('x'), ...sola('12/V')] }, 'no depende de «x»', undefined, 'V'],
    [{ columns: sola('1/2x+3') }, '«1/2x» se leyó como 1/(2x)'],
    [{ columns: sola('1/(2x)+(1/2)x+1/2*x') }, undefined],
    [{ columns: [...sola('x*V'), ...sola('V')] }, undefined],
  ];
  for (const [datos, duda, falta, recorre] of casos) {
    const { extra } = tabla(datos, 'V := 2', 'f(x) := 5*sin(x)', 'g(x) := x*sin(x)');
    expect([extra.duda, extra.falta?.unidad, extra.recorre], JSON.stringify(datos)).toEqual([
      duda && expect.stringContaining(duda),
      falta,
      recorre,
    ]);
  }
});

test('a column of dashes says why, and which unit its variable lacks', () => {
  const hoja = [
    'y(t) := 2 m + 3 m/s * t',
    'h(x) := x - x^2/(40 m)',
    'T(L) := sqrt(L/(10 m/s^2))',
    'N(t) := 500*2^(t/(3 h))',
  ];
  const casos: [string, string[]][] = [
    ['y(t)', ['Columna «y(t)»: «t» va aquí sin unidad: si son segundos, escribe «t*s» en su lugar.']],
    ['h(t)', ['Columna «h(t)»: «t» va aquí sin unidad: si son metros, escribe «t*m» en su lugar.']],
    ['T(t)', ['Columna «T(t)»: «t» va aquí sin unidad: si son metros, escribe «t*m» en su lugar.']],
    ['N(t)', ['Columna «N(t)»: «t» va aquí sin unidad: si son horas, escribe «t*hora» en su lugar.']],
    ['N(t*hora)', []],
    ['T(t*m)', []],
    ['y(t*s)', []],
    ['1/t', []],
    ['[t, 1]', ['Columna «[t, 1]»: el valor no es un número sino una matriz']],
  ];
  for (const [expr, frases] of casos) {
    expect(tabla({ variable: 't', to: 1, columns: sola(expr) }, ...hoja).extra.sinValores, expr).toEqual(frases);
  }
  const columns = [{ head: 't', expr: 't' }, { head: 'z', expr: '2t*m = cm' }, ...sola('t*z')];
  expect(tabla({ variable: 't', columns }).extra.sinValores).toEqual([
    'Columna «t*z»: «z» es el título de otra columna. Escribe aquí su expresión: «(2t*m)».',
  ]);
});

test('a table that asks for too much work ends in words, and soon', () => {
  const { extra } = tabla({ to: 900, columns: sola('integ(sin(k*x)^2, k, 0, 50)') });
  expect(extra.rows[0]![0]!.error).toBeNull();
  expect(extra.rows.at(-1)![0]!.error).toContain('La cuenta es demasiado larga');
});

test('a column with other units keeps one unit in its header', () => {
  const r = tabla({ values: '[100 cm, 2 m, 3 s]', columns: sola('x') });
  expect([r.extra.units[0], ...r.celdas]).toEqual(['cm', '100', '200', '3 s']);
});

test('a name exports a column as a vector', () => {
  const columns = [...sola('x'), ...sola('1/x'), ...sola('x^2')];
  const casos: [object, string | undefined, string | null][] = [
    [{ name: 'T' }, '[1; 4]', null],
    [{ name: 'T', exportCol: 0 }, '[1; 2]', null],
    [{ name: 'T', exportCol: 9 }, '[1; 4]', null],
    [
      { name: 'T', exportCol: 1, from: 0 },
      undefined,
      'La columna «1/x» tiene celdas sin valor: «T» no se puede exportar como vector.',
    ],
    [{ name: '2T' }, undefined, 'El nombre «2T» no es válido (letras, dígitos y guion bajo, empezando por letra).'],
  ];
  for (const [datos, vector, error] of casos) {
    const r = tabla({ from: 1, to: 2, columns, ...datos });
    expect([r.display?.texto, r.error]).toEqual([vector, error]);
    expect(r.celdas.length).toBeGreaterThan(1);
    if (vector) expect(r.T).toBe(vector);
  }
});

test('the copied text is what a spreadsheet reads', () => {
  const r = tabla({ from: 0, to: 0.2, step: 0.1, columns: [{ head: 't', expr: 'x*1 s' }, ...sola('1/x')] });
  expect(textoParaCopiar(r.t.columns, r.extra)).toBe('t (s)\t1/x\n0\t\n0,1\t10\n0,2\t5');
  expect(textoParaCopiar(r.t.columns, null)).toBe('t\t1/x');
});

test.each([
  ['y(x)', 'y(x*m)'],
  ['2x + exp(x) = cm', '2(x*m) + exp(x*m) = cm'],
  ['x', 'x*m'],
  ['y', 'y(x*m)'],
  ['max(x, x_1)', 'max((x*m), x_1)'],
  ['y(λ)', 'y(λ*m)', 'λ'],
  ["f(x') + x", "f(x'*m) + x", "x'"],
  ['½·k·x²', '½·k·(x*m)²'],
  ['5kx - ½kx²', '5·k·(x*m) - ½·k·(x*m)²'],
  ['x₀ + πx^2/kx', 'x₀ + π·(x*m)^2/(k·(x*m))'],
])('%s with its variable in metres', (expr, nueva, variable = 'x') => {
  expect(conUnidadEnVariable(expr, variable, 'm', { esVariable: (n) => n === 'k' })).toBe(nueva);
});

test('a column whose unit tells that its variable was meant with one says so', () => {
  const hoja = ['g := 9.8 m/s^2', 'k := 200 N/m', 'm := 0.45 kg', 'R := 5 ohm', 'y(x) := x - x^2/(40 metro)'];
  const casos: [variable: string, expr: string, unidad: string | undefined][] = [
    ['t', '1/2*g*t^2', 's'],
    ['t', '60 km/h*t', 'hora'],
    ['x', 'k*x', 'metro'],
    ['h', 'm*g*h', 'metro'],
    // below a mass m, the metres of a remedy are written out
    ['x', 'y(x)', 'metro'],
    ['t', '1/2*g*(t*s)^2', undefined],
    ['x', '2 kg*x', undefined],
    // so is kg, below k and g
    ['m', 'm*g', 'kilogramo'],
    ['I', 'I*R', 'A'],
    ['V', 'V/R', 'V'],
    ['V', '1.5 J/V', 'metro^3'],
    // the order of a bright fringe is no mass
    ['m', 'm*500 nm*k/(2 N)', undefined],
    ['t', 't^2', undefined],
  ];
  for (const [variable, expr, unidad] of casos) {
    const { extra } = tabla({ variable, to: 2, columns: sola(expr) }, ...hoja);
    expect(extra.falta?.unidad, expr).toBe(unidad);
    if (!unidad) expect([extra.duda, extra.sinValores], expr).toEqual([undefined, []]);
  }
});

test('a unit that counts the variable in a column of its own is not doubted', () => {
  const duda = (...exprs: string[]) =>
    tabla({ variable: 't', to: 2, columns: exprs.flatMap(sola) }, 'T(t) := 20 K * e^(-t/(10 min))').extra.duda;
  for (const u of ['min', 'h', 'ms']) expect(duda(`t*${u}`, `T(t*${u})`), u).toBeUndefined();
  expect(duda('t', 'N*2')).toContain('se leyó como la unidad');
});

test('a column that says only the variable, in whatever unit, is given and not worked out', () => {
  const de = (expr: string, ...propias: string[]): boolean =>
    soloVariable(expr, { variable: 't' }, { esVariable: (n) => propias.includes(n) });
  for (const expr of ['t', ' t ', 't*min', 't min', 'min*t', '(t)·cm', 't*km/h']) expect(de(expr), expr).toBe(true);
  for (const expr of ['', '2*t', 't^2', 't*v', 'v', 't + 1', 'min', 't*']) expect(de(expr), expr).toBe(false);
  // the sheet's own m is no metre
  expect(de('t*m', 'm')).toBe(false);
});

test.each<[datos: object, unidad: string | undefined, columnas?: number[]]>([
  // the law counts minutes, and so does whoever tabulates it
  [{ columns: [...sola('t'), ...sola('T(t)')], to: 60 }, 'min', [0, 1]],
  [{ columns: [...sola('t'), ...sola('T(t)')], escrita: 'h' }, 'hora', [0, 1]],
  [{ columns: [...sola('t'), ...sola('T(t)')], escrita: 'kg' }, 'min', [0, 1]],
  // 0 goes with every unit: its row asks for none, and the others do
  [{ columns: sola('y(t)') }, 'm', [0]],
  [{ columns: [...sola('t'), ...sola('3t + 2')], escrita: 's' }, 's', [0]],
  [{ columns: [...sola('t*s'), ...sola('3t + 2')], escrita: 's' }, undefined],
])('%o asks for its variable in %s', (datos, unidad, columnas) => {
  const hoja = ['T(t) := 20 K + 70 K * exp(-t/(10 min))', 'y(x) := 3 m + x'];
  const { falta } = tabla({ variable: 't', ...datos }, ...hoja).extra;
  expect([falta?.unidad, falta?.columnas]).toEqual([unidad, columnas]);
});

test('the letter E of a table is no power of ten', () => {
  expect(tabla({ variable: 'E', values: '1; 2', columns: sola('2E+1') }).celdas).toEqual(['3', '5']);
  expect(tabla({ variable: 'x', values: '1; 2', columns: sola('2E+1*x') }).celdas).toEqual(['20', '40']);
});

test.each([
  ['t', 'v·t-4,9·t^2', 's', 'v·(t*s)-4,9 m/s²·(t*s)^2', '15.1 m'],
  ['t', 'v - 9,8t', 's', 'v - 9,8 m/s²·(t*s)', '10.2 m/s'],
  ['x', '2+v·x-4,9x²', 's', '2 m+v·(x*s)-4,9 m/s²·(x*s)²', '17.1 m'],
  ['t', 'd+3t', 's', 'd+3 m/s·(t*s)', '8 m'],
  ['t', 'T_0+5t', 's', 'T_0+5 K/s·(t*s)', '25 °C'],
  ['h', 'P_0+9800h', 'm', 'P_0+9800 Pa/m·(h*m)', '109800 Pa'],
  ['g', '2π√(d/g)', 'm/s^2', '2π√(d/(g*m/s^2))', '14.0496 s'],
  // metres make the sum right by themselves
  ['x', 'd+3x', 'm', 'd+3(x*m)', '8 m'],
])('%s in %s lacks its unit, and so may a number beside it', (variable, expr, unidad, nueva, valor) => {
  const hoja = ['v := 20 m/s', 'd := 5 metro', 'T_0 := 20*degC', 'P_0 := 100000 Pa'];
  const { falta } = tabla({ variable, to: 1, columns: sola(expr) }, ...hoja).extra;
  expect(falta?.unidad).toBe(unidad);
  const con = conUnidadEnVariable(expr, variable, unidad, {}, falta?.datos);
  expect(con).toBe(nueva);
  expect(tabla({ variable, to: 1, columns: sola(con) }, ...hoja).extra.rows[1]![0]!.completo).toBe(valor);
});

test('a gas over its volume lacks litres, whose atm·L are no unit of the variable', () => {
  const de = (expr: string) =>
    tabla({ variable: 'V', from: 10, to: 20, step: 10, columns: sola(expr) }, 'n := 2*mol', 'T := 300*K').extra;
  expect(de('n·0,082 atm·L/(mol·K)·T/V').falta?.unidad).toBe('L');
  expect(de('n·0,082 atm·L/(mol·K)·T/(V*L)')).toMatchObject({ units: ['atm'], rows: [[{ texto: '4.92' }], [{}]] });
  expect(de('n·0,082 atm·L/(mol·K)·T/(V*L)').duda).toBeUndefined();
});

test('a plain g, or a number in a rule of the sheet, is told by name', () => {
  const hoja = ['v := 20 m/s', 'g := 9.8', 'h(t) := v*t - 4.9*t^2'];
  const dice = (expr: string) => tabla({ variable: 't', to: 1, columns: sola(expr) }, ...hoja).extra.sinValores[0];
  expect(dice('v·t-g·t²/2')).toContain('A «g» le falta su unidad, m/s²');
  expect(dice('h(t)')).toContain('En «h» a «4,9» le falta su unidad, m/s²');
});

test('a unit whose letters the sheet has is written out', () => {
  const { falta } = tabla(
    { variable: 'm', to: 1, columns: sola('m*v^2/2') },
    'k := 2.5',
    'g := 9.8 m/s^2',
    'v := 3 m/s',
  ).extra;
  expect(falta?.unidad).toBe('kilogramo');
  const todas = ['s', 'km/h', 'degC', '°C', 'mmHg'].map((u) => unidadEscrita(u, () => true));
  expect(todas).toEqual(['segundo', 'kilómetro/hora', 'degC', '°C', 'mmHg']);
});

test.each([
  ['2·x + α', 'deg'],
  ['2·x + 5', undefined],
  // a wave is moved by an angle, and runs in radians
  ['sen(x + α)', undefined],
])('beside an angle in degrees the numbers of %s are degrees too: %s', (expr, unidad) => {
  const { extra } = tabla({ to: 1, columns: sola(expr) }, 'alpha := 30*deg');
  expect([extra.falta?.unidad, extra.duda !== undefined]).toEqual([unidad, unidad !== undefined]);
});

test('3 m·x below a mass m says what it took', () => {
  expect(tabla({ to: 1, columns: sola('3 m·x') }, 'm := 5*kg').extra.duda).toContain('escribe «metro»');
});

test.each([
  // turns and radians, as books count them
  ['π·x*mm·n', 'n := 800 rpm', 'm/s', 0.0418879],
  ['n=Hz', 'n := 1200 rpm', 'Hz', 20],
  // units that a keyboard writes, whatever else the sheet calls so
  ['2,5 W/m²·K·x', 'K := 2', 'W/(m²·K)', 2.5],
  ['5 m2·x', 'm := 2*kg', 'm²', 5],
  ['20 ºc+0·x*1 K', 'c := 3', '°C', 20],
  ['xe^x', 'm := 2', undefined, Math.E],
])('%s below %s is read as in a formula', (expr, linea, unidad, valor) => {
  const { extra } = tabla({ from: 1, to: 2, columns: sola(expr) }, linea);
  expect([extra.units[0], extra.rows[0]![0]!.num]).toEqual([unidad, expect.closeTo(valor, 5)]);
});

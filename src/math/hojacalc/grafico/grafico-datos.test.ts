import { describe, expect, it } from 'vitest';
import { celdaEscrita } from '../libro/fechas';
import type { CeldaCal } from '../libro/tipos';
import { GraficoDatos } from '.';
import { type OpcionesDibujo, TIPOS } from './tipos';

const { ajuste, cuartiles, datosDe, escala, histograma, limpia, num, svg } = GraficoDatos;
const celda = (v: number | string | null): CeldaCal | null =>
  v === null ? null : typeof v === 'number' ? ['n', v] : ['s', v];
const bloque = (...filas: (number | string | null)[][]) => filas.map((fila) => fila.map(celda));

describe('the data of a chart', () => {
  it('take the names of their first row and the gaps of the others', () => {
    expect(datosDe(bloque(['t (s)', 'y (m)'], [0, 1], [null, null], [1, null], [2]))).toEqual({
      x: [0, 1, 2],
      xTexto: false,
      xNombre: 't (s)',
      series: [{ nombre: 'y (m)', y: [1, null, null] }],
      huecos: 2,
    });
  });

  it('count their rows, or name them', () => {
    expect(datosDe(bloque([5], [6]))).toMatchObject({ x: [1, 2], xNombre: 'n.º', series: [{ nombre: 'Serie 1' }] });
    expect(datosDe(bloque(['a', 1], [2.5, 2]))).toMatchObject({ x: ['a', '2,5'], xTexto: true });
    const dias = [[celdaEscrita('12/02/2024'), ['n', 5]] as const];
    expect(datosDe(dias)).toMatchObject({ x: ['12/02/2024'], series: [{ y: [5] }] });
    expect(datosDe(bloque([1, 2], [3, 4]), ['t', 'y'], { sinX: true }).series.map((s) => s.nombre)).toEqual(['t', 'y']);
  });
});

describe('scales', () => {
  it.each([
    [0, 10, [0, 2, 4, 6, 8, 10]],
    [0, 7, [0, 2, 4, 6, 8]],
    [3, 3, [1, 2, 3, 4, 5]],
    [0, 1.2, [0, 0.25, 0.5, 0.75, 1, 1.25]],
    [-3, 12, [-5, 0, 5, 10, 15]],
    [0.3, 0.1 + 0.2, [0.1, 0.2, 0.3, 0.4, 0.5]],
    [1.7e12, 1.7e12 + 20, [0, 5, 10, 15, 20].map((n) => 1.7e12 + n)],
    [Number.NaN, 1, [0, 0.2, 0.4, 0.6, 0.8, 1]],
  ])('from %d to %d', (a, b, ticks) => {
    expect(escala(a, b).ticks).toEqual(ticks);
  });

  it.each([
    [Math.PI, '3,14159'],
    [999_999, '999999'],
    [1_000_000, '1,00E6'],
    [0.000123, '1,23E-4'],
    [-0.5, '-0,5'],
    [0, '0'],
    [null, ''],
  ])('writes %s as %s', (v, texto) => {
    expect(num(v)).toBe(texto);
  });
});

describe('trends', () => {
  it.each([
    [[0, 1, 2], [1, 3, 5], 1, 'y = 2·x + 1'],
    [[0, 1, 2, 3], [5, 3, 1, -1], 1, 'y = −2·x + 5'],
    [[0, 1, 2, 3], [0, 1, 4, 9], 2, 'y = 1·x²'],
    [[0, 1, 2], [2, 2, 2], 1, 'y = 2'],
    [[0, 0.7, 1.4], [0.1, 0.1, 0.1], 2, 'y = 0,1'],
    [[1e-8, 2e-8, 3e-8], [1, 2, 3], 1, 'y = 1,00E8·x'],
    [[2019, 2020, 2021, 2022, 2023], [10_105, 6063, 2021, -2021, -6063], 1, 'y = −4042·x + 8,17E6'],
  ])('of %j and %j', (x, y, grado, ecuacion) => {
    const hallado = ajuste(x, y, grado)!;
    expect(hallado.ecuacion).toBe(ecuacion);
    expect(hallado.r2).toBeCloseTo(1, 12);
  });

  it('need enough points', () => {
    expect([ajuste([0, 1], [0, 1], 2), ajuste([1, 1], [0, 1], 1), ajuste([null, 1], [0, 1], 1)]).toEqual([
      null,
      null,
      null,
    ]);
  });
});

it('counts classes and finds quartiles', () => {
  expect(histograma([1, 2, 3, 4, 5, 6, 7, 8, 9, 10]).cuentas).toEqual([2, 2, 2, 2, 2]);
  expect(histograma([0, 2.4, 4], 5).cuentas).toEqual([1, 0, 0, 1, 1]);
  expect(histograma([7])).toEqual({ bordes: [6.5, 7.5], cuentas: [1] });
  expect(histograma([6e23, 6e23]).cuentas.reduce((a, b) => a + b)).toBe(2);
  expect(cuartiles([1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 100])).toEqual({
    q1: 3.5,
    mediana: 6,
    q3: 8.5,
    min: 1,
    max: 10,
    atipicos: [100],
  });
});

it('cleans a record', () => {
  expect(limpia({ tipo: 'torta', clases: 75, tendencia: 'x', leyenda: 0 })).toMatchObject({
    tipo: 'dispersion',
    clases: 60,
    tendencia: '',
    leyenda: true,
    animar: true,
  });
});

describe('the drawing', () => {
  const opciones = (tipo: OpcionesDibujo['tipo'], mas: Partial<OpcionesDibujo> = {}): OpcionesDibujo => ({
    tipo,
    titulo: '',
    leyenda: false,
    tendencia: '',
    clases: 0,
    ...mas,
  });
  const cuenta = (texto: string, que: string): number => texto.split(que).length - 1;

  it('gives a pie only what is positive, and a whole disc to one alone', () => {
    const pastel = svg(datosDe(bloque(['a', 0], ['b', 5], ['c', -5])), opciones('circular'), 400, 300);
    expect([cuenta(pastel, 'gr-sector'), cuenta(pastel, '>100 %<'), cuenta(pastel, '#e07b24')]).toEqual([1, 1, 1]);
    expect(pastel).toContain('b: 5 (100 %)');
  });

  it('draws row by row, and escapes what cells say', () => {
    const datos = datosDe(bloque(['<x>', 'a&b'], ['uno', 1], ['dos', 2], ['tres', 3]));
    const barras = svg(datos, opciones('columnas', { hasta: 2, leyenda: true, titulo: '"<b>' }), 400, 300);
    expect(cuenta(barras, 'gr-barra')).toBe(2);
    expect(barras).not.toMatch(/<b>|<x>|a&b/);
  });

  it('writes the name of every category while there is room for its letters, and names both axes', () => {
    const alumnos = Array.from({ length: 10 }, (_, i): [string, number] => [`Alumno ${i + 1}`, i]);
    const datos = datosDe(bloque(['Alumno', 'Nota'], ...alumnos));
    const dibujo = svg(datos, opciones('columnas'), 400, 300);
    for (const [nombre] of alumnos) expect(dibujo).toContain(`>${nombre}</text>`);
    expect([cuenta(dibujo, '>Alumno</text>'), cuenta(dibujo, '>Nota</text>')]).toEqual([1, 1]);
  });

  it.each(TIPOS.map(({ id }) => id))('%s: of calculated cells a handout has only the given ones', (tipo) => {
    const fila = (x: string, dada: number, formula: number): CeldaCal[] => [
      ['s', x],
      ['n', dada],
      ['n', formula, String(formula), 'B1*37'],
    ];
    const dibuja = (filas: CeldaCal[][], taller: boolean): string =>
      svg(datosDe(filas), opciones(tipo, { taller }), 400, 300);
    const mixtas = [fila('a', 3, 111), fila('b', 5, 185), fila('c', 7, 259)];
    const calculadas = mixtas.map(([x, , y]) => [x!, y!]);
    const marcas = /gr-(?:punto|linea|area|barra|sector|caja)/;
    expect(dibuja(calculadas, false)).toMatch(marcas);
    expect(dibuja(calculadas, true)).not.toMatch(marcas);
    expect(dibuja(calculadas, true)).not.toContain('No hay números');
    if (tipo !== 'burbujas') expect(dibuja(mixtas, true)).toMatch(marcas);
  });

  it('writes the trend with its equation', () => {
    const linea = svg(
      datosDe(bloque([0, 1], [1, 3], [2, 5])),
      opciones('dispersion', { tendencia: 'lineal' }),
      400,
      300,
    );
    expect(linea).toContain('y = 2·x + 1\u00a0\u00a0\u00a0R² = 1');
  });

  it('says so when there is nothing to draw', () => {
    expect(svg(datosDe([]), opciones('caja'), 400, 300)).toContain('No hay números que dibujar.');
  });
});

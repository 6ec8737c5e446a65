/*
 * Runs whole operations through calcula, from typed texts to numbers, units, drawing and steps,
 * and checks them against results that can be worked out by hand. Three helpers carry most tests:
 * one builds the model and calls calcula, and two more unwrap its answer, either as a good result
 * or as the text of a refusal. The tables after them pin the wording of refusals and the order of
 * pieces and steps. The last tests call numero and disponibles directly.
 */
import { describe, expect, test } from 'vitest';
import type { OperacionVector, TipoOperacion, Vector } from '../base/modelo';
import { calcula } from './calcula';
import { disponibles } from './disponibles';
import { numero } from './numeros';
import type { ResultadoBueno } from './tipos';

const vector = (nombre: string, valor: string, resto: Partial<Vector> = {}): Vector => ({
  id: nombre,
  nombre,
  valor,
  desde: null,
  color: '#1f4fb5',
  ver: { rotulo: true, valor: false, componentes: false },
  deHoja: false,
  ...resto,
});

/**
 * Names the vectors A_1, B_1, C_1 and D_1 by position, which is how the expected messages and
 * relations refer to them. Four values are the limit, since the letters come from 'ABCD'.
 */
const modelo = (...valores: string[]) => ({ vectores: valores.map((v, i) => vector(`${'ABCD'[i]}_1`, v)) });

/**
 * By default the operation takes every vector of the model, in order. The spread of `o` comes
 * after `args`, so a test can replace them, as 'escalar' does to put its factor before the vector.
 */
function opera<T extends TipoOperacion>(tipo: T, valores: string[], o: Partial<OperacionVector> = {}, op = {}) {
  const m = modelo(...valores);
  const args = m.vectores.map((v) => v.id);
  return calcula({ id: 'o1', tipo, args, color: '', ...o }, m, op);
}

/**
 * Throws the refusal's own text, so that a test that expected a result shows why there was none.
 * The cast is needed because checking `ok` does not tie the result to the one kind T.
 */
function bien<T extends TipoOperacion>(...pide: Parameters<typeof opera<T>>): ResultadoBueno<T> {
  const r = opera(...pide);
  if (!r.ok) throw new Error(r.error);
  return r as unknown as ResultadoBueno<T>;
}

/**
 * A success gives 'ok', which matches none of the expected messages, so an operation that should
 * have been refused fails its test.
 */
const error = (...pide: Parameters<typeof opera>): string => {
  const r = opera(...pide);
  return r.ok ? 'ok' : r.error;
};

describe('values', () => {
  test('the displacements of a textbook: 25 km at 45° south of east and 40 km at 60° north of east', () => {
    // Bearings count from north or south: N 30° E is 60° north of east. The parts are about
    // (17.68; −17.68) and (20; 34.64), which add up to (37.68; 16.96). The law of cosines must
    // reach the same length by its own way.
    const { datos, unidad } = bien('suma', ['S 45° E 25 km', 'N 30° E 40 km']);
    expect(unidad).toBe('km');
    expect(datos.modulo).toBeCloseTo(41.3207, 3);
    expect(datos.direccion?.angulo).toBeCloseTo(24.2384, 3);
    expect(datos.leyCoseno).toBeCloseTo(datos.modulo, 10);
  });

  test('what is only rounding is an exact zero, and a small vector beside a big one is none', () => {
    const tres = bien('suma', ['10 N∠0°', '10 N∠120°', '10 N∠240°']);
    expect([tres.datos.comps, tres.datos.direccion?.ok]).toEqual([[0, 0], false]);
    // In floating point 0.1 × 0.9 and 0.3 × 0.3 differ in their last digits, yet these vectors are
    // parallel and must have no sense of turn.
    expect(bien('cruz', ['[0,1; 0,3]', '[0,3; 0,9]']).datos.sentido).toBe('ninguno');
    expect(bien('punto', ['5000 N∠37°', '8000 N∠127°']).datos).toMatchObject({ escalar: 0, perpendiculares: true });
    // The opposite case: 0.01 is tiny beside 3e8 but is no rounding error, so the rank must stay
    // 2.
    expect(bien('independencia', ['[3e8; 0]', '[0; 0,01]']).datos).toMatchObject({ rango: 2, relacion: null });
  });

  test('vectors of one magnitude count in one unit', () => {
    expect(bien('resta', ['[3; 4] km', '[500; 1000] m']).datos.comps).toEqual([2.5, 3]);
    // B_1 is 2 km and 4 km, twice A_1, hence the 0.5. Comparing the bare numbers would give
    // 0.0005.
    expect(bien('independencia', ['[1; 2] km', '[2000; 4000] m']).datos.relacionTexto).toBe('A_1 − 0,5B_1 = 0');
    expect(bien('cambioBase', ['[5; 5] km', '[1000; 0] m', '[1; 1] km']).datos.comps).toEqual([0, 5]);
  });

  // Columns: both vectors, unit of the dot product, its value, unit of the cross product. The
  // value is 3·2 + 4·1 = 10 in the unit shown, so kN·m is not turned into 10000. Joules appear
  // only for a dot product whose factor is 1, and a length crossed with a force still reads N·m.
  test.each([
    ['[3; 4] N', '[2; 1] m', 'J', 10, 'N·m'],
    ['[3; 4] kN', '[2; 1] m', 'kN·m', 10, 'kN·m'],
    ['[3; 4] m', '[2; 1] N', 'J', 10, 'N·m'],
    ['[3; 4] km/h', '[2; 1] km/h', '(km/h)²', 10, '(km/h)²'],
    ['[3; 4]', '[2; 1] m', 'm', 10, 'm'],
  ])('the units of products: %s with %s', (a, b, punto, escalar, cruz) => {
    const p = bien('punto', [a, b]);
    expect([p.unidad, p.datos.escalar, bien('cruz', [a, b]).unidad]).toEqual([punto, escalar, cruz]);
  });

  test('lines, planes, points and distances', () => {
    // The three numbers are a, b and k of ax + by = k: the point (1, 1) gives 1 − 2 = −1.
    expect(bien('recta', ['[2; 1]'], { punto: [1, 1] }).datos.general).toEqual([1, -2, -1]);
    const puntos = [
      [1, 0, 0],
      [0, 1, 0],
      [0, 0, 1],
    ];
    expect(bien('plano', [], { puntos }).datos).toMatchObject({ normal: [1, 1, 1], ecuacion: 'x + y + z = 1' });
    const plano = { punto: '(1; 1; 1)', puntoPlano: [3, 0, 0] };
    // The line is (1 + t, 1 + 2t, 1 + 2t) and the plane 2x = 6, so t = 2 and they meet at (3, 5,
    // 5).
    const corte = bien('interseccion', ['[1; 2; 2]', '[2; 0; 0]'], plano);
    expect(corte.datos).toMatchObject({ constante: 6, t: 2, comps: [3, 5, 5] });
    // The plane is 3x + 4y = 10. At (5, 5) the left side is 35, so the distance is (35 − 10) / 5 =
    // 5, and going back 5 along (0.6; 0.8) ends at (2, 1).
    const d = bien('distancia', ['[3; 4]'], { punto: [5, 5], constante: '10' });
    expect(d.datos).toMatchObject({ distancia: 5, pie: [2, 1] });
  });

  test('vectors as small as atoms are measured by their own size', () => {
    const normal = '[2e-10; -4e-10; 0]';
    expect(bien('plano', [normal], { punto: [1, 0, 0] }).datos.ecuacion).toBe('2×10⁻¹⁰x − 4×10⁻¹⁰y = 2×10⁻¹⁰');
    // With a normal this short, 1e-13 puts the plane about 2e-4 away from the origin. A fixed
    // tolerance would take it for zero and say that the line lies inside the plane.
    const fuera = { punto: [0, 0, 0], constante: '1e-13' };
    expect(error('interseccion', ['[0; 0; 1]', normal], fuera)).toMatch(/^La recta es paralela/);
    expect(bien('independencia', ['[1e-13; 0]', '[3; 0]']).datos.relacionTexto).toBe('A_1 − 3,333×10⁻¹⁴B_1 = 0');
  });

  test('a triple product is the volume with its sign', () => {
    // By the first row: 1·(0 − 24) − 2·(0 − 20) + 3·(0 − 5) = 1.
    const m = bien('mixto', ['[1; 2; 3]', '[0; 1; 4]', '[5; 6; 0]']);
    expect(m.datos).toMatchObject({ escalar: 1, volumen: 1, coplanares: false });
  });
});

// Patterns are tied to the start of the message and leave its ending free. The two 'interseccion'
// rows differ only in the constant: a line along x lies in the plane y = 0 but runs beside y = 3.
test.each([
  ['suma', ['[3; 4] N', '[1; 1] m'], {}, /^No se puede sumar «A_1» \(N, fuerza\) con «B_1» \(m, longitud\)/],
  ['suma', ['[3; 4] N'], {}, 'Suma necesita 2 vectores (tiene 1).'],
  ['resta', ['F_2', '[1; 1]'], {}, '«A_1»: «F_2» es un nombre de la hoja: su valor lo da la hoja.'],
  ['punto', ['[3; 4]', '[0; 0]'], {}, /^No se proyecta sobre el vector nulo: «B_1»/],
  ['angulo', ['[0; 0]', '[1; 1]'], {}, /^No hay ángulo: «A_1»/],
  ['escalar', ['[1; 1]'], { args: ['k', 'A_1'] }, /^No sé cuánto vale el escalar «k»/],
  ['cambioBase', ['[1; 1]', '[1; 2]', '[2; 4]'], {}, /^Esos vectores NO son una base/],
  ['interseccion', ['[1; 0]', '[0; 1]'], { constante: 0 }, /^La recta está DENTRO/],
  ['interseccion', ['[1; 0]', '[0; 1]'], { constante: 3 }, /^La recta es paralela/],
  ['distancia', ['[1; 0]'], { punto: [1, 1] }, /^Falta el plano/],
  ['unitario', ['[3; 4] °C'], {}, /°C/],
  ['giro', [], {}, 'No conozco la operación «giro».'],
] as [TipoOperacion, string[], Partial<OperacionVector>, string | RegExp][])(
  '%s of %j is refused in words',
  (tipo, valores, o, dice) => {
    expect(error(tipo, valores, o)).toMatch(dice);
  },
);

// The text 'F_2' alone would be refused as a name of the sheet, so a result proves that the
// reading was used. It comes in SI: 6000 and 8000 are shown as 6 and 8 kN, and times −2 they give
// −12 and −16.
test('the readings of the region win over texts, and a slider gives the factor', () => {
  const valores = { A_1: { comps: [6000, 8000], unidad: 'kN' } };
  const escalar = (n: string): number => (n === 'k' ? -2 : Number.NaN);
  const r = bien('escalar', ['F_2'], { args: ['k', 'A_1'] }, { valores, escalar });
  expect([r.datos.comps, r.unidad, r.datos.escalar.nombre]).toEqual([[-12, -16], 'kN', 'k']);
});

/** Saved labels go by the place of an item, and the written solution takes steps by theirs. */
test.each([
  ['suma', 2, 'referencia angulo trasladado referencia angulo resultante', 'paso0 paso paso comprobacion sensatez'],
  ['resta', 2, 'opuesto puntaApunta resultante', 'paso0 paso paso sensatez'],
  ['escalar', 1, 'resultante', 'paso0 paso comprobacion'],
  [
    'equilibrante',
    2,
    'resultante referencia angulo trasladado referencia angulo cierre resultante',
    'paso0 paso paso paso comprobacion',
  ],
  ['componentes', 1, 'componente componente recto referencia angulo', 'paso0 paso paso comprobacion'],
  ['punto', 2, 'angulo proyeccion perpendicular perpendicular recto', 'paso0 paso paso paso comprobacion aviso'],
  ['angulo', 2, 'angulo', 'paso0 paso paso paso comprobacion'],
  ['cruz', 2, 'area paralela paralela sentido giro', 'paso0 paso paso comprobacion'],
  ['mixto', 3, 'base arista - - arista - - arista - -', 'paso0 paso paso comprobacion'],
  ['unitario', 1, 'resultante', 'paso0 paso comprobacion'],
  ['ecuacion', 2, 'termino termino resultante', 'paso0 paso paso'],
  ['independencia', 2, 'area', 'paso0 paso paso'],
  ['recta', 1, 'recta punto trasladado', 'paso0 paso paso'],
  ['plano', 1, 'plano normal recto punto', 'paso0 paso paso'],
  ['interseccion', 2, 'recta - interseccion plano', 'paso0 paso paso comprobacion'],
  ['distancia', 1, '- distancia - plano recto', 'paso0 paso comprobacion'],
] as [TipoOperacion, number, string, string][])('%s draws and explains in one order', (tipo, n, papeles, clases) => {
  // One set of options serves all kinds but 'escalar', which needs its factor as first argument
  // and gets the literal 2.
  const o = { coef: [2, -3], punto: [4, 5], constante: 1 };
  const valores = ['[3; 4]', '[2; 1]', '[1; 5]'].slice(0, n);
  const r = bien(tipo, valores, tipo === 'escalar' ? { args: ['2', 'A_1'] } : o);
  // A piece without a role counts as '-', so adding, dropping or moving even an unnamed one breaks
  // the row.
  expect(r.geometria.map((g) => g.papel ?? '-').join(' ')).toBe(papeles);
  expect(r.pasos.map((p) => p.clase).join(' ')).toBe(clases);
});

test('numbers as people type them', () => {
  const casos = {
    '2,5': 2.5,
    '−3': -3,
    '3/4': 0.75,
    '1 000': 1000,
    '2,5e3': 2500,
    '1/0': Number.NaN,
    '1.500,5': 1500.5,
  };
  // toBe compares with Object.is, so the NaN expected for '1/0' matches NaN, and Infinity would
  // not.
  for (const [texto, valor] of Object.entries(casos)) expect(numero(texto)).toBe(valor);
});

test('with one vector only what takes one is offered', () => {
  const hay = disponibles(modelo('[1; 2; 3]'));
  // The comparison covers the order of the keys as well as which ones are truthy.
  expect(Object.keys(hay).filter((k) => hay[k as keyof typeof hay])).toEqual([
    'escalar',
    'componentes',
    'unitario',
    'recta',
    'plano',
    'distancia',
    'tres',
  ]);
});

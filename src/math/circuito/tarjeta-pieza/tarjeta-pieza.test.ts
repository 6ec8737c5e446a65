/*
 * Checks the functions of the card through `TarjetaPieza`, the object that other code uses, with
 * the real parser and evaluator behind them. Many tests go there and back: a number is written and
 * read, a value is split by prefix and put together, a resistance becomes colours and returns. The
 * rest fix the exact texts shown to the user and the inputs that must be refused. `lee` plays the
 * sheet and `p` makes parts; the tests on forms and on changes of type share `lee`.
 */
import { describe, expect, test } from 'vitest';
import '../../../core/evaluador';
import { evaluaSeguro } from '../../../core/evaluador/seguro';
import { parse } from '../../../core/lenguaje/sentencia';
import { dimVec } from '../../../core/unidades/dimension';
import { isUnit } from '../../../core/unidades/registro';
import { TORV } from '../../../torv';
import type { PapelPieza, Pieza, TipoPieza } from '../comun/tipos';
import { TarjetaPieza as T } from '.';
import { SERIES } from './series';

const HOJA: Record<string, string> = { R_1: '4.7 kΩ' };
/** Reads as the sheet does. */
function lee(texto: string): unknown {
  // A known name is swapped for its text before parsing, and the evaluation itself knows no
  // variables. So R_1 can be read and R_9 fails, and `descompone` has to turn that failure into a
  // reason.
  const st = parse(HOJA[texto] ?? texto, { isUnit });
  if (st.type !== 'eval') throw new Error('no es un valor');
  return evaluaSeguro(st.expr, { get: () => undefined, has: () => false });
}

// 0.000001 is the smallest power of ten that JavaScript writes without an exponent, so this row
// and the next stand on either side of that change.
test.each([
  [Number.NaN, '—'],
  [0, '0'],
  [-1234.5678, '−1235'],
  [1234567, '1235000'],
  [1.5e22, '1,5×10²²'],
  [0.000001, '0,000001'],
  [-0.00000012, '−1,2×10⁻⁷'],
])('%d is written «%s», and read again', (x, texto) => {
  expect(T.coma(x)).toBe(texto);
  // What is read back is the number rounded to four figures, not the original: 1234567 returns as
  // 1235000. NaN is written as a dash and cannot return.
  if (Number.isFinite(x)) expect(T.leeNumero(texto)).toBe(Number(x.toPrecision(4)));
});

// Spaces between digits are accepted but a mixed fraction is not, and 1e400 is refused because it
// overflows to Infinity.
test.each([
  ['2,2', 2.2],
  ['−3', -3],
  ['1 500', 1500],
  ['2 1/2', null],
  ['5.', 5],
  ['1e400', null],
  ['2,2k', null],
  ['', null],
])('the number «%s»', (texto, x) => expect(T.leeNumero(texto)).toBe(x));

test('a prefix leaves a number from 1 to 999, for every standard value in every decade', () => {
  // Stops at 11 because 9.1e11 is still 910 G; one decade more would pass 1000 with no larger
  // prefix to take.
  for (let e = -12; e < 12; e++) {
    for (const m of SERIES.E24) {
      const { numero, prefijo } = T.conPrefijo(Number(`${m}e${e}`));
      // The number is put together as decimal text, since multiplying by the scale could add a
      // rounding error of its own.
      expect(Number(`${numero}e${Math.round(Math.log10(T.escalaDe(prefijo)))}`)).toBe(Number(`${m}e${e}`));
      expect(numero >= 1 && numero < 1000).toBe(true);
    }
  }
  // In turn: a value that rounds up to the next prefix, one below pico and one above giga.
  expect([T.conPrefijo(999.9999999999), T.conPrefijo(1e-15), T.conPrefijo(1e13)]).toEqual([
    { numero: 1, prefijo: 'k' },
    { numero: 0.001, prefijo: 'p' },
    { numero: 10000, prefijo: 'G' },
  ]);
});

test('commercial values go up and down through every decade and meet again', () => {
  for (const serie of ['E12', 'E24'] as const) {
    let x = 1e-12;
    // One step per value of the series over 24 decades, which is 288 steps for E12, leads from
    // 1e-12 to exactly 1e12. An error that built up on the way would show at the end.
    for (let k = 0; k < 24 * SERIES[serie].length; k++) {
      const arriba = T.pasoSerie(x, serie, 1)!;
      expect(T.pasoSerie(arriba, serie, -1)).toBe(x);
      x = arriba;
    }
    expect(x).toBe(1e12);
  }
  // 4500 is not in the series and goes up to the next value that is; going down from 1 has to
  // enter the decade below.
  expect([T.pasoSerie(4500, 'E24', 1), T.pasoSerie(1, 'E24', -1), T.pasoSerie(0, 'E24', 1)]).toEqual([
    4700,
    0.91,
    null,
  ]);
  // «constructor» exists on every plain object, so it checks that only the series' own keys count.
  expect([T.pasoSerie(1, 'E6', 1), T.pasoSerie(1, 'constructor', 1)]).toEqual([null, null]);
});

describe('the colours of a resistor', () => {
  test('say every standard value again', () => {
    for (const n of [4, 5]) {
      // With 5 bands the lowest decade needs the smallest multiplier that `bandasDe` tries: 0.1 is
      // 100 times 10⁻³.
      for (let e = -1; e < 9; e++) {
        for (const m of SERIES.E24) {
          const R = Number(`${m}e${e}`);
          const b = T.bandasDe(R, n);
          // If there is an error the left side is false, which equals no object, so the test fails
          // there as well.
          expect(b.error === undefined && T.valorDeBandas(b.bandas)).toEqual({ R, tol: n === 5 ? 1 : 5 });
        }
      }
    }
    expect(T.bandasDe(4700)).toMatchObject({ bandas: ['amarillo', 'violeta', 'rojo', 'dorado'] });
  });

  test.each([
    [() => T.bandasDe(4750), '4,75 kΩ no se escribe con 4 bandas (dos cifras: pruebe con 5).'],
    [() => T.bandasDe(0), 'Solo una resistencia positiva tiene código de colores.'],
    [() => T.bandasDe(100, 4, 3), 'La tolerancia ±3 % no tiene color en la norma.'],
    [() => T.valorDeBandas(['rojo']), 'Una resistencia lleva 4 o 5 bandas.'],
    [() => T.valorDeBandas(['dorado', 'rojo', 'rojo', 'rojo']), 'El dorado no es una cifra.'],
    [() => T.valorDeBandas(['rojo', 'rojo', 'rojo', 'blanco']), 'El blanco no es una tolerancia.'],
  ])('or why they cannot: %#', (hace, error) => expect(hace()).toEqual({ error }));
});

describe('the form of a value', () => {
  // Small values are written out in full, as −4,7e-8 shows; 3e-20 keeps its exponent because
  // `recompone` expands only down to 10⁻¹⁵.
  test.each([
    ['2.2 kΩ', '2.2 kΩ'],
    ['2,2 kΩ', '2.2 kΩ'],
    ['0.0000005 F', '0.0000005 F'],
    ['−4,7e-8 F', '-0.000000047 F'],
    ['3e-20 F', '3e-20 F'],
    ['10 μF', '10 µF'],
    ['3', '3'],
    ['10 V∠−30°', '10 V∠-30°'],
    ['10∠90° Ω', '10 Ω∠90°'],
    ['(8 + 6i) Ω', '(8 + 6i) Ω'],
    ['(8-j6) kΩ', '(8 - 6i) kΩ'],
    ['−j5 Ω', '-5i Ω'],
    ['j10 kΩ', '10i kΩ'],
    ['i Ω', '1i Ω'],
  ])('«%s» is written «%s» and keeps its value', (texto, sale) => {
    // The type matters only for the second reading and for printed codes, so «Z» serves here for
    // volts and farads too.
    const d = T.descompone(texto, 'Z', lee);
    expect([d.ok, d.texto]).toEqual([true, sale]);
    // The text that comes out must be stable: read and written again, it does not change.
    expect(T.recompone(T.forma(sale))).toBe(sale);
  });

  test('the code printed on a part is a number', () => {
    expect(T.descompone('4k7', 'R', lee)).toMatchObject({ ok: true, forma: 'simple', numero: 4.7, prefijo: 'k' });
  });

  // R_1 has a value but is no literal number, while R_9 has no value at all; the reasons must tell
  // the two apart.
  test.each([
    ['', 'vacío'],
    ['R_1', 'es una fórmula (una variable de la hoja o una cuenta)'],
    ['R_9', 'el núcleo no lo lee como un número'],
  ])('«%s» stays free: %s', (texto, razon) =>
    expect(T.descompone(texto, 'R', lee)).toMatchObject({ ok: false, razon }),
  );
});

test.each([
  [{ re: 8, im: 6 }, '8 + j6 Ω', '10 Ω ∠ 36,87°'],
  [{ re: 0, im: -5000 }, '−j5 kΩ', '5 kΩ ∠ −90°'],
  [{ re: 0, im: 0 }, '0 Ω', '0 Ω'],
  [null, '—', '—'],
])('both forms of %j', (z, rect, polar) => expect(T.dosFormas(z)).toMatchObject({ rect, polar }));

test('what the core reads with a rounding error is shown without it', () => {
  // The real part of 10∠90° comes out of the cosine as a tiny remainder. Were it kept, the text
  // would show a real part before «j10 Ω».
  expect(T.dosFormas(T.comoComplejo(lee('10 Ω∠90°'))).rect).toBe('j10 Ω');
});

// The third row is a coil whose value is already an impedance: it needs no ω. The fifth has a
// value in henries and none, so it gets the note.
test.each<[TipoPieza, number, PapelPieza, number | null, boolean, object]>([
  ['L', 0.01, 'L', 1000, true, { X: 10, Z: { re: 0, im: 10 }, texto: 'X_L = ωL = 1000 rad/s · 10 mH = 10 Ω' }],
  ['C', 1e-6, 'C', 1000, true, { X: 1000, texto: 'X_C = 1/(ωC) = 1/(1000 rad/s · 1 µF) = 1 kΩ' }],
  ['L', 10, 'Z', null, true, { que: 'Z', Z: { re: 10, im: 0 } }],
  ['C', 1e-6, 'C', 1000, false, { Z: null, que: 'abierto' }],
  ['L', 0.01, 'L', null, true, { Z: null, nota: expect.stringMatching(/^Falta la frecuencia/) }],
  ['R', 2200, 'R', null, false, { latex: 'Z_R = R = 2{,}2\\,\\mathrm{k}\\Omega' }],
])('the impedance of %s of %d', (tipo, re, papel, w, ca, sale) =>
  expect(T.impedancia(tipo, { re, im: 0, papel }, w, ca)).toMatchObject(sale),
);

/**
 * The label is also the id, so in the next test «R_2» names the part being edited, which must not
 * clash with itself.
 */
const p = (tipo: TipoPieza, valor: string, rotulo: string): Pieza => ({
  id: rotulo,
  tipo,
  valor,
  rotulo,
  a: [0, 0],
  b: [4, 0],
  lado: 1,
});

test('a label that another part or another value of the sheet has is told', () => {
  const modelo = { piezas: [p('R', '', 'R_1'), p('R', '', 'R_2')] };
  const avisa = (t: string, valor: string, coincide: boolean) =>
    T.avisosRotulo(t, 'R_2', modelo, new Set(['E_1']), valor, () => coincide).map((a) => a.slice(0, 30));
  // Braces do not count when labels are compared, so R_{1} meets the R_1 of the other part.
  expect(avisa('R_{1}', '1 Ω', false)).toEqual(['Otra pieza ya se llama R1: en ']);
  expect(avisa('E_1', '1 V', false)).toEqual(['La hoja ya tiene una variable ']);
  // Three ways to stay silent: the variable is worth the same, the value of the part is the
  // variable itself, or there is no label.
  expect([avisa('E_1', '1 V', true), avisa('E_1', 'E_1', false), avisa('', '', false)]).toEqual([[], [], []]);
});

describe('a change of type', () => {
  // The dimensions that each type accepts and the role each one gives. Coils and capacitors have
  // two: their own magnitude, or an impedance.
  const PAPEL: Partial<Record<TipoPieza, [number[], PapelPieza][]>> = {
    R: [[[2, 1, -3, -2], 'R']],
    Z: [[[2, 1, -3, -2], 'Z']],
    L: [
      [[2, 1, -2, -2], 'L'],
      [[2, 1, -3, -2], 'Z'],
    ],
    C: [
      [[-2, -1, 4, 2], 'C'],
      [[2, 1, -3, -2], 'Z'],
    ],
  };
  const papel = (tipo: TipoPieza, dim: readonly number[]) => {
    const suyo = PAPEL[tipo]?.find(([d]) => dimVec(d).every((x, i) => x === dim[i]));
    return suyo ? { papel: suyo[1] } : { error: 'no' };
  };
  // L_3 is taken here, so a part that becomes a coil must get L_4, while Z_3 and R_3 are free and
  // keep their number.
  const modelo = { piezas: [p('L', '', 'L_3')] };

  // A value that suits the new type keeps its text, comma included. With ω a coil or capacitor
  // turns into its impedance, 10 mH at 1000 rad/s into 10i Ω; without ω, or when the value does
  // not suit, a default is expected.
  test.each<[TipoPieza, string, TipoPieza, number | null, string, string]>([
    ['R', '1 kΩ', 'Z', null, '1 kΩ', 'Z_3'],
    ['R', '2,2 kΩ', 'Z', null, '2,2 kΩ', 'Z_3'],
    ['R', '1 kΩ', 'L', null, '10 mH', 'L_4'],
    ['Z', '(8 + 6i) Ω', 'R', null, '1 kΩ', 'R_3'],
    ['Z', '10 Ω∠90°', 'L', null, '10 Ω∠90°', 'L_4'],
    ['L', '10 mH', 'Z', 1000, '10i Ω', 'Z_3'],
    ['C', '1 µF', 'Z', 1000, '-1000i Ω', 'Z_3'],
    ['L', '10 mH', 'Z', null, '100 Ω', 'Z_3'],
  ])('%s of «%s» to %s at %s', (de, valor, a, w, valorNuevo, rotulo) => {
    const r = T.cambiaTipo(p(de, valor, `${de}_3`), a, { lee, papel, w, modelo });
    expect(r).toMatchObject({ pieza: { tipo: a, valor: valorNuevo, rotulo } });
  });

  test('goes to no other family', () => {
    const o = { lee, papel, w: null, modelo };
    // A change to another family comes back as a message to show, not as an exception.
    expect(T.cambiaTipo(p('C', '', 'C_1'), 'V', o)).toEqual({
      error: 'Un condensador no se puede convertir en fuente de tensión continua.',
    });
  });
});

test('a dependent source says what it does', () => {
  expect(T.dependiente('VCVS', '2', 'R₁')).toMatchObject({ ecuacion: 'V = 2·Vₓ', unidad: '' });
  expect(T.dependiente('CCCS', '', '')).toMatchObject({
    ecuacion: 'I = β·Iₓ',
    control: expect.stringMatching(/^Falta/),
  });
  expect(T.dependiente('R', '2', '')).toBeNull();
});

test('labels are written as in books, whatever they hold', () => {
  expect([T.rotuloDeLibro('R1').texto, T.rotuloDeLibro('V_out').cambiado]).toEqual(['R_1', false]);
  expect([T.rotuloHtml('R_{12}'), T.rotuloHtml('<b>')]).toEqual(['R<sub>12</sub>', '&lt;b&gt;']);
  // Importing the module is enough to register it, and the registry must hold the very same
  // object, not a copy.
  expect(TORV.TarjetaPieza).toBe(T);
});

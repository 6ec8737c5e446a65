/*
 * Tests the periodic table through its public object, going from the data to what is derived from
 * it: grid, search, configurations, ions, number format and card. Rules that hold for the whole
 * table are checked in loops over the elements, while tables of cases pin down the exceptions and
 * the exact Spanish wording. Many expectations rest on the element data itself, so a corrected
 * mass or density can change them.
 */
import { describe, expect, test } from 'vitest';
import { type ElementoQuimico, TablaPeriodica as T } from '.';

const de = (simbolo: string): ElementoQuimico => T.porSimbolo(simbolo)!;
/**
 * `signo` is 1 for the largest value and -1 for the smallest, as it turns the comparison round.
 * Nulls are filtered out first: in the product they would count as 0 and win every search for a
 * minimum. On a tie the earlier element stays.
 */
const extremo = (k: 'fusion' | 'densidad' | 'electronegatividad', signo: number): string =>
  T.ELEMENTOS.filter((e) => e[k] !== null).reduce((a, b) => (signo * b[k]! > signo * a[k]! ? b : a)).simbolo;

describe('the data', () => {
  test('stand in order, each under one symbol and one name', () => {
    expect(T.ELEMENTOS.map((e) => e.z)).toEqual(Array.from({ length: 118 }, (_, k) => k + 1));
    for (const que of [T.porSimbolo, T.porNombre]) {
      // Compares identity, so two elements sharing a symbol or name would fail: a lookup can give
      // back only one of them.
      expect(T.ELEMENTOS.every((e) => que(que === T.porNombre ? e.nombre : e.simbolo) === e)).toBe(true);
    }
  });

  test('agree with one another, and with what the texts say of them', () => {
    for (const e of T.ELEMENTOS) {
      // Where no state can be deduced the element's own is used, so only a contradiction fails.
      expect(T.estadoDeducido(e) ?? e.estado, e.nombre).toBe(e.estado);
      // Arsenic sublimes, so its stored boiling point is not bound to lie above its melting point.
      // Elements lacking either value are skipped.
      if (e.simbolo !== 'As' && e.fusion && e.ebullicion) expect(e.ebullicion, e.nombre).toBeGreaterThan(e.fusion);
      // The two lower rows have no group, so their block cannot be asked of the position and must
      // be f.
      expect(e.grupo === null ? 'f' : T.bloquePorPosicion(e), e.nombre).toBe(e.bloque);
    }
    expect([
      extremo('fusion', 1),
      extremo('densidad', 1),
      extremo('electronegatividad', 1),
      extremo('electronegatividad', -1),
    ]).toEqual(['W', 'Os', 'F', 'Fr']);
    // Mass grows with the atomic number except in three places, such as Ar before K. The last pair
    // compared is 82 with 83.
    const alReves = T.ELEMENTOS.slice(0, 82).filter((e) => e.masa > T.porZ(e.z + 1)!.masa);
    expect(alReves.map((e) => e.simbolo)).toEqual(['Ar', 'Co', 'Te']);
  });

  test('the long table', () => {
    const r = T.rejilla();
    expect(r.flat().filter(Boolean)).toHaveLength(118);
    // Rows and columns count from 0, so column 17 is group 18. Empty cells are null in the grid
    // and undefined here.
    const en = (fila: number, col: number): string | undefined => r[fila]![col]?.simbolo;
    expect([en(0, 0), en(0, 17), en(8, 2), en(8, 16), en(9, 2), en(9, 16), en(5, 2), en(6, 2)]).toEqual([
      'H',
      'He',
      'La',
      'Lu',
      'Ac',
      'Lr',
      undefined,
      undefined,
    ]);
    // The eighth row is the gap that sets the two lower rows apart from the main table.
    expect(r[7]!.some(Boolean)).toBe(false);
  });
});

describe('searching', () => {
  // «es» is an exact symbol and wins over the names that begin with it; «est» is no symbol and is
  // refused below as ambiguous.
  test.each([
    ['026', 'Fe'],
    ['FE', 'Fe'],
    [' HIERRO ', 'Fe'],
    ['fluor', 'F'],
    ['oxi', 'O'],
    ['es', 'Es'],
  ])('%s', (texto, simbolo) => expect(T.busca(texto).simbolo).toBe(simbolo));

  // «constructor» is a property that every plain object inherits, so a careless lookup by key
  // would find something. The messages need only contain the text given.
  test.each([
    ['', 'Escribe un elemento'],
    ['0', 'El número atómico va de 1 a 118, y has escrito 0.'],
    ['119', 'y has escrito 119.'],
    ['26.5', 'No conozco ningún elemento que sea «26.5»'],
    ['constructor', 'No conozco ningún elemento'],
    ['est', '«est» puede ser Estroncio, Estaño. Escribe un poco más o usa el símbolo.'],
  ])('«%s» is refused', (texto, mensaje) => expect(() => T.busca(texto)).toThrow(mensaje));
});

describe('electrons', () => {
  // 25.6 is rounded to 26. The others include breaks in the filling order: 24 and 29 take an
  // electron from 4s, and 46 has no 5s at all.
  test.each([
    [1, '1s¹'],
    [10, '[He] 2s² 2p⁶'],
    [11, '[Ne] 3s¹'],
    [24, '[Ar] 3d⁵ 4s¹'],
    [25.6, '[Ar] 3d⁶ 4s²'],
    [29, '[Ar] 3d¹⁰ 4s¹'],
    [43, '[Kr] 4d⁵ 5s²'],
    [46, '[Kr] 4d¹⁰'],
    [57, '[Xe] 5d¹ 6s²'],
    [58, '[Xe] 4f¹ 5d¹ 6s²'],
    [103, '[Rn] 5f¹⁴ 7s² 7p¹'],
    [118, '[Rn] 5f¹⁴ 6d¹⁰ 7s² 7p⁶'],
  ])('%s: %s', (z, corta) => expect(T.configuracion(z).corta).toBe(corta));

  test('none is lost, and the last level is that of the period', () => {
    for (const { z, periodo } of T.ELEMENTOS) {
      const niveles = T.porNivel(z);
      expect(niveles.reduce((s, e) => s + e, 0)).toBe(z);
      // Palladium is in period 5 but its fifth level is empty, so it has four.
      expect(niveles.length, String(z)).toBe(z === 46 ? 4 : periodo);
    }
    // Pd counts its whole fourth level, 2 + 6 + 10 = 18, as that is its outermost one.
    expect(['Na', 'Cl', 'Fe', 'He', 'Ne', 'Pd', 'Lr'].map((s) => T.valencia(de(s).z))).toEqual([1, 7, 2, 2, 8, 18, 3]);
    expect([T.subnivelUltimo(57)!.sub, T.subnivelUltimo(26)!.sub, T.subnivelUltimo(90)!.sub]).toEqual([
      '5d',
      '3d',
      '6d',
    ]);
    // NaN is tried because it is neither below 1 nor above 118, so two plain comparisons would let
    // it through.
    for (const z of [0, 119, Number.NaN]) expect(() => T.configuracion(z)).toThrow('El número atómico va de 1 a 118.');
  });

  // Only text and charge are compared here; the wording of the reason is tested next.
  test.each<[string, string, number | null]>([
    ['Na', 'Na⁺', 1],
    ['Mg', 'Mg²⁺', 2],
    ['Al', 'Al³⁺', 3],
    ['N', 'N³⁻', -3],
    ['Cl', 'Cl⁻', -1],
    ['Tl', 'Tl⁺', 1],
    ['Sn', 'Sn²⁺ o Sn⁴⁺', null],
    ['Bi', 'Bi³⁺', 3],
    ['C', 'comparte electrones', null],
    ['Po', 'comparte electrones', null],
    ['Fe', 'varios (no se deduce de la posición)', null],
    ['Ne', 'no forma iones', 0],
    ['H', 'H⁺ (y H⁻ en los hidruros)', 1],
    ['Og', '—', null],
  ])('the ion of %s', (simbolo, txt, carga) => expect(T.ionProbable(de(simbolo))).toMatchObject({ txt, carga }));

  test('one electron, or several', () => {
    expect(T.ionProbable(de('F')).porque).toContain('Le falta 1 electrón para el octeto, y robarlo le sale');
    expect(T.ionProbable(de('N')).porque).toContain('Le faltan 3 electrones para el octeto, y robarlos le sale');
    expect(T.ionProbable(de('K')).porque).toContain('Le sobra 1 electrón para tener');
  });
});

test('numbers far from one', () => {
  // 9.99996 rounds up to 10, which has to carry into the exponent and give 1 × 10¹, not 10 × 10⁰.
  const casos: [number | null, string][] = [
    [T.N_A, '6.022 × 10²³'],
    [-0.00012, '−1.2 × 10⁻⁴'],
    [9.99996, '1 × 10¹'],
    [0, '0'],
    [null, '—'],
  ];
  for (const [x, txt] of casos) expect(T.cientifica(x)).toBe(txt);
});

describe('the card', () => {
  // Finds a row by its exact label in any group. Undefined means that the card leaves the row out,
  // which some tests below expect.
  const dato = (simbolo: string, rot: string) =>
    T.ficha(de(simbolo).z)
      .grupos.flatMap((g) => g.datos)
      .find((d) => d.rot === rot);

  test('never shows what is not known, nor a gap', () => {
    for (const { z, nombre } of T.ELEMENTOS) {
      const f = T.ficha(z);
      // A missing note is allowed and replaced by a filler, but an empty one fails the check
      // below.
      const textos = f.grupos.flatMap((g) => g.datos.flatMap((d) => [d.rot, d.txt, d.nota ?? 'x']));
      expect(
        textos.every((t) => t && !/null|NaN|undefined|Infinity/.test(t)),
        nombre,
      ).toBe(true);
      expect(
        f.grupos.every((g) => g.datos.length > 0),
        nombre,
      ).toBe(true);
    }
  });

  test('what it works out', () => {
    expect(dato('Fe', 'un átomo pesa')!.txt).toBe('9.273 × 10⁻²³ g');
    expect(dato('Fe', 'un mol de átomos ocupa')!.txt).toBe('7.09 cm³');
    expect(dato('He', 'un mol de átomos ocupa')!.txt).toBe('22.4 L');
    // The gas is H₂, so a mole of atoms is half a mole of molecules and fills half of the 22.4 L.
    expect(dato('H', 'un mol de átomos ocupa')).toMatchObject({ txt: '11.2 L', nota: expect.stringContaining('H₂') });
    expect([dato('Fe', 'fusión')!.nota, dato('H', 'fusión')!.nota]).toEqual(['1538 °C', '-259.14 °C']);
    expect(dato('As', 'es líquido durante')).toBeUndefined();
    // Hydrogen's shell is full with two, so it lacks 2 - 1 = 1; oxygen lacks 8 - 6 = 2.
    expect([dato('H', 'le faltan para completar la capa')!.txt, dato('O', 'le faltan para el octeto')!.txt]).toEqual([
      '1',
      '2',
    ]);
    // With 18 electrons in its last level, a distance to eight would be negative.
    expect(dato('Pd', 'le faltan para el octeto')).toBeUndefined();
    expect(dato('Tc', 'no es una excepción')!.nota).toContain('Sigue la regla');
    expect(dato('La', 'último subnivel')!.nota).toContain('no se ponen de acuerdo');
    expect(Number(dato('Os', 'elementos que ya se conocían')!.txt)).toBeGreaterThan(35);
    expect(T.ficha(43).cab.masa).toBe('(98)');
  });
});

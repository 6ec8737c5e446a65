/*
 * Checks design classes, cell roles and written CSS through the `TablaEstilos` object. The first
 * group goes from classes to a design and back, then lays roles over a small map from
 * `TablaRejilla.mapa`; the second reads the CSS as text, with regular expressions, so it needs no
 * browser.
 */
import { describe, expect, it } from 'vitest';
import { TablaRejilla } from '../tabla-rejilla';
import { TablaEstilos as E } from '.';

describe('the colour design of a table', () => {
  it.each([
    [['torv-tt', 'torv-tt-drejilla'], { diseno: 'rejilla', tema: 'azul', ops: {} }],
    [['torv-tt-dnada', 'torv-tt-dlibro2'], { diseno: null, tema: null, ops: {} }],
    [['torv-tt-tazul'], { diseno: null, tema: 'azul', ops: {} }],
    [['torv-tt-cientifica', 'torv-tt-capabajo'], { diseno: null, tema: null, ops: {} }],
  ])('is read from %j', (clases, leido) => expect(E.leeClases(clases)).toEqual(leido));

  it('is told by its classes alone, which fit beside those of a title', () => {
    const ops = Object.fromEntries(E.OPCIONES.map(({ id }) => [id, true as const]));
    for (const { id: diseno } of E.DISENNOS) {
      for (const { id: tema } of E.TEMAS) {
        const clases = E.clases(diseno, tema, ops);
        expect(E.leeClases(clases)).toEqual({ diseno, tema, ops });
        expect(clases.every(E.esClaseDeEstilo)).toBe(true);
        expect(clases.length).toBeLessThanOrEqual(12 - 1 - 3);
      }
    }
  });

  it('gives each cell its roles', () => {
    const m = TablaRejilla.mapa(Array.from({ length: 5 }, () => [{}, {}, {}]));
    const de = (ops: Record<string, true>) => E.roles(m, ops, 1);
    // With one header row, bands fall where `(f - 1) % 2` is 0, so on rows 1 and 3; row 2 stays
    // bare and row 4 holds the totals. Each role repeats for the three cells of its row.
    expect(de({ cab: true, tot: true, bfil: true }).map((r) => r.join())).toEqual(
      ['rcab', 'rbfil', '', 'rbfil', 'rtot'].flatMap((papel) => [papel, papel, papel]),
    );
    expect(de({ pcol: true, ucol: true })[4]).toEqual([]);
    expect(de({ pcol: true, ucol: true }).slice(0, 3)).toEqual([['rpcol'], [], ['rucol']]);
    expect(E.esPapel('torv-cell-rcab') && !E.esPapel('torv-cell-db') && !E.esPapel('torv-cell-sel')).toBe(true);
  });
});

describe('the written style sheets', () => {
  const hojas = [E.css, E.cssDiagonales, E.cssTitulos];

  it('ask nothing of the page when they stand alone', () => {
    // Collects the names inside `var(…)`. The ones let through below are set by the sheets
    // themselves or, like `--tt-dw`, read with a fallback.
    const pide = hojas.flatMap((hoja) => [...hoja('export').matchAll(/var\((--[\w-]+)/g)].map(([, v]) => v!));
    expect([...new Set(pide)].filter((v) => !/^--tt-(?:c|s2?|m|x|dw|dc|dgw|dgc)$/.test(v))).toEqual([]);
  });

  it('put each prefix before each selector', () => {
    for (const hoja of hojas) {
      const reglas = hoja('app', ['.a ', '.b ']).match(/[^{}]+(?=\{)/g) ?? [];
      const selectores = reglas.flatMap((lista) => lista.split(','));
      expect(selectores.every((s) => /^\.[ab] \S/.test(s))).toBe(true);
      // Each selector is written once per prefix, so half of them carry the first.
      expect(selectores.filter((s) => s.startsWith('.a')).length).toBe(selectores.length / 2);
    }
  });
});

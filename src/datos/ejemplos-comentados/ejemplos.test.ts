/*
 * Checks the worked examples from three sides: how shorthand is turned into LaTeX, whether the
 * finished catalogue keeps its counts and its names apart, and how strictly a shown result is
 * compared with an expected one. The first two imports bind no name and are there for what loading
 * them does. The tests share no changing state, so each can run alone.
 */
import '../../core/evaluador';
import '../../math/formulas/latex';
import { expect, test } from 'vitest';
import { EJEMPLOS_COMENTADOS } from '.';
import { coincide } from './compara.prueba';
import { tex } from './escribe';

test('shorthand becomes the LaTeX of the sheet', () => {
  // The expected strings are exact, spaces included: := becomes \coloneq plus a space, and the
  // space typed after it stays, hence two. In the nested fraction the first }/{ found is the outer
  // one; its braces are paired by depth, giving \frac{a}{{b}/{c}}, and the next pass turns the
  // inner one. A unit gets a thin space after a number but none after an equals sign.
  const casos: [string, string][] = [
    ['v_# := 3"km/h"*2', 'v_{#} \\coloneq  3\\,\\mathrm{km}/\\mathrm{h}\\cdot 2'],
    ['{a}/{{b}/{c}} = "m^2"', '\\frac{a}{\\frac{b}{c}} = \\mathrm{m}^{2}'],
    [
      'sen(x)^2 -> [1,2;3,4]',
      '\\operatorname{sen}\\left(x\\right)^{2} \\rightarrow  \\begin{bmatrix}1 & 2 \\\\ 3 & 4\\end{bmatrix}',
    ],
  ];
  // The second argument of expect is the message of a failure, so the shorthand that broke is
  // named.
  for (const [escrita, latex] of casos) expect(tex(escrita), escrita).toBe(latex);
});

test('there are 169 examples in 28 areas, and no name of one is another’s', () => {
  const areas = EJEMPLOS_COMENTADOS.flatMap((p) => p.areas);
  // Both counts are fixed here, so adding or removing an example or an area means changing them
  // and the title too.
  expect([areas.length, areas.flatMap((a) => a.ejemplos).length]).toEqual([28, 169]);
  // Names are compared within one part only: numbering starts again at 1 in each, so two parts may
  // well define the same name.
  for (const { parte, areas: suyas } of EJEMPLOS_COMENTADOS) {
    // From each defined name to the position of the example that defined it.
    const de = new Map<string, number>();
    // The areas are flattened first, so n runs through the whole part instead of starting again in
    // each area.
    for (const [n, { regiones }] of suyas.flatMap((a) => a.ejemplos).entries()) {
      const definidos = regiones.flatMap((r) => {
        // Regions without latex, such as sliders and texts, give an empty string and so define
        // nothing here. For a definition, what stands before \coloneq is cut at \left(, so
        // f_{3}\left(x\right) counts as f_{3}.
        const latex = String(r.latex ?? '');
        return latex.includes('\\coloneq') ? [latex.split('\\coloneq')[0]!.split('\\left(')[0]!.trim()] : [];
      });
      for (const nombre of definidos) {
        // A name not seen before falls back to n and passes, and so does one defined again in the
        // same example. If example 4 defined it and 9 does so again, 4 is compared with 9 and
        // fails, with the part and the name in the message.
        expect([parte, nombre, de.get(nombre) ?? n]).toEqual([parte, nombre, n]);
        de.set(nombre, n);
      }
    }
  }
});

test('results are compared to the digits that were written', () => {
  // Shown text, expected text, and whether they agree. Three decimals in 25.171 allow a difference
  // of 0.00050001: 25.1713 is 0.0003 away and passes, 25.1718 is 0.0008 away and fails. With
  // ×10^19 the allowance is scaled by the same power. Units have to be equal as text, so km
  // against m fails before any number is read.
  const casos: [string, string, boolean][] = [
    ['25.1713 m', '25.171 m', true],
    ['25.1718 m', '25.171 m', false],
    ['25.171 km', '25.171 m', false],
    ['1.84467×10^19', '1.8447×10^19', true],
    ['−4', '-4', true],
    ['[12; 8]', '[12; 9]', false],
  ];
  // The order of the arguments matters: the digits of the second one set the tolerance.
  for (const [a, b, si] of casos) expect(coincide(a, b), `${a} ${b}`).toBe(si);
});

import { expect, test } from 'vitest';
import { deMuestra } from '../../../../tools/notaciones.mjs';
import { enHoja } from '../hoja.prueba';
import { notasDe } from '../vista';

// A calculator tells degrees where the sheet tells radians: the one word that an arcsin needs.
const DEBIDO = /^El ángulo sale en radianes/;

for (const { titulo, hojas } of deMuestra(3))
  test(`right lines by the thousand need no word: ${titulo}`, () => {
    const hablan = (hojas as string[][])
      .flatMap((hoja) => enHoja(hoja))
      .flatMap((e) => {
        const { avisos, aLaVista, otra } = notasDe(e);
        const dicho =
          e.parseError ?? e.lastResult?.error ?? (aLaVista || (otra && !otra.alMirar) ? avisos[0] : undefined);
        return dicho === undefined || DEBIDO.test(dicho) ? [] : [`${e.latex}: ${dicho}`];
      });
    expect(hablan).toEqual([]);
  });

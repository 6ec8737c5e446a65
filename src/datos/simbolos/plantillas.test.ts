/*
 * Runs each template row against the sheet in two passes. The first evaluates the rows that carry
 * example values and compares the text of the result; the second fills all slots with x and only
 * parses. Failures are gathered in a list, so one run reports them all.
 */
import '../../math/formulas/latex';
import { expect, test } from 'vitest';
import { hoja, leido } from '../../core/evaluador/hoja.prueba';
import { type Duda, latexToPlain } from '../../core/lenguaje/latex';
import { parse } from '../../core/lenguaje/sentencia';
import { isUnit } from '../../core/unidades/lee';
import { FUENTES_PLANTILLAS } from './plantillas/fuentes';

const filas = FUENTES_PLANTILLAS.flatMap((f) => f.filas);

/** The template with its slots filled, in the order in which Tab goes through them. */
function llena(latex: string, casillas: readonly string[]): string {
  let n = 0;
  // When the values run out, the first one is repeated, so a single 'x' is enough for a template
  // with seven slots.
  return latex.replace(/#[?@0]/g, () => ` ${casillas[n++] ?? casillas[0]} `);
}

test('every example gives what its tooltip says', () => {
  const mal = filas.flatMap(([nombre, latex, , casillas, resultado]) => {
    if (!casillas) return [];
    const escrito = llena(latex, casillas.split(' | '));
    const da = leido(hoja()(latexToPlain(/=/.test(escrito) ? escrito : `${escrito}=`)));
    return da === resultado ? [] : [`${nombre}: ${escrito} = ${da}, not ${resultado}`];
  });
  expect(mal).toEqual([]);
});

test('the sheet reads every template, but those that say they are only for writing', () => {
  const mal = filas.flatMap(([nombre, latex, paraQue]) => {
    const dudas: Duda[] = [];
    let fallo = '';
    try {
      parse(latexToPlain(llena(latex, ['x']), { dudas }), { isUnit, isFunction: () => false });
    } catch (e) {
      fallo = `${e}`;
    }
    const lee = !fallo && dudas.length === 0;
    // A row marked as only for writing has to fail or raise a doubt here.
    return lee === !/solo se escribe/i.test(paraQue)
      ? []
      : [`${nombre}: ${latex} ${fallo} ${dudas.map((d) => d.mensaje)}`];
  });
  expect(mal).toEqual([]);
});

/*
 * Runs the wizard's recipes end to end. Example answers, with some replaced per row, become a
 * program that is executed, and its value is compared as text. A second table expects crea to
 * throw a message containing the given part, and the last test reads the generated text itself.
 * The recipes' own examples are the starting answers, so changing an example can change what the
 * rows expect.
 */
import '../../formulas/latex';
import { expect, test } from 'vitest';
import { valueText } from '../../../core/evaluador/muestra';
import { scalar } from '../../../core/unidades/magnitud';
import { ejecuta } from '../bloques/corre';
import { preparaLlamada } from '../bloques/funcion';
import { ProgramaAsistente } from '.';

const { ejemplos, programa, crea } = ProgramaAsistente;

/** What a recipe's program gives; its first parameter is the test value. */
function da(id: string, cambios: Record<string, string> = {}): string {
  // The replacements are spread last, so a row names just the fields that differ, and otro: ''
  // really empties that field.
  const { prog, prueba } = programa(id, { ...ejemplos(id), ...cambios });
  // The first parameter takes the test value and any later one takes 2, so funcion with its
  // example formula gives 6·2/2 = 6.
  const valores = prog.params.map((_, i) => scalar(i ? 2 : Number(Object.values(prueba)[0])));
  const r = ejecuta(prog, { scope: null, args: preparaLlamada(prog, null)(valores, []) });
  return r.ok ? valueText(r.valor!) : r.error!.msg;
}

// With S as both variable and term the total moves to T, and 1 + 2 + 3 + 4 gives 10.
test.each([
  ['decision', {}, 'Aprobado'],
  ['casos', {}, 'Notable'],
  ['casos', { casos: '1 → 10\n2 -> 20\n7: 30', otro: '' }, '30'],
  ['contar', {}, '100'],
  ['contar', { desde: '3', hasta: '1', paso: '−1', cada: 'y := k\nz := y', fin: 'z' }, '1'],
  ['contar', { paso: '0,5', hasta: '2,5', cada: 'y := 0,5*k\npara cada x en 1,2\n  y := y + x', fin: 'y' }, '4.25'],
  ['decision', { cond: 'nota >= 7,5 ∧ nota < 9,5' }, 'Suspenso'],
  ['suma', {}, '1.63498'],
  ['suma', { var: 'S', termino: 'S', hasta: '4' }, '10'],
  ['producto', {}, '120'],
  ['producto', { var: 'P', termino: 'P' }, '120'],
  ['tabla', {}, '4'],
  ['tabla', { var: 'y', formula: 'y^2' }, '4'],
  ['funcion', {}, '6'],
])('%s %o gives %s', (id, cambios, valor) => expect(da(id, cambios)).toBe(valor));

test.each([
  ['casos', { casos: '1 → a\n\n2 b' }, 'El renglón 2 («2 b») necesita la flecha: valor → resultado.'],
  ['casos', { casos: ' ' }, 'Falta al menos un caso'],
  ['decision', { cond: '' }, 'Falta la condición.'],
  ['suma', { var: '2k' }, '«2k» no sirve como variable'],
  ['funcion', { params: 'n = 2, x' }, '«x» no tiene valor por defecto'],
])('%s %o says what is wrong', (id, cambios, msg) =>
  expect(() => crea(id, { ...ejemplos(id), ...cambios })).toThrow(msg),
);

test('signs inside quotes do not part a case', () => {
  const casos = '"10:30" → "tarde"\n"a -> b", "c": "d: e"';
  expect(crea('casos', { ...ejemplos('casos'), casos }).codigo).toContain(
    '  caso "10:30"\n    devolver "tarde"\n  caso "a -> b", "c"\n    devolver "d: e"',
  );
});

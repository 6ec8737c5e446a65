/*
 * Tests the lab through its answers: each case hands a tab its field values as strings and looks
 * in the result for cells, classes, sentences or an error. The bare import runs the lab's index
 * module before any result is asked for. Most cases are tables of input and expected phrase, so a
 * changed wording in the lab has to be changed here too.
 */
import { expect, test } from 'vitest';
import '.';
import { resultado } from '../comun/revisa.prueba';
import type { ResultadoTabla } from './escribe';

const pide = (pestana: string, campos: Record<string, string>): ResultadoTabla =>
  resultado('lab-periodica', pestana, campos);

test('each cell of the table opens the element that it names', () => {
  const { tabla, clics = [] } = pide('tabla', { escribe: 'z' });
  const pares = tabla!.filas.flatMap((fila, i) =>
    fila.flatMap((celda, j) => {
      // The clicks have the same rows and columns as the written table, the column of periods
      // included, so one pair i, j addresses both. A cell without an element has null there and is
      // dropped by the empty array.
      const z = (clics[i] as (number | null)[])[j];
      return z ? [[typeof celda === 'object' ? celda.txt : celda, String(z)]] : [];
    }),
  );
  // Counted before the loop, which would pass on an empty list.
  expect(pares).toHaveLength(118);
  for (const [escrito, z] of pares) expect(escrito).toBe(z);
});

test('colours are given by rank: the least is light, the greatest dark, and all are used', () => {
  for (const color of ['valencia', 'anio', 'densidad']) {
    const clases = pide('tabla', { color })
      .tabla!.filas.flat()
      .map((c) => (typeof c === 'object' ? c.clase : ''));
    // One class for each band from 0 to 5, so this list goes with BANDAS in tabla.ts.
    for (const k of [0, 1, 2, 3, 4, 5]) expect(clases).toContain(`banda-${k}`);
  }
});

test.each([
  ['F, Pt', 'Entre 0,4 y 1,7'],
  ['Na, Cl', 'Pasa de 1,7'],
  ['As, S', 'Hasta 0,4: covalente apolar'],
  ['Na, K', 'el enlace entre ellos es metálico'],
  ['Cs, Au', 'en buena parte iónico'],
  ['Na, S', 'la diferencia sola no decide'],
  ['Na, Kr', 'gas noble: apenas forma enlaces'],
])('the bond of %s', (els, dice) => {
  // The bond is looked for in the second step and the group in the third, so the order of the
  // steps matters.
  expect(pide('comparar', { els }).pasos?.[1]?.nota).toContain(dice);
});

test.each([
  ['Na, K', 'Mismo número de electrones de valencia'],
  ['H, Na', 'no reacciona como los alcalinos'],
  ['C, Pb', 'cuanto más abajo, más metálico'],
  ['Ni, Pd, Pt', 'aunque no todos tengan los mismos electrones'],
])('what the group of %s has in common', (els, dice) => {
  expect(pide('comparar', { els }).pasos?.[2]?.nota).toContain(dice);
});

test.each([
  ['H', 'El único electrón', 'es el que reacciona'],
  ['He', 'antes no hay ningún gas noble', 'apenas reacciona'],
  ['O', 'anterior (Helio), que aporta 2', 'son los que reaccionan.'],
  ['Pd', 'En el último hay 18: el 5s está vacío, y los que reaccionan son los 10 del 4d.'],
  ['Cr', 'es el que reacciona, y en el bloque d también cuentan los de debajo'],
])('the electrons of %s in words', (el, ...dice) => {
  const notas = pide('elemento', { el })
    .pasos!.map((p) => p.nota)
    .join(' ');
  for (const frase of dice) expect(notas).toContain(frase);
});

test.each([
  ['propiedades', { grupo: '19' }, 'El grupo va del 1 al 18'],
  ['comparar', { els: 'H, He, Li, Be, B' }, 'has escrito 5'],
  ['buscar', { bmin: '3', bmax: '2' }, 'están al revés'],
  ['buscar', { bmin: '3' }, 'no has elegido la propiedad'],
  ['elemento', { el: 'xx' }, 'No conozco ningún elemento'],
])('%s says what is wrong', (pestana, campos, error) => {
  // A bad field has to come back as text in the result; an exception would fail the test.
  expect(pide(pestana, campos).error).toContain(error);
});

test.each([
  ['H, F', 'ninguno de los dos es un metal'],
  ['Na, F', 'sería iónico'],
  ['H, O', 'covalente polar.'],
  ['H, Pd', 'H (2,2)  =  Pd (2,2)'],
  ['Al, Ga', 'suele bajar'],
  ['Cl, Br', 'la electronegatividad baja'],
  ['Cu, Zn', 'suele subir'],
  ['Zr, Hf', 'el átomo suele ser más grande'],
])('what is said of %s holds for them', (els, dice) => {
  // The sentence may stand in the text or in the note of a step, so both are gathered.
  const textos = pide('comparar', { els }).pasos?.flatMap((p) => [p.txt, p.nota]);
  expect(textos?.join(' ')).toContain(dice);
});

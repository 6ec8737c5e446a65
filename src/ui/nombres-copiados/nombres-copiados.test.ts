import { expect, test } from 'vitest';
import type { ServiciosApp } from '../../core/servicios';
import { avisaNombresCopiados } from '.';

const nodo = (writes: string | string[]) => ({ writes, reads: [], funcs: [], posibles: [] });

test.each([
  ['a copied slider', 'slider', 'm', /^Ahora «m» está dos veces/],
  ['a copied panel; ω is told once', 'controles', ['ω', 'omega', 'm'], /^Ahora «ω» y «m» están dos veces/],
  ['a control with names of its own', 'slider', 'k', null],
  ['a copied formula', 'math', 'm', /^Ahora «m» está dos veces/],
])('%s', (_caso, type, writes, dice) => {
  const dicho: string[] = [];
  const doc = {
    regions: new Map([['copia', { id: 'copia', type }]]),
    graph: {
      nodes: new Map([
        ['original', nodo(['ω', 'omega', 'm'])],
        ['copia', nodo(writes)],
      ]),
    },
  };
  for (const r of doc.regions.values()) Object.assign(r, { doc });
  avisaNombresCopiados({ doc, toast: (m: string) => dicho.push(m) } as unknown as ServiciosApp, ['copia']);
  expect(dicho).toEqual(dice ? [expect.stringMatching(dice)] : []);
});

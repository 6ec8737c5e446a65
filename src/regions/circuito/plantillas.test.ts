import { expect, test } from 'vitest';
import '../../core/evaluador';
import * as editor from '../../math/circuito/editor';
import { sanea } from '../../math/circuito/modelo';
import { modeloDe, PLANTILLAS } from '../../math/circuito/plantillas';
import { EsquemaCircuito } from '../../math/circuito/solucion';
import { geometria } from '../../math/circuito/solucion/geometria';
import { lectorEn } from './lectura';
import { valoresDe } from './valores';

test.each(PLANTILLAS.map((p) => p.id))('«%s» opens as it was drawn, and is solved without a notice', (id) => {
  const m = modeloDe(id)!;
  expect(sanea({ ...m })).toEqual(m);
  const { valores, errores } = valoresDe(m, lectorEn(null));
  const w = m.analisis.modo === 'ca' ? 1000 : null;
  const res = EsquemaCircuito.resuelve(m, valores, { ...m.analisis, w });
  expect([errores, res.ok || res.error, res.avisos]).toEqual([[], true, []]);
});

test.each(PLANTILLAS.map((p) => p.id))(
  'a copy of «%s» beside itself shares no contact with it, unless both are earthed',
  (id) => {
    const m = modeloDe(id)!;
    const todo = [...editor.lugares(m)].map(({ k, id }) => ({ k, id }));
    const recorte = editor.copia(m, todo);
    const { modelo } = editor.pega(m, recorte, editor.aparte(m, recorte, [2, 2]));
    const nodos = (x: typeof m): number => {
      const { elementos, busca } = geometria(x);
      return new Set(elementos.map((_, k) => busca(k))).size;
    };
    const tierra = m.tierras.length > 0 ? 1 : 0;
    expect(nodos(modelo)).toBe(2 * nodos(m) - tierra);
  },
);

import { expect, test } from 'vitest';
import '../../core/evaluador';
import { sanea } from '../../math/circuito/modelo';
import { modeloDe, PLANTILLAS } from '../../math/circuito/plantillas';
import { EsquemaCircuito } from '../../math/circuito/solucion';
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

import { expect, test } from 'vitest';
import { Document } from '../../../core/documento';
import { BaseRegion } from '../../../regions/base';
import { banco } from '../../sheet/banco.prueba';
import type { Aplicacion } from '../app';
import { insertRegion } from './region';

/** Born 500 px wide, as a table or a cell has a width of its own. */
class Ancha extends BaseRegion {
  constructor(...args: ConstructorParameters<typeof BaseRegion>) {
    super(...args);
    this.w ??= 500;
  }
}
Document.register('ancha', Ancha as never);

test('a new region fits on the paper where it is put, and comes back so', () => {
  const { hoja, doc, app } = banco();
  Object.assign(app, { sheet: hoja });
  const pon = (x: number) => insertRegion(app as Aplicacion, 'ancha', {}, { x, y: 50 })!;
  // the paper is 816 px wide
  const sitios = [100, 400, 700].map((x) => pon(x)).map((r) => [r.x, r.w]);
  expect(sitios).toEqual([
    [100, 500],
    [400, 408],
    [428, 380],
  ]);
  doc.history.undo();
  doc.history.redo();
  expect([...doc.regions.values()].at(-1)).toMatchObject({ x: 428, w: 380 });
});

test('nothing new lies over what is there, wherever the crosshair was left', () => {
  const { hoja, doc, app } = banco();
  Object.assign(app, { sheet: hoja });
  const pon = (x: number, y: number, extra = {}) => {
    hoja.setCrosshair(x, y);
    return insertRegion(app as Aplicacion, 'ancha', { h: 100, ...extra })!;
  };
  const primera = pon(48, 48, { w: 500 });
  // on a region that stands there, and right of one where it does not fit
  const sitios = [pon(48, 48), pon(600, 48)].map((r) => r.bounds());
  for (const [i, b] of sitios.entries()) {
    const anterior = [primera.bounds(), ...sitios][i]!;
    expect(b.y).toBeGreaterThanOrEqual(anterior.y + anterior.h);
  }
  expect(doc.regions.size).toBe(3);
});

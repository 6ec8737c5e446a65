import { expect, test } from 'vitest';
import type { Camara } from '../../../../kits/proyeccion3d/tipos';
import type { Dibujado, P3 } from '../tipos';
import { busca } from './busca';

// the viewer looks along z
const cam = { proyecta: ([x, y, z]: P3) => ({ x, y, z, detras: false }) } as unknown as Camara;
const flecha = (id: string, punta: P3): Dibujado =>
  ({ id, v: {}, cola: [0, 0, punta[2]], punta }) as unknown as Dibujado;

test.each([
  ['of two near tips the one under the finger', [112, 100, 1], 'lejos'],
  ['of two that are seen as one the front one', [102, 100, 1], 'delante'],
])('a press takes %s', (_, delante, id) => {
  const geo = [flecha('lejos', [100, 100, 9]), flecha('delante', delante as P3)];
  expect(busca(geo, cam, null, [100, 100], 22)).toMatchObject({ id, asa: 'punta' });
});

import { expect, test } from 'vitest';
import type { P2 } from '../../kits/plano/tipos';
import type { Sobre } from './medidas';
import { hitDedo } from './toca';

const sobre: Sobre = {
  regla: { cx: 400, cy: 300, ang: Math.PI / 2, unidad: 'cm', len: 400 },
  transportador: null,
  escuadra: null,
  cartabon: null,
  compas: { cx: 100, cy: 700, ang: 0, fi: 0, r: 100, barrido: null },
};

// the ruler stands upright: its scale looks to the right
test.each<[string, P2, number, string | undefined]>([
  ['right on the handle that turns', [472, 300], 10, 'rot'],
  ['beside it, seen at full size', [472, 325], 15, undefined],
  ['beside it, seen small', [472, 325], 33, 'rot'],
  ['the body stays what it is', [400, 300], 33, 'move'],
  ['an end of the ruler', [410, 480], 33, 'len'],
  ['the wheel of the compass', [0, 728], 33, 'abrir'],
])('a finger %s', (_, p, alcance, k) => expect(hitDedo(sobre, p, 816, 1056, alcance)?.k).toBe(k));

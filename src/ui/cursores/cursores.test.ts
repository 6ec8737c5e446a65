/*
 * Checks the pointers without a browser: the measured box of a path, the scaling into a cursor
 * value, and the choice of a pointer from a state. The choice tests compare names, which nombreDe
 * recovers from the finished values.
 */
import { describe, expect, test } from 'vitest';
import { contorno } from './contorno';
import { DIBUJOS } from './dibujos';
import { circuito, para, vectores } from './elige';
import { dibujo } from './pinceles';
import { css, VISIBLE, valorDe } from './valor';

const raya = (d: string, ancho = 2): string => dibujo(`<path d="${d}" stroke-width="${ancho}"/>`);

// Each box includes half the stroke, here 1. In the first row the points (4,6), (14,6) and (14,3)
// give 3, 2, 15, 7. The curve counts its control point (20,0), hence the top of -1, and the arc
// counts a full radius of 9 around its chord's middle (16,16), hence 6 to 26 both ways.
test.each([
  ['M4 6h10v-3', [3, 2, 15, 7]],
  ['M4 6 10 8z l2 2', [3, 5, 11, 9]],
  ['M10 10Q20 0 30 10', [9, -1, 31, 11]],
  ['M7 16A9 9 0 1 1 25 16', [6, 6, 26, 26]],
  ['M2.5.5l-1-.25', [0.5, -0.75, 3.5, 1.5]],
])('the box of %s', (d, [x0, y0, x1, y1]) => {
  expect(contorno(raya(d))).toEqual({ x0, y0, x1, y1 });
});

test('a large drawing shrinks to the size of a system pointer, with its hot spot; a small one stays', () => {
  // The line spans 30 plus its stroke of 2, so 32 shrinks to 24, a factor of 0.75 that takes the
  // hot spot from 16, 4 to 12, 3.
  const grande = valorDe({ svg: raya('M1 1H31', 2), x: 16, y: 4, alterno: 'grab' });
  expect(grande).toContain(encodeURIComponent('width="24" height="24"'));
  expect(grande).toMatch(/"\) 12 3, grab$/);
  expect(valorDe({ svg: raya('M10 10H20'), x: 5, y: 9, alterno: 'move' })).toMatch(/"\) 5 9, move$/);
  expect(VISIBLE).toBe(24);
});

test('a name without a drawing gives nothing', () => {
  // The second name exists on every plain object's prototype, so it passes only while css looks at
  // own keys.
  expect([css('nada'), css('constructor')]).toEqual(['', '']);
});

/**
 * System pointers such as ew-resize, and the empty value, match no drawing and come back
 * unchanged.
 */
const nombreDe = (valor: string): string =>
  Object.keys(DIBUJOS).find((nombre) => valor !== '' && css(nombre) === valor) ?? valor;

// Angles go to the nearest 45 degrees and then into 0 to 179: 92 becomes 90, and -50 becomes -45,
// then 135. A drag wins over the part under the pointer, and that part over the guide and the
// mode.
describe('which pointer', () => {
  test.each([
    [{}, ''],
    [{ arrastre: 'inst', hit: { k: 'brazo' }, guia: true }, 'manoCerrada'],
    [{ arrastre: 'inst', hit: { k: 'len' }, angulo: 92 }, 'largo90'],
    [{ arrastre: 'inst', hit: { k: 'rsz' }, angulo: -50 }, 'largo135'],
    [{ arrastre: 'dibujo', modo: 'pluma' }, 'pluma'],
    [{ arrastre: 'dibujo', modo: 'pluma', guia: true }, 'lapizRegla'],
    [{ arrastre: 'borrador' }, 'borrador'],
    [{ hit: { k: 'rot' }, modo: 'lapiz' }, 'girar'],
    [{ hit: { k: 'close' } }, 'pointer'],
    [{ guia: true, modo: 'pluma' }, 'lapizRegla'],
    [{ guia: true, modo: 'texto' }, 'escribir'],
    [{ modo: 'emoji' }, 'emoji'],
  ])('instruments %j: %s', (estado, nombre) => {
    expect(nombreDe(para(estado))).toBe(nombre);
  });

  test.each([
    ['cable', 'vacio', '', 'cablear'],
    ['cable', 'borne', '', 'conectar'],
    ['sel', 'vacio', '', ''],
    ['sel', 'elemento', '', 'mano'],
    ['sel', 'asa-h', '', 'ew-resize'],
    ['sel', 'borne', 'cable', 'conectar'],
    ['sel', 'elemento', 'mover', 'manoCerrada'],
    ['pieza', 'vacio', '', 'cruz'],
  ])('circuit, tool %s over %s, gesture "%s": %s', (util, zona, gesto, nombre) => {
    expect(nombreDe(circuito(util, zona, gesto))).toBe(nombre);
  });

  test('vectors', () => {
    expect([nombreDe(vectores('crear')), vectores('nada')]).toEqual(['cruz', '']);
  });
});

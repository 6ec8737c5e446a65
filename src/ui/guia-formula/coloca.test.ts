import { expect, test } from 'vitest';
import { type Caja, colocaGuia, colocaSinTapar, type Obstaculo } from './coloca';

const caja = (left: number, top: number, w: number, h: number): Caja => ({
  left,
  top,
  right: left + w,
  bottom: top + h,
});
const hoja = caja(0, 100, 1000, 600);
const campo = caja(200, 300, 150, 40);
const propio = (c: Caja): Obstaculo => ({ ...c, propio: true });

test.each<[string, Caja, Obstaculo[], { x: number; y: number }]>([
  ['below the field', campo, [], { x: 200, y: 346 }],
  ['above it at the bottom of the canvas', caja(200, 650, 150, 40), [], { x: 200, y: 614 }],
  ['inside the canvas at its right end', caja(900, 300, 90, 40), [], { x: 692, y: 346 }],
  ['below the whole region', campo, [propio(caja(190, 290, 260, 70))], { x: 200, y: 366 }],
  ['above when another formula stands below', campo, [propio(campo), caja(200, 345, 200, 40)], { x: 200, y: 264 }],
  [
    'at the right between two formulas',
    campo,
    [propio(campo), caja(200, 345, 200, 40), caja(200, 255, 200, 40)],
    { x: 360, y: 296 },
  ],
  ['above near the bottom', caja(200, 640, 150, 40), [propio(caja(200, 640, 150, 40))], { x: 200, y: 604 }],
  [
    'as without obstacles when nothing fits',
    caja(10, 110, 980, 580),
    [propio(caja(10, 110, 980, 580))],
    { x: 10, y: 74 },
  ],
])('%s', (_, r, obst, esperado) => {
  expect(colocaGuia(r, 300, 30, hoja, 800, obst)).toEqual(esperado);
});

const telefono = caja(0, 100, 390, 200);
const linea = (top: number): Caja => caja(20, top, 300, 40);
test.each<[string, Obstaculo[], { x: number; y: number } | null]>([
  ['below the last line', [linea(110), linea(155)], { x: 20, y: 246 }],
  ['at the top, between two lines', [linea(155), linea(245)], { x: 20, y: 104 }],
  ['a full canvas', [linea(110), linea(155), linea(245), linea(270)], null],
])('on a phone: %s', (_, otras, esperado) => {
  expect(colocaSinTapar(linea(200), 300, 30, telefono, 800, [propio(linea(200)), ...otras])).toEqual(esperado);
});

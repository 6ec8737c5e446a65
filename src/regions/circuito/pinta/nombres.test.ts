/*
 * Checks that the name of a current stands in the box beside its arrow while that is free, and
 * outside it once a label fills the box.
 */
import { expect, test } from 'vitest';
import { modeloDe } from '../../../math/circuito/plantillas';
import { cajasDeCorrientes, trazosDeNombres } from './nombres';

const m = modeloDe('divisor')!;
// Without this cajasDeCorrientes returns an empty list, and there is no box to compare with.
m.vista.resultados = true;
const PASO = 20;

/** Where a current's name stands. */
function sitioDe(id: string, letreros: Parameters<typeof trazosDeNombres>[2]): number[] {
  const corrientes = m.piezas.map((pieza, i) => ({ id: pieza.id, nombre: `I${i}`, de: '', pieza }));
  const svg = trazosDeNombres(m, { nodos: [], corrientes }, letreros, PASO)
    .find((t) => t.clave === id)!
    .hace().svg;
  return [/<text[^>]* x="([-\d.]+)"/, /<text[^>]* y="([-\d.]+)"/].map((rx) => Number(rx.exec(svg)?.[1]));
}

test('the name of a current leaves its place to the label of another part', () => {
  const { id } = m.piezas.at(-1)!;
  // With a single part in the model, the first box can only belong to that part.
  const [suya] = cajasDeCorrientes({ ...m, piezas: [m.piezas.at(-1)!] }, PASO);
  const dentro = ([x, y]: number[]): boolean =>
    x! >= suya!.x && x! <= suya!.x + suya!.w && y! >= suya!.y && y! <= suya!.y + suya!.h;
  expect(dentro(sitioDe(id, []))).toBe(true);
  expect(dentro(sitioDe(id, [suya!]))).toBe(false);
});

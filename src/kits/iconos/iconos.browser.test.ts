/*
 * Checks the icon set in a browser: the requested names must exist, the drawn shapes must keep
 * inside their grid, and options and unknown names must show in the element as expected.
 */
import { expect, test } from 'vitest';
import { Iconos } from '.';

// Asked for by name elsewhere in the program.
const PEDIDOS =
  'acerca alinear ayuda cerrar cinta-simple clase codigo color compartir controles cuadricula cursiva demo deslizador ' +
  'dibujo ejemplos flecha fondo grafica grafica3d griego hoja imagen instrumentos integral lupa manual mas matematica ' +
  'matriz menos negrita paneles puntero regla resolver tabla teclado tema texto trozos web materiales frecuencia luz ' +
  'electro particulas universales astronomia';

test('every icon asked for exists and stays inside its grid', () => {
  expect(PEDIDOS.split(' ').filter((nombre) => !Iconos.tiene(nombre))).toEqual([]);
  const hoja = Iconos.contactos();
  // The sheet has to be in the document before measuring, as getBBox needs rendered shapes.
  document.body.append(hoja);
  const fuera = [...hoja.querySelectorAll('svg')].filter((icono) => {
    const { x, y, width, height } = icono.getBBox();
    // Bounds are in viewBox units, whatever the pixel size, and leave out the stroke: the default
    // 1.6 adds 0.8 a side, within the margin of 1. A zero sum catches an icon that draws nothing.
    return width + height === 0 || x < 1 || y < 1 || x + width > 23 || y + height > 23;
  });
  expect(fuera.map((icono) => icono.dataset.ico)).toEqual([]);
  hoja.remove();
});

test('size, stroke and class are the caller’s; a missing icon is a visible mark', () => {
  const icono = Iconos.svg('mas', { tam: 12, trazo: 2, clase: 'es-mio' });
  expect([icono.getAttribute('width'), icono.getAttribute('stroke-width')]).toEqual(['12', '2']);
  expect(icono.getAttribute('class')).toBe('torv-ico es-mio');
  const falta = Iconos.svg('no-existe');
  expect([falta.dataset.ico, falta.childElementCount, Iconos.html('no-existe')]).toEqual(['no-existe', 1, '']);
});

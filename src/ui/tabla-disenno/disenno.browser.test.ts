import { beforeEach, expect, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import '../../core/evaluador';
import '../../regions/text';
import type { TextRegion } from '../../regions/text';
import { marcaCeldas } from '../../regions/text/tabla';
import { TORV } from '../../torv';
import { banco } from '../sheet/banco.prueba';
import '../tabla-word';
import '.';
import { bordes } from './bordes';
import { coloca } from './coloca';
import { encabezadoPrimeraFila } from './encabezado';
import { estructura } from './estructura';
import { abreGaleria } from './galeria';
import { distribuyeColumnas, ordena } from './orden';
import { abreTitulo } from './titulo';

let b: ReturnType<typeof banco>;

beforeEach(() => {
  b = banco();
  TORV.App = b.app;
});

const tabla = (filas: string[][], antes = ''): string =>
  `<table>${antes}<tbody>${filas.map((f) => `<tr>${f.map((c) => (c.startsWith('<') ? c : `<td>${c}</td>`)).join('')}</tr>`).join('')}</tbody></table>`;

/** A text with the caret in one of its cells. */
function pon(html: string, celda = 0, y = 100): TextRegion {
  const r = b.doc.add({ type: 'text', x: 10, y, html }) as unknown as TextRegion;
  r.cuerpo.focus();
  getSelection()!.collapse(celdas(r)[celda]!, 0);
  r.guardaRango();
  return r;
}
const celdas = (r: TextRegion): HTMLTableCellElement[] => Array.from(r.cuerpo.querySelectorAll('td, th'));
const textos = (r: TextRegion): string =>
  celdas(r)
    .map((c) => c.textContent)
    .join(' ');
const deshaz = (): void => void b.doc.history.undo();

test('rows are sorted by a column; the total stays below and is right', () => {
  const r = pon(
    tabla([
      ['b', '10'],
      ['a', '9'],
      ['c', '100'],
      ['T', '<td data-f="=SUMA(arriba)"></td>'],
    ]),
    1,
  );
  ordena(false);
  expect(textos(r)).toBe('c 100 b 10 a 9 T 119');
  deshaz();
  expect(textos(r)).toBe('b 10 a 9 c 100 T 119');
  const unida = pon(tabla([['<td rowspan="2">x</td>', '2'], ['1']]), 1);
  ordena(true);
  expect(textos(unida)).toBe('x 2 1');
});

test('without borders nothing of the style is drawn either; a frame goes round the chosen cells', () => {
  const r = pon(
    tabla([
      ['a', 'b'],
      ['c', 'd'],
    ]),
  );
  bordes('ninguno');
  expect(r.htmlLimpio().match(/border-\w+-style:hidden/g)).toHaveLength(16);
  deshaz();
  marcaCeldas(r, [celdas(r)[0]!, celdas(r)[1]!]);
  bordes('exteriores');
  const estilo = celdas(r).map((c) =>
    ['top', 'right', 'bottom', 'left'].filter((l) => c.style.getPropertyValue(`border-${l}-style`) === 'solid').join(),
  );
  expect(estilo).toEqual(['top,bottom,left', 'top,right,bottom', 'top', 'top']);
});

test('the first row becomes the header after title and columns, and comes back', () => {
  const r = pon(
    tabla(
      [
        ['a', 'b'],
        ['c', 'd'],
      ],
      '<caption>T</caption>',
    ),
  );
  distribuyeColumnas();
  encabezadoPrimeraFila();
  const t = r.cuerpo.querySelector('table')!;
  expect(Array.from(t.children, (n) => n.localName)).toEqual(['caption', 'colgroup', 'thead', 'tbody']);
  encabezadoPrimeraFila();
  expect(celdas(r).every((c) => c.localName === 'td')).toBe(true);
  expect(textos(r)).toBe('a b c d');
});

test('what the gallery only shows is never saved, and what it applies is one step', () => {
  const r = pon(tabla([['a']]));
  const antes = r.htmlLimpio();
  abreGaleria();
  const muestra = document.querySelector<HTMLElement>('.torv-ttgal-b[aria-label^="Bandas"]')!;
  muestra.dispatchEvent(new PointerEvent('pointerenter', { pointerType: 'mouse' }));
  expect(r.cuerpo.querySelector('.torv-tt-dbandas')).not.toBeNull();
  expect(r.htmlLimpio()).toBe(antes);
  expect(r.cuerpo.querySelector('.torv-tt-dbandas')).not.toBeNull();
  muestra.click();
  abreGaleria();
  expect(r.htmlLimpio()).toContain('torv-tt-dbandas');
  deshaz();
  expect(r.htmlLimpio()).toBe(antes);
});

test('titles are numbered over the whole sheet in one step, and keep their formulas', () => {
  const TEX = '<span class="torv-tex" data-latex="v_0">v_0</span>';
  const abajo = pon(tabla([['x']], `<caption>Tabla 7: Velocidad ${TEX}</caption>`), 0, 400);
  const arriba = pon(tabla([['y']]), 0, 50);
  const pasos = b.doc.history.pila.length;
  abreTitulo();
  document.querySelector<HTMLButtonElement>('.torv-tttit .is-primary')!.click();
  expect(arriba.htmlLimpio()).toContain('<span class="torv-tt-num">Tabla 1.</span>');
  expect(abajo.htmlLimpio()).toContain(`<caption><span class="torv-tt-num">Tabla 2.</span> Velocidad ${TEX}</caption>`);
  expect(b.doc.history.pila.length).toBe(pasos + 1);
  estructura('quitaTabla');
  expect(abajo.htmlLimpio()).toContain('Tabla 1.');
  deshaz();
  deshaz();
  expect([abajo.htmlLimpio().includes('Tabla 7: Velocidad'), arriba.htmlLimpio().includes('caption')]).toEqual([
    true,
    false,
  ]);
});

test('all tables are numbered with the title that is being tried, and again without it when it is taken back', () => {
  const abajo = pon(tabla([['x']], '<caption>Tabla 7: Velocidad</caption>'), 0, 400);
  const arriba = pon(tabla([['y']]), 0, 50);
  const pulsa = (rotulo: string): void =>
    [...document.querySelectorAll<HTMLElement>('.torv-tttit button')].find((x) => x.textContent === rotulo)!.click();
  abreTitulo();
  pulsa('Renumerar todas');
  expect(abajo.htmlLimpio()).toContain('Tabla 2.');
  pulsa('Cancelar');
  expect([abajo.htmlLimpio().includes('Tabla 1.'), arriba.htmlLimpio().includes('caption')]).toEqual([true, false]);
});

test('Escape puts the bar away, which would take the press for the next line; a press in the table brings it back', async () => {
  const r = pon(tabla([['a', 'b']]));
  const seVe = (): boolean => document.querySelector('.torv-ttbar:not([hidden])') !== null;
  coloca();
  expect(seVe()).toBe(true);
  await userEvent.keyboard('{Escape}');
  await expect.poll(seVe).toBe(false);
  expect(r.selected).toBe(true);
  await userEvent.click(celdas(r)[0]!);
  await expect.poll(seVe).toBe(true);
});

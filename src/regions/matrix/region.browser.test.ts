import '../../core/evaluador';
import '../../css/tokens.css';
import '../../css/base.css';
import './estilo.css';
import { beforeEach, expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { Document } from '../../core/documento';
import { el } from '../../kits/dom';
import type { MatrixRegion } from '.';
import '.';
import '../slider';

let doc: Document;
let m: MatrixRegion;

beforeEach(() => {
  const papel = el('div', { style: { position: 'relative', width: '800px', height: '600px' } });
  document.body.replaceChildren(papel);
  doc = new Document({ layer: papel });
  const cells = [
    ['1', '2'],
    ['3', '4'],
  ];
  m = doc.add({ type: 'matrix', name: 'A', x: 0, y: 0, cells }) as MatrixRegion;
  doc.recompute();
});

const celda = (donde: string): HTMLInputElement => document.querySelector(`input[aria-label="Celda ${donde}"]`)!;
const boton = (nombre: string): HTMLButtonElement => document.querySelector(`button[aria-label^="${nombre}"]`)!;
const pasos = (): string[] => doc.history.pila.map((c) => c.label).slice(1);
const activa = (): string | null => document.activeElement!.getAttribute('aria-label');

test('keys walk over the cells; typing and a new row are two steps, and both come back', async () => {
  await userEvent.click(celda('1,1'));
  await userEvent.keyboard('{ArrowDown}{ArrowRight}7{Enter}5{Home}{Home}');
  expect([activa(), m.ahora.cells]).toEqual([
    'Celda 3,1',
    [
      ['1', '2'],
      ['3', '7'],
      ['', '5'],
    ],
  ]);
  expect(pasos()).toEqual(['Editar matriz', 'Cambiar tamaño de la matriz', 'Editar matriz']);
  doc.history.undo();
  expect([celda('3,2').value, celda('2,2').value]).toEqual(['', '7']);
  doc.history.undo();
  expect([celda('3,1'), activa()]).toEqual([null, 'Celda 2,1']);
  doc.history.undo();
  expect(celda('2,2').value).toBe('4');
});

/** Whether the cell's field is left to take the text itself. */
function pega(texto: string): boolean {
  const datos = new DataTransfer();
  datos.setData('text/plain', texto);
  const pegado = new ClipboardEvent('paste', { clipboardData: datos, cancelable: true, bubbles: true });
  return celda('2,2').dispatchEvent(pegado);
}

test('a pasted block makes the matrix grow and is one step; a single value goes into its cell', () => {
  expect([pega('1,5'), pega('x + 1'), pasos()]).toEqual([true, true, []]);
  pega('1,5\t2\n3\t4');
  expect(m.data.cells).toEqual([
    ['1', '2', ''],
    ['3', '1.5', '2'],
    ['', '3', '4'],
  ]);
  expect(pasos()).toEqual(['Pegar en la matriz']);
});

test.each([
  ['2,5\n3,75\n4,5', [['2.5'], ['3.75'], ['4.5']]],
  ['7\n8,2', [['7'], ['8.2']]],
  [
    '1,2\n3,4',
    [
      ['1', '2'],
      ['3', '4'],
    ],
  ],
])('the plain lines %j are pasted as %j', (texto, celdas) => {
  doc.update(m.id, { rows: 1, cols: 1, cells: [['']] });
  expect(m.tomaCeldas(texto, false)).toBe(true);
  expect(m.data.cells).toEqual(celdas);
});

test('an empty matrix that is chosen takes pasted numbers and their size; one with values, or words, it leaves', () => {
  const vacia = doc.add({ type: 'matrix', x: 0, y: 400, name: 'V', rows: 3, cols: 3, cells: [['']] });
  expect([m.tomaCeldas('1\t2', true), vacia.tomaCeldas!('Hola a todos', false), vacia.tomaCeldas!('7', false)]).toEqual(
    [false, false, false],
  );
  expect(vacia.tomaCeldas!('1\t2,5\n-3\t4\n5\t6', true)).toBe(true);
  expect(vacia.data).toMatchObject({
    rows: 3,
    cols: 2,
    cells: [
      ['1', '2.5'],
      ['-3', '4'],
      ['5', '6'],
    ],
  });
});

test('determinant and trace are read with the decimal comma, as the matrix is', () => {
  doc.update(m.id, {
    cells: [
      ['1,5', '2'],
      ['1/2', '4'],
    ],
  });
  doc.recompute();
  expect([...document.querySelectorAll('.torv-mz-ficha')].map((f) => f.textContent).join()).toMatch(/5,5|5\{,\}5/);
});

test('the last column becomes that of the constant terms, unless it is the only one', () => {
  boton('Convertir en matriz ampliada').click();
  doc.recompute();
  expect([m.data.aug, m.lastResult?.display?.latex]).toEqual([1, expect.stringContaining('{c|c}')]);
  boton('Quitar la última columna').click();
  expect([m.data.aug, boton('Convertir').disabled]).toEqual([0, true]);
  doc.history.undo();
  expect([m.data.aug, celda('2,2').value]).toEqual([1, '4']);
});

test('1.250 in a cell is told to be 1,25, and one press makes it 1250', async () => {
  await userEvent.fill(celda('1,1'), '1.250');
  await userEvent.click(celda('2,2'));
  await userEvent.click([...document.querySelectorAll('button')].find((b) => b.textContent === 'Escribir 1250')!);
  expect(m.ahora.cells[0]).toEqual(['1250', '2']);
});

test('the lower of two matrices with one name says so, for as long as there are two', async () => {
  const avisos = (): string[] =>
    [...document.querySelectorAll('.torv-mz-aviso:not([hidden])')].map(
      (a) => a.closest<HTMLElement>('.torv-region')!.dataset.id!,
    );
  const otra = doc.add({ type: 'matrix', name: 'A', x: 0, y: 300, cells: [['1']] });
  m.commit({ cells: [['5']] }, 'x');
  doc.recompute();
  await vi.waitFor(() => expect(avisos()).toEqual([otra.id]));
  doc.move(m.id, 0, 500);
  await vi.waitFor(() => expect(avisos()).toEqual([m.id]));
  doc.remove(otra.id);
  await vi.waitFor(() => expect(avisos()).toEqual([]));
});

test('a new matrix takes no name that the sheet has in use; one that is given such a name says so', async () => {
  const dato = doc.add({ type: 'slider', x: 0, y: 300, name: 'B', value: 2.5, unit: 'm' });
  doc.recompute();
  const nueva = doc.add({ type: 'matrix', x: 0, y: 400 }) as MatrixRegion;
  expect(nueva.ahora.name).toBe('C');
  nueva.commit({ name: 'B' }, 'x');
  doc.recompute();
  const aviso = nueva.el!.querySelector<HTMLElement>('.torv-mz-aviso')!;
  await vi.waitFor(() => expect(aviso.textContent).toBe('Desde aquí, «B» es esta matriz, y no 2,5 m.'));
  doc.remove(dato.id);
  await vi.waitFor(() => expect(aviso.hidden).toBe(true));
});

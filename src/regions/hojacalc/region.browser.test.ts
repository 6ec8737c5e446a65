import '../../css/tokens.css';
import '../../css/base.css';
import '../base/marco.css';
import './estilo.css';
import '../base';
import '../grafico';
import { beforeEach, expect, test } from 'vitest';
import { cdp, userEvent } from 'vitest/browser';
import { tecladoEspanol } from '../../../tools/muertas';
import { Document } from '../../core/documento';
import { valueText } from '../../core/evaluador/muestra';
import { el } from '../../kits/dom';
import type { HojaCalcRegion } from '.';
import '.';
import { enCelda } from './editor';

const { tecleaCon } = tecladoEspanol(cdp);

let doc: Document;
let r: HojaCalcRegion;

const n = (v: number) => ['n', v];

beforeEach(() => {
  const papel = el('div', { style: { position: 'relative', width: '800px', height: '600px' } });
  document.body.replaceChildren(papel);
  doc = new Document({ layer: papel });
  const celdas = [
    [
      ['s', 't (s)'],
      ['s', 'y'],
    ],
    [n(1), n(10)],
    [n(2), n(20)],
    [n(3), n(30)],
  ];
  r = doc.add({ type: 'hojacalc', x: 0, y: 0, libro: { hojas: [{ nombre: 'Datos', celdas }] } }) as HojaCalcRegion;
});

const celda = (fila: number, col: number): HTMLElement =>
  document.querySelector(`.torv-hc-celda[data-r="${fila}"][data-c="${col}"]`)!;
const editor = (): HTMLInputElement | null => document.querySelector('.torv-hc-editor');
const formula = (fila: number, col: number): unknown => r.hoja().celdas[fila]?.[col]?.[3];
const pasos = (): string[] => doc.history.pila.map((c) => c.label).slice(1);

test('what is typed into a new spreadsheet goes to its first cells', async () => {
  doc.remove(r.id);
  r = doc.add({ type: 'hojacalc', x: 0, y: 0 }) as HojaCalcRegion;
  r.focus();
  // a row with Tab, and the next one below it
  await userEvent.keyboard('Ana{Tab}7,5{Tab}A{Enter}Luis{Enter}');
  expect([celda(0, 0), celda(0, 1), celda(0, 2), celda(1, 0)].map((c) => c.textContent)).toEqual([
    'Ana',
    '7,5',
    'A',
    'Luis',
  ]);
  expect([r.sel.ar, r.sel.ac]).toEqual([2, 0]);
});

test('the first letter of a chosen cell keeps its accent', async () => {
  await userEvent.click(celda(4, 0));
  await tecleaCon('linux', 'Á', false);
  await userEvent.keyboard('ngel{Enter}');
  expect(celda(4, 0).textContent).toBe('Ángel');
});

test('a chosen cell takes the signs that Option writes on a Mac', () => {
  r.focus();
  r.ui!.rejilla.dispatchEvent(new KeyboardEvent('keydown', { key: '@', altKey: true, bubbles: true }));
  expect(editor()?.value).toBe('@');
});

test('typing, pointing and walking with the keys; each cell is one step', async () => {
  await userEvent.click(celda(4, 1));
  await userEvent.keyboard('=suma(');
  await userEvent.click(celda(1, 1));
  await userEvent.keyboard(';5){Enter}hola{Tab}');
  expect([formula(4, 1), celda(4, 1).textContent, celda(5, 1).textContent]).toEqual(['SUM(B2,5)', '15', 'hola']);
  expect([r.sel.ar, r.sel.ac, document.activeElement]).toEqual([5, 2, r.ui!.rejilla]);
  expect(pasos()).toEqual(['Escribir en B5', 'Escribir en B6']);
  doc.history.undo();
  doc.history.undo();
  expect(celda(4, 1).textContent).toBe('');
});

test('a double click writes in a cell, and a press elsewhere takes it in', async () => {
  await userEvent.dblClick(celda(1, 1));
  expect(editor()!.value).toBe('10');
  await userEvent.keyboard('11');
  await userEvent.click(celda(3, 3));
  expect([celda(1, 1).textContent, editor(), r.sel.ar]).toEqual(['11', null, 3]);
});

test('a sum offered in place of a number counts once it is confirmed', async () => {
  const ofrece = async (fila: number): Promise<void> => {
    await userEvent.click(celda(fila, 1));
    await userEvent.keyboard('{Alt>}={/Alt}');
    expect(editor()!.value).toBe(`=SUMA(B2:B${fila})`);
  };
  await ofrece(3);
  doc.asienta();
  await userEvent.click(celda(1, 3));
  expect([celda(3, 1).textContent, formula(3, 1), pasos()]).toEqual(['30', undefined, []]);
  await ofrece(4);
  await userEvent.click(celda(1, 3));
  await ofrece(3);
  await userEvent.keyboard('{Enter}');
  expect([formula(4, 1), formula(3, 1)]).toEqual(['SUM(B2:B4)', 'SUM(B2:B3)']);
  await ofrece(2);
  await userEvent.keyboard('{Control>}z{/Control}');
  expect([editor(), formula(3, 1), document.activeElement]).toEqual([null, 'SUM(B2:B3)', r.ui!.rejilla]);
});

test.each([
  ['=2*', '\\pi', 'PI()'],
  ['=', '\\Gamma', 'GAMMA()'],
  ['Radio ', '\\pi', 'π'],
  ['', '\\pi', '=PI()'],
  ['=2*', '\\times', undefined],
])('behind «%s» the key %s writes %s in a cell', (value, latex, texto) => {
  const campo = el('input', { value });
  campo.setSelectionRange(value.length, value.length);
  expect(enCelda(campo, latex)?.texto).toBe(texto);
});

test('with the colours open the keys go on to the cell', async () => {
  r.commit({ cinta: true });
  await userEvent.click(celda(1, 1));
  document.querySelector<HTMLElement>('[title^="Color de fondo"]')!.click();
  await userEvent.keyboard('77{Enter}');
  expect(celda(1, 1).textContent).toBe('77');
});

test('formulas of the sheet read a column by its name, and each failing name says why', () => {
  r.commit({
    enlaces: [
      { nombre: 't', rango: 'Datos!A:A', unidad: 's' },
      { nombre: 'z', rango: 'Datos!C1:C2', unidad: '' },
    ],
  });
  doc.recompute();
  const da = (expr: string): string => valueText(doc.graph.evalAt([900, 0], expr));
  expect(da('max(t)')).toBe('3 s');
  expect(() => da('z+1')).toThrow('Datos!C1 está vacía');
  expect(document.querySelector('.torv-hc-fallo')!.textContent).toContain('z: Datos!C1 está vacía');
  r.ponCeldas(3, 0, [[['n', 8]]], 'x');
  doc.recompute();
  expect(da('max(t)')).toBe('8 s');
});

test('what is being typed is saved with its caret left alone, and Escape does not drop it then; half a formula is not', async () => {
  await userEvent.click(celda(1, 0));
  await userEvent.keyboard('77');
  doc.asienta();
  const guardada = (): unknown => (r.serialize().libro as typeof r.data.libro)!.hojas[0]!.celdas[1]![0]![1];
  expect([guardada(), editor()!.value, pasos()]).toEqual([77, '77', []]);
  await userEvent.keyboard('{Escape}=A3+');
  expect([guardada(), pasos()]).toEqual([77, ['Escribir en A2']]);
});

test('a chart follows its data through new rows and a new name, in the same step', async () => {
  r.elige({ r0: 0, r1: 3, c0: 0, c1: 1, ar: 0, ac: 0 });
  const grafico = r.insertaGrafico()!;
  expect(grafico.data).toMatchObject({ tipo: 'dispersion', rango: 'A1:B4', hoja: 'Datos', fuente: r.id });
  const lienzo = grafico.el!.querySelector('.torv-gr-lienzo')!;
  expect(Number(lienzo.firstElementChild!.getAttribute('height'))).toBe(lienzo.clientHeight);
  r.elige({ r0: 1, r1: 1, c0: 0, c1: 1, ar: 1, ac: 0, filaEntera: true });
  await userEvent.click(r.ui!.rejilla.querySelector('.torv-hc-num[data-r="1"]')!);
  await userEvent.keyboard('{Control>}+{/Control}');
  expect([grafico.data.rango, r.hoja().nfil]).toEqual(['A1:B5', 5]);
  doc.history.undo();
  expect([grafico.data.rango, r.hoja().nfil]).toEqual(['A1:B4', 4]);
  r.ponCeldas(1, 1, [[['n', 99]]], 'x');
  await expect.poll(() => grafico.el!.textContent).toContain('(1; 99)');
  doc.remove(r.id);
  await expect.poll(() => grafico.el!.textContent).toContain('ya no está en el documento');
  doc.history.undo();
  await expect.poll(() => grafico.el!.querySelectorAll('.gr-punto').length).toBe(3);
});

test('a chart makes room for itself; what began just below the spreadsheet comes after it', () => {
  const abajo = r.y + r.h!;
  const nota = doc.add({ type: 'hojacalc', x: 0, y: abajo + 20 });
  const grafico = r.insertaGrafico()!;
  const lugares = (): number[] => [doc.regions.get(grafico.id)!.y, nota.y];
  const puestos = [abajo + 24, abajo + 24 + grafico.h! + 14];
  expect(lugares()).toEqual(puestos);
  doc.history.undo();
  expect(nota.y).toBe(abajo + 20);
  doc.history.redo();
  expect(lugares()).toEqual(puestos);
});

test('only the cells near what is seen are on the page, and a scroll brings the others', async () => {
  const celdas = Array.from({ length: 5000 }, (_, i) => [['n', i] as const]);
  r.ponHoja({ nombre: 'x', nfil: 5000, ncol: 1, celdas }, 'x');
  expect(r.ui!.rejilla.querySelectorAll('.torv-hc-renglon').length).toBeLessThan(60);
  r.ui!.rejilla.scrollTop = 60_000;
  await expect.poll(() => celda(2505, 0)?.textContent).toBe('2505');
  r.eligeRangoTxt('A4000:A4100');
  expect(celda(3999, 0).classList.contains('activa')).toBe(true);
});

test('a locked spreadsheet is read, and not written', async () => {
  doc.setLocked(r.id, true);
  const antes = r.data.libro;
  await userEvent.click(celda(1, 0));
  await userEvent.keyboard('5{Delete}{Control>}b{/Control}');
  r.cambiaPestana(0);
  expect([editor(), r.data.libro === antes]).toEqual([null, true]);
});

test('cells copied here are pasted with their formulas; text from elsewhere as values', () => {
  r.ponCeldas(1, 2, [[['f', null, null, 'A2*2']]], 'x');
  const manda = (tipo: string, datos: DataTransfer): boolean =>
    r.ui!.rejilla.dispatchEvent(new ClipboardEvent(tipo, { clipboardData: datos, cancelable: true, bubbles: true }));
  const datos = new DataTransfer();
  r.eligeRangoTxt('C2:C3');
  manda('copy', datos);
  r.eligeRangoTxt('D3');
  manda('paste', datos);
  expect([datos.getData('text/plain'), formula(2, 3)]).toEqual(['2\r\n', 'B3*2']);
  const ajeno = new DataTransfer();
  ajeno.setData('text/plain', '1,5\tx\n2,5\ty\n');
  manda('paste', ajeno);
  expect(r.hoja().celdas[3]!.slice(3)).toEqual([
    ['n', 2.5],
    ['s', 'y'],
  ]);
});

test('what was typed and may be meant otherwise is told below the cells, and one press writes it so', async () => {
  const pie = (): string => document.querySelector('.torv-hc-pie')!.textContent;
  const pulsa = (): Promise<void> => userEvent.click(document.querySelector('.es-duda button')!);
  await userEvent.click(celda(1, 2));
  await userEvent.keyboard('1.250{Enter}3.750{Enter}=C2+C3{Enter}');
  expect(celda(3, 2).textContent).toBe('5');
  expect(pie()).toContain('«1.250» se leyó como 1,25, no como 1250.');
  await pulsa();
  expect([celda(3, 2).textContent, pie()]).toEqual(['5000', expect.not.stringContaining('1.250')]);
  // sums leave texts out, without an error
  await userEvent.click(celda(1, 4));
  await userEvent.keyboard('12,50 €{Enter}1.200 €{Enter}=SUMA(E2:E3){Enter}');
  expect(pie()).toContain('E2 dice «12,50 €», que es un texto: las fórmulas no lo cuentan. Escribe solo 12,5.');
  await pulsa();
  expect([1, 2, 3].map((f) => celda(f, 4).textContent)).toEqual(['12,50 €', '1.200 €', '1212,5']);
});

/** A new spreadsheet that reaches below its window. */
function enVentanaBaja(): HTMLElement {
  const lienzo = el('div', { class: 'torv-canvas', style: { height: '330px', overflow: 'auto' } });
  const papel = doc.layer!;
  papel.replaceWith(lienzo);
  lienzo.append(papel);
  doc.remove(r.id);
  r = doc.add({ type: 'hojacalc', x: 0, y: 0, libro: { hojas: [{ nombre: 'Datos' }] } }) as HojaCalcRegion;
  return lienzo;
}

test('in cells that reach below the window, what is told stands at its foot, and covers none that is typed', async () => {
  const lienzo = enVentanaBaja();
  await userEvent.click(celda(1, 2));
  await userEvent.keyboard('1.250{Enter}');
  const arriba = celda(1, 2).getBoundingClientRect().top;
  const dicho = (): DOMRect => document.querySelector('.es-duda')!.getBoundingClientRect();
  for (const tecla of ['2', '3', '4', '5', '6']) {
    await userEvent.keyboard(tecla);
    expect(dicho().bottom).toBeLessThanOrEqual(lienzo.getBoundingClientRect().bottom);
    expect(editor()!.getBoundingClientRect().bottom).toBeLessThanOrEqual(dicho().top);
    if (tecla === '2') expect(celda(1, 2).getBoundingClientRect().top).toBe(arriba);
    await userEvent.keyboard('{Enter}');
  }
});

/** Whether what is told has come up to the window's foot. */
const hueco = (): boolean => r.el!.getBoundingClientRect().bottom - r.ui!.pie.getBoundingClientRect().bottom > 5;

test('it never rises under the press that takes in what was typed; the cell that was pressed stays in sight', async () => {
  enVentanaBaja();
  await userEvent.click(celda(1, 2));
  await userEvent.keyboard('1.250');
  await userEvent.click(celda(7, 2));
  expect([document.querySelector('.es-duda') !== null, hueco(), r.sel.r0, r.sel.r1]).toEqual([true, false, 7, 7]);
  await expect.poll(hueco).toBe(true);
  expect(celda(7, 2).getBoundingClientRect().bottom).toBeLessThanOrEqual(r.ui!.pie.getBoundingClientRect().top);
  await userEvent.keyboard('7{Enter}');
  expect(celda(7, 2).textContent).toBe('7');
});

test('what is told has its place below the tabs again once the window has room, or the cells are left', async () => {
  const lienzo = enVentanaBaja();
  await userEvent.click(celda(1, 2));
  await userEvent.keyboard('1.250{Enter}');
  expect(hueco()).toBe(true);
  for (const [alto, queda] of [
    ['800px', false],
    ['330px', true],
  ] as const) {
    lienzo.style.height = alto;
    await expect.poll(hueco).toBe(queda);
  }
  doc.select([]);
  r.ui!.rejilla.blur();
  expect(hueco()).toBe(false);
});

import '../../core/evaluador';
import '../../css/tokens.css';
import '../../css/base.css';
import '../base/marco.css';
import './estilo.css';
import { beforeEach, expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { Document } from '../../core/documento';
import { parse } from '../../core/lenguaje/sentencia';
import { scalar } from '../../core/unidades/magnitud';
import { isUnit } from '../../core/unidades/registro';
import { el } from '../../kits/dom';
import type { TableRegion } from '.';
import '.';
import { paraElReloj } from '../../../tools/reloj';
import type { ExtraTabla } from './tipos';

let doc: Document;
let t: TableRegion;

beforeEach(() => {
  const papel = el('div', { style: { position: 'relative', width: '800px', height: '600px' } });
  document.body.replaceChildren(papel);
  doc = new Document({ layer: papel });
  t = doc.add({ type: 'table', x: 0, y: 0, to: 2 }) as TableRegion;
  doc.recompute();
});

const campo = (nombre: string): HTMLInputElement => document.querySelector(`input[aria-label="${nombre}"]`)!;
const celdas = (): string =>
  [...document.querySelectorAll('tbody tr')].map((f) => [...f.children].map((c) => c.textContent).join(' ')).join('|');
const pasos = (): string[] => doc.history.pila.map((c) => c.label).slice(1);
const x = { head: 'x', expr: 'x' };
const pie = (): string => document.querySelector('.torv-tb-pie')!.textContent;

test('an empty table that is chosen runs over a pasted column of numbers; other blocks are for the sheet', () => {
  expect(['1\t2\n3\t4', 'uno\ndos', '7'].map((texto) => t.tomaCeldas(texto))).toEqual([false, false, false]);
  expect([t.tomaCeldas('0,5\r\n1\r\n2,5\r\n'), t.tomaCeldas('1\n2')]).toEqual([true, false]);
  doc.recompute();
  expect([celdas().replaceAll(/ [^|]*/g, ''), pasos()]).toEqual(['0,5|1|2,5', ['Pegar valores']]);
});

test('a column says which angle of the sheet was taken for radians', () => {
  doc.move(t.id, 0, 100);
  const dice = (expr: string, alfa: string): string | undefined => {
    doc.graph.set('a', { statement: parse(`alpha := ${alfa}`, { isUnit }), order: [0, 0] });
    t.commit({ columns: [x, { head: '', expr }] });
    doc.recompute();
    return (t.lastResult!.extra as ExtraTabla).duda;
  };
  expect(dice('x*sen(alpha)', '30')).toContain('«sen» se calculó con 30 radianes, no con grados.');
  expect(document.body.textContent).toContain('se calculó con 30 radianes');
  expect([dice('x*sen(alpha)', '30*deg'), dice('sen(x)+alpha', '30')]).toEqual([undefined, undefined]);
  expect(dice('sen(alpha)', '30')).toContain('no depende de «x»');
});

test('below an equation that is still being calculated it waits, and tells failures afterwards', async () => {
  doc.move(t.id, 0, 100);
  doc.graph.set('f', { statement: parse('2*q = 8', { isUnit }), order: [0, 0] });
  doc.graph.halla('f', { nombres: ['q'], soluciones: null });
  doc.graph.set('g', { statement: parse('k := q', { isUnit }), order: [50, 0] });
  const fallo = document.querySelector('.torv-tb-fallo')!;
  const dice = (): string => getComputedStyle(fallo, '::after').content;
  for (const expr of ['q*x', 'k*x']) {
    t.commit({ columns: [x, { head: '', expr }] });
    doc.recompute();
    await vi.waitFor(() => expect([dice(), getComputedStyle(fallo).fontSize]).toEqual(['"calculando…"', '0px']));
  }
  doc.graph.halla('f', { nombres: ['q'], soluciones: [{ q: scalar(4) }] });
  doc.recompute();
  await vi.waitFor(() => expect(celdas()).toBe('0 0|1 4|2 8'));
  t.commit({ columns: [x, { head: '', expr: 'q*zz' }] });
  doc.recompute();
  expect([fallo.textContent, dice()]).toEqual([expect.stringContaining('«zz»'), 'none']);
});

test('Tab goes from title to title and on to the expressions, and keeps what was typed', async () => {
  await userEvent.click(campo('Encabezado de la columna 1'));
  await userEvent.keyboard('{Control>}a{/Control}t{Tab}v{Tab}2x{Tab}3x');
  expect(t.ahora.columns).toMatchObject([
    { head: 't', expr: '2x' },
    { head: 'v', expr: '3x' },
  ]);
});

test('typing shows the rows at once, leaving the field makes one undo step', async () => {
  paraElReloj();
  expect(t.w).toBe(380);
  await userEvent.click(campo('Expresión de la columna 2'));
  await userEvent.keyboard('x^2 * 1 m');
  await vi.waitFor(() => expect(document.querySelectorAll('.torv-tb-unidad')[1]!.textContent).toBe('m'));
  expect(celdas()).toBe('0 0|1 1|2 4');
  expect(pasos()).toEqual([]);
  await userEvent.keyboard('{Enter}');
  expect(pasos()).toEqual(['Editar tabla']);
  await userEvent.click(campo('Paso'));
  await userEvent.keyboard('{Control>}a{/Control}0{Enter}');
  expect([campo('Paso').value, t.data.step, pasos().length]).toEqual(['1', 1, 1]);
  await userEvent.click(campo('Lista'));
  await userEvent.keyboard('3, 4{Enter}');
  await vi.waitFor(() => expect(celdas()).toBe('3 9|4 16'));
  expect(campo('Paso').disabled).toBe(true);
  doc.history.undo();
  doc.history.undo();
  doc.recompute();
  expect([celdas(), campo('Expresión de la columna 2').value]).toEqual(['0 |1 |2 ', '']);
});

test('on paper a column is told by its title, and by its expression while one has none', async () => {
  const seVe = (): boolean => campo('Expresión de la columna 2').checkVisibility();
  t.commit({ columns: [x, { head: '', expr: '2x' }] });
  document.body.classList.add('torv-calco');
  expect(seVe()).toBe(true);
  // a picture of the sheet shows no word that asks for a title
  expect(getComputedStyle(campo('Encabezado de la columna 2')).color).toBe('rgba(0, 0, 0, 0)');
  await userEvent.click(campo('Encabezado de la columna 2'));
  await userEvent.keyboard('y');
  await vi.waitFor(() => expect(seVe()).toBe(false));
  document.body.classList.remove('torv-calco');
  expect(seVe()).toBe(true);
});

test('a new variable takes its own column along', async () => {
  await userEvent.click(campo('Variable'));
  await userEvent.keyboard('{Control>}a{/Control}t{Enter}');
  expect(t.data.columns[0]).toEqual({ head: 't', expr: 't' });
  expect([pasos(), campo('Expresión de la columna 2').placeholder]).toEqual([['Editar tabla'], 'expresión en t']);
});

test('the first expression chooses the variable, whatever its letters were halfway', async () => {
  await userEvent.click(campo('Expresión de la columna 2'));
  await userEvent.keyboard('cos(0) + 3t{Enter}');
  await vi.waitFor(() => expect(celdas()).toBe('0 1|1 4|2 7'));
  expect(campo('Variable').value).toBe('t');
  await userEvent.click(campo('Expresión de la columna 2'));
  await userEvent.keyboard('{Control>}a{/Control}5{Enter}');
  expect([t.data.variable, t.data.columns[0], campo('Variable').value]).toEqual(['x', x, 'x']);
  t.commit({ columns: [x, { head: 'y', expr: '2x' }, { head: '', expr: '' }] });
  await userEvent.click(campo('Expresión de la columna 3'));
  await userEvent.keyboard('3t{Enter}');
  expect(t.data.variable).toBe('x');
});

test('a column that lacks a unit asks for it, also where the table has a name', () => {
  doc.update(t.id, { name: 'T', columns: [x, { head: 'y', expr: '3 m + 2*x' }] });
  doc.recompute();
  const fallo = (): string => document.querySelector('.torv-tb-fallo')!.textContent;
  expect(fallo()).toContain('«x» va aquí sin unidad');
  const boton = [...document.querySelectorAll('button')].find((b) => b.textContent === 'x en metros')!;
  boton.click();
  doc.recompute();
  expect([fallo(), pie()]).toEqual(['', '3 filas · T es un vector de 3']);
  // a mass m further down, or further up, is no metre of the table
  const antes = celdas();
  for (const y of [100, -100]) {
    doc.graph.set('masa', { statement: parse('m := 5*kg', { isUnit }), order: [y, 0] });
    doc.recompute();
    expect([fallo(), celdas()]).toEqual(['', antes]);
  }
});

test('each press of the export button takes the next column, then none', () => {
  t.commit({ columns: [x, { head: 'y', expr: '2x' }] });
  const visto = [1, 2, 3].map(() => {
    t.eligeExport();
    doc.recompute();
    return [t.data.exportCol, doc.graph.definitions()[0]?.name, pie()];
  });
  expect(visto).toEqual([
    [0, 'T', '3 filas · T es un vector de 3'],
    [1, 'T', '3 filas · T es un vector de 3'],
    [null, undefined, '3 filas'],
  ]);
  expect(pasos().at(-1)).toBe('Dejar de exportar');
});

test('columns come and go, keep their least width, and come back with undo', async () => {
  t.agregaColumna();
  expect([t.data.columns.length, t.w, document.activeElement]).toEqual([3, 530, campo('Expresión de la columna 3')]);
  await vi.waitFor(() => expect(document.querySelector<HTMLElement>('.torv-tb-asa')!.offsetHeight).toBeGreaterThan(60));
  const asa = document.querySelector<HTMLElement>('.torv-tb-asa')!;
  await userEvent.dragAndDrop(asa, campo('Nombre'));
  expect(t.data.anchos).toHaveLength(3);
  expect(Math.min(...t.data.anchos)).toBeGreaterThanOrEqual(4);
  expect(t.data.anchos.reduce((a, b) => a + b)).toBeCloseTo(100, 1);
  t.quitaColumna(0);
  expect([t.data.columns.map((c) => c.head), t.data.anchos]).toEqual([['y', ''], []]);
  doc.history.undo();
  expect([campo('Encabezado de la columna 1').value, t.data.anchos.length]).toEqual(['x', 3]);
});

test('a column comes in beside the one being written, and the exported one stays the same', async () => {
  t.commit({ name: 'T', columns: [x, { head: 'y', expr: '3x' }] });
  const suma = (): number => {
    doc.recompute();
    return (doc.graph.definitions()[0]!.value as { data: { si: number }[][] }).data
      .flat()
      .reduce((s, q) => s + q.si, 0);
  };
  expect(suma()).toBe(9);
  await userEvent.click(campo('Expresión de la columna 1'));
  const mas = document.querySelector<HTMLElement>('[aria-label="Añadir columna"]')!;
  mas.focus();
  mas.click();
  expect([t.data.columns.map((c) => c.head), document.activeElement, suma()]).toEqual([
    ['x', '', 'y'],
    campo('Expresión de la columna 2'),
    9,
  ]);
  t.quitaColumna(0);
  expect([t.data.columns.map((c) => c.head), suma()]).toEqual([['', 'y'], 9]);
  doc.history.undo();
  doc.history.undo();
  expect([t.data.columns.map((c) => c.head), t.data.exportCol, suma()]).toEqual([['x', 'y'], null, 9]);
});

test('a list with a point before three digits says what was read, and one press writes all its thousands', async () => {
  await userEvent.click(campo('Lista'));
  await userEvent.keyboard('900; 1.250; 3.500{Enter}');
  await vi.waitFor(() => expect(celdas()).toBe('900 |1.25 |3.5 '.replaceAll('.', ',')));
  const aviso = () => document.querySelector('.torv-tb-fallo')!.textContent;
  await vi.waitFor(() => expect(aviso()).toContain('«1.250» se leyó como 1,25, no como 1250.'));
  await userEvent.click(document.querySelector('.torv-tb-remedio')!);
  await vi.waitFor(() => expect(celdas()).toBe('900 |1250 |3500 '));
  expect(document.querySelector('.torv-tb-fallo')!.checkVisibility()).toBe(false);
  doc.history.undo();
  doc.recompute();
  expect(celdas()).toBe('900 |1,25 |3,5 ');
  // an end of the range, of which only the number is kept
  await userEvent.click(campo('Lista'));
  await userEvent.keyboard('{Control>}a{/Control}{Delete}');
  await userEvent.click(campo('Hasta'));
  await userEvent.keyboard('{Control>}a{/Control}2.000');
  await userEvent.click(campo('Paso'));
  await userEvent.keyboard('{Control>}a{/Control}500');
  await userEvent.click(document.querySelector('.torv-tb-remedio')!);
  await vi.waitFor(() => expect(celdas()).toBe('0 |500 |1000 |1500 |2000 '));
});

test('of an end typed with a unit the number counts, and where the unit goes is told', async () => {
  await userEvent.click(campo('Hasta'));
  await userEvent.keyboard('{Control>}a{/Control}40 °C{Enter}');
  expect([t.data.to, campo('Hasta').value]).toEqual([40, '40']);
  await vi.waitFor(() => expect(document.querySelector('.torv-tb-fallo')!.textContent).toContain('escribe «x*°C»'));
  await userEvent.click(campo('Paso'));
  await userEvent.keyboard('{Control>}a{/Control}45°{Enter}');
  expect(t.data.step).toBeCloseTo(Math.PI / 4);
  expect(document.querySelector('.torv-tb-consejo')!.textContent).toBe('');
});

test('a chosen table is called by the values that it has now', () => {
  doc.select([t.id]);
  doc.recompute();
  expect(t.el!.ariaLabel).toContain('vacía');
  t.commit({ columns: [x, { head: '', expr: '2x' }] });
  doc.recompute();
  expect(t.el!.ariaLabel).toMatch(/2, 4/);
  expect(t.el!.ariaLabel).not.toContain('vacía');
});

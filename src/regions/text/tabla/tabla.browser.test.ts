import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import '../../../core/evaluador';
import { Document } from '../../../core/documento';
import { el } from '../../../kits/dom';
import '../../../math/formulas/latex';
import { registra } from '../../../torv';
import '../../math';
import type { TextRegion } from '..';
import '..';
import { rejillaDe } from '../kit/rejilla';
import { sanitizeHTML } from '../limpia';
import {
  type Celda,
  combinaCeldas,
  insertaColumna,
  insertaFila,
  insertaTabla,
  marcaCeldas,
  quitaColumna,
  quitaFila,
  separa,
} from '.';
import { tablaHover } from './asas';

let doc: Document;

beforeEach(() => {
  const capa = el('div', { style: { position: 'relative', width: '800px', height: '600px' } });
  document.body.append(capa);
  doc = new Document({ layer: capa });
});
afterEach(() => document.body.replaceChildren());

const pon = (html: string, y = 100): TextRegion => doc.add({ type: 'text', x: 10, y, html }) as unknown as TextRegion;
/** A table from its rows: cells parted by bars, a header cell in braces. */
const tabla = (...filas: string[]): string =>
  `<table><tbody>${filas
    .map(
      (fila) =>
        `<tr>${fila
          .split('|')
          .map((c) => `<td>${c.trim() || '<br>'}</td>`)
          .join('')}</tr>`,
    )
    .join('')}</tbody></table>`;
const celdas = (r: TextRegion): Celda[] => Array.from(r.cuerpo.querySelectorAll<Celda>('td, th'));
const textos = (r: TextRegion): string[] => celdas(r).map((c) => c.textContent!.trim());

function entra(r: TextRegion, i: number): void {
  r.cuerpo.focus();
  getSelection()!.selectAllChildren(celdas(r)[i]!);
  getSelection()!.collapseToEnd();
}

/** Gives a cell another text, as somebody who types it and goes elsewhere. */
async function escribe(r: TextRegion, i: number, texto: string): Promise<void> {
  entra(r, i);
  await vi.waitFor(() => expect(r._celdaCursor).toBe(celdas(r)[i]));
  getSelection()!.selectAllChildren(celdas(r)[i]!);
  await userEvent.keyboard(texto);
  r.cuerpo.blur();
}

test('whatever is done to its rows, columns and cells, a table stays whole, and so does what is saved of it', () => {
  let semilla = 7;
  const azar = (n: number): number => {
    semilla = (semilla * 1103515245 + 12345) % 2147483648;
    return Math.floor((semilla / 2147483648) * n);
  };
  const r = pon(tabla('a|b|c', 'd|e|f', 'g|h|i'));
  const t = r.cuerpo.querySelector('table')!;
  for (let paso = 0; paso < 300; paso++) {
    const m = rejillaDe(t);
    const [f, c, k] = [azar(m.filas), azar(m.cols), azar(m.els.length)];
    const acciones = [
      () => m.filas < 9 && insertaFila(m.trs[f], azar(2) || -1),
      () => m.cols < 9 && insertaColumna(t, c, azar(2) || -1),
      () => quitaFila(m.trs[f]),
      () => quitaColumna(t, c),
      () => {
        marcaCeldas(r, [m.els[k]!, m.els[azar(m.els.length)]!]);
        combinaCeldas(r);
      },
      () => separa(t, m.els[k]!),
    ];
    acciones[azar(acciones.length)]!();
    const ahora = rejillaDe(t);
    expect(ahora.ocupa.flat(), `paso ${paso}: ${t.outerHTML}`).not.toContain(-1);
    expect(ahora.trs.every((tr) => tr.cells.length > 0)).toBe(true);
    expect(ahora.filas).toBe(ahora.trs.length);
  }
  const guardado = r.htmlLimpio();
  expect(sanitizeHTML(guardado)).toBe(guardado);
  const otra = el('div');
  otra.innerHTML = guardado;
  expect(rejillaDe(otra.querySelector('table')!).ocupa).toEqual(rejillaDe(t).ocupa);
});

test('a new table takes the caret, and Tab goes through it and adds rows', async () => {
  const r = pon('<p>antes</p>');
  r.cuerpo.focus();
  insertaTabla(r, 2, 2);
  for (const texto of ['uno', 'dos', 'tres', 'cuatro', 'cinco']) {
    await userEvent.keyboard(texto);
    await userEvent.keyboard('{Tab}');
  }
  expect(textos(r)).toEqual(['uno', 'dos', 'tres', 'cuatro', 'cinco', '']);
  expect(r.cuerpo.querySelector('table')!.nextElementSibling?.localName).toBe('p');
});

test.each([
  ['the sum above a heading, past a gap', ['Masa', '2 kg', '', '3 kg', '=SUMA(arriba)'], '5 kg'],
  ['in English and capitals', ['2', '3', '=sum(ABOVE)'], '5'],
  ['a decimal comma stays one', ['1,5', '2', '=MEDIA(arriba)'], '1,75'],
  ['a count has no unit', ['3 m', '4 m', '=CONTAR(arriba)'], '2'],
  ['no product of units', ['2 m', '3 m', '=PRODUCTO(arriba)'], '—'],
  ['its own results are read whole', ['=27/8', '=1/3', '=SUMA(arriba)'], '3,70833'],
  ['one way to write decimals', ['=1/4', '2', '=SUMA(arriba)'], '2,25'],
  ['a decimal point stays one', ['1.5', '=1/4', '=SUMA(arriba)'], '1.75'],
  ['totals of totals, in any order', ['=SUMA(abajo)', '=2*3', '4'], '10', 0],
  ['what is no quantity', ['=3>2'], 'verdadero', 0],
  ['nothing but the sign', ['='], '', 0],
] as [string, string[], string, number?][])('formulas of cells: %s', (_, columna, sale, i = columna.length - 1) => {
  const filas = columna.map((t) =>
    t.startsWith('=') ? `<td data-f="${t.replace('>', '&gt;')}"></td>` : `<td>${t}</td>`,
  );
  const r = pon(`<table><tbody>${filas.map((f) => `<tr>${f}</tr>`).join('')}</tbody></table>`);
  expect(textos(r)[i]).toBe(sale);
});

test('who writes the name of a cell, as in a spreadsheet, is told what adds up here', () => {
  const r = pon('<table><tbody><tr><td data-f="=SUMA(B2:B4)"></td><td data-f="=A1+2"></td></tr></tbody></table>');
  for (const c of celdas(r)) expect(c.title).toMatch(/no tienen nombres como (?:B2|A1)\. Escribe =SUMA\(arriba\)/);
});

test('cells that add each other up are told apart from a sum', () => {
  const r = pon(
    '<table><tbody><tr><td data-f="=SUMA(abajo)">1</td></tr><tr><td data-f="=SUMA(arriba)">1</td></tr></tbody></table>',
  );
  expect(textos(r)).toEqual(['—', '—']);
  expect(celdas(r).some((c) => c.title.includes('una con otra'))).toBe(true);
});

test('a total follows its column and the sheet, and is saved as it is seen', async () => {
  const x = doc.add({ type: 'math', x: 10, y: 10, latex: 'x:=4' });
  const r = pon(
    '<table><tbody><tr><td>2</td><td data-f="=x+1"></td></tr><tr><td data-f="=SUMA(arriba)"></td><td data-f="=SUMA(izquierda)"></td></tr></tbody></table>',
  );
  await vi.waitFor(() => expect(textos(r)).toEqual(['2', '5', '2', '2']));
  await escribe(r, 0, '3');
  expect(textos(r)).toEqual(['3', '5', '3', '3']);
  expect(r.htmlLimpio()).toContain('<td data-f="=SUMA(arriba)">3</td>');
  const pasos = doc.history.pila.length;
  doc.update(x.id, { latex: 'x:=9' });
  await vi.waitFor(() => expect(textos(r)[1]).toBe('10'));
  expect(doc.serialize().regions.find((q) => q.id === r.id)!.html).toContain('<td data-f="=x+1">10</td>');
  expect(doc.history.pila.length).toBe(pasos + 1);
});

test('a point that may have parted thousands is told below the text, and one press takes it away', () => {
  const r = pon(
    '<p><span class="torv-vivo" data-expr="2*3.500"></span></p><table><tbody><tr><td data-f="=1.250·9,8"></td></tr></tbody></table>',
  );
  const aviso = (): HTMLElement | null => r.el!.querySelector('.torv-tx-miles');
  expect(textos(r)).toEqual(['12,25']);
  expect(aviso()!.textContent).toContain('no como 3500');
  aviso()!.querySelector('button')!.click();
  expect(textos(r)).toEqual(['12250']);
  expect(r.html).toContain('data-expr="2*3500"');
  expect(aviso()).toBeNull();
});

test.each([
  ['a value among words', '<p><span class="torv-vivo" data-expr="log(7+2,5)"></span></p>'],
  ['a cell', '<table><tbody><tr><td data-f="=log(7+2,5)"></td></tr></tbody></table>'],
])('a comma that was taken for the one before a base is told below the text: %s', (_, html) => {
  expect(pon(html).el!.querySelector('.torv-tx-miles')!.textContent).toContain('escríbelo con punto: 2.5');
});

test('looking at a formula is no writing; what is typed in its place is', async () => {
  const r = pon('<table><tbody><tr><td>2</td></tr><tr><td data-f="=SUMA(arriba)"></td></tr></tbody></table>');
  const guardado = r.htmlLimpio();
  r.commit({ columnas: 2 });
  doc.history.undo();
  entra(r, 1);
  await vi.waitFor(() => expect(textos(r)[1]).toBe('=SUMA(arriba)'));
  expect(r.htmlLimpio()).toBe(guardado);
  r.cuerpo.blur();
  expect(textos(r)[1]).toBe('2');
  expect(doc.history.rehacer).toHaveLength(1);
  await escribe(r, 1, 'nada');
  expect(celdas(r)[1]!.hasAttribute('data-f')).toBe(false);
  await escribe(r, 1, '=2*4');
  expect(r.htmlLimpio()).toContain('<td data-f="=2*4">8</td>');
});

test('what a spreadsheet copies fills the cells from the caret on, and the table grows', () => {
  const r = pon(tabla('a|b', 'c|d'));
  entra(r, 3);
  r.pegaDatos('<table><tr><td>x</td></tr></table>', '1\t2\r\n"dos\nlíneas"\t<b>\r\n');
  expect(textos(r)).toEqual(['a', 'b', '', 'c', '1', '2', '', 'doslíneas', '<b>']);
  expect(celdas(r)[7]!.innerHTML).toBe('dos<br>líneas');
  doc.history.undo();
  expect(textos(r)).toEqual(['a', 'b', 'c', 'd']);
});

test('a column of a spreadsheet has no tabs, and fills cells too; a single cell goes between the words', () => {
  const r = pon(tabla('a|b', 'c|'));
  entra(r, 3);
  r.pegaDatos('<style>td{}</style><table><tr><td>7,5</td></tr><tr><td>6</td></tr></table>', '7,5\r\n6\r\n');
  expect(textos(r)).toEqual(['a', 'b', 'c', '7,5', '', '6']);
  entra(r, 0);
  r.pegaDatos('<table><tr><td>8</td></tr></table>', '8');
  expect(textos(r)).toEqual(['a8', 'b', 'c', '7,5', '', '6']);
});

test('in a text of a width of its own a table keeps to it', () => {
  const r = doc.add({ type: 'text', x: 10, y: 100, w: 240, html: tabla('a|b') }) as unknown as TextRegion;
  expect(r.cuerpo.querySelector('table')!.offsetWidth).toBeLessThanOrEqual(240);
});

test('chosen cells are copied and cut alone, and come back with their formulas', () => {
  const FORMULA = '<span class="torv-tex" data-latex="x^2">x^2</span>';
  const r = pon(tabla(`a|${FORMULA}`, 'c|<b>d</b>'));
  entra(r, 1);
  marcaCeldas(r, [celdas(r)[1]!, celdas(r)[3]!]);
  const datos = new DataTransfer();
  r.onCopy(new ClipboardEvent('cut', { clipboardData: datos }), true);
  expect(datos.getData('text/plain')).toBe('$x^2$\nd');
  expect(textos(r)).toEqual(['a', '', 'c', '']);
  marcaCeldas(r, []);
  entra(r, 0);
  r.pegaDatos(datos.getData('text/html'), 'a\tb');
  expect(r.htmlLimpio()).toContain(`<tr><td>${FORMULA}</td><td><br></td></tr><tr><td><b>d</b></td>`);
});

test.each([
  [
    'semicolons',
    'Masa;Peso\n2;20\n3;30',
    [
      ['Masa', 'Peso'],
      ['2', '20'],
      ['3', '30'],
    ],
  ],
  ['prose with commas', 'Hola, qué tal\nbien, gracias, y tú', null],
  ['decimal commas', 'a, b\n3,5, 2', null],
  [
    'tabs and a short row',
    'a\tb\nc',
    [
      ['a', 'b'],
      ['c', ''],
    ],
  ],
] as const)('plain text with %s', async (_, texto, filas) => {
  const { tablaDeTexto } = await import('.');
  expect(tablaDeTexto(texto)).toEqual(filas);
});

test('a format goes to the words of each chosen cell, and from all of them when all have it', () => {
  const r = pon(tabla('a|<b>b</b>', 'c|d'));
  const marca = (): void => {
    entra(r, 0);
    marcaCeldas(
      r,
      [0, 1, 3].map((i) => celdas(r)[i]!),
    );
  };
  const negritas = (): string[] => Array.from(r.cuerpo.querySelectorAll('b'), (b) => b.textContent!);
  marca();
  r.cmd('bold');
  expect(negritas()).toEqual(['a', 'b', 'd']);
  marca();
  r.cmd('bold');
  expect(negritas()).toEqual([]);
  marca();
  r.aplicaInline('color', '#cc0000');
  r.aplicaBloque('text-align', 'center');
  expect(r.htmlLimpio().match(/color:/g)).toHaveLength(3);
  expect(celdas(r).map((c) => c.style.textAlign)).toEqual(['center', 'center', '', 'center']);
});

test('live values are added up with all their digits', async () => {
  const vivo = '<td><span class="torv-vivo" data-expr="1/3"></span></td>';
  const r = pon(`<table><tbody><tr>${vivo}${vivo}${vivo}<td data-f="=SUMA(izquierda)"></td></tr></tbody></table>`);
  await vi.waitFor(() => expect(textos(r)[3]).toBe('1'));
});

test('a table from a spreadsheet keeps its merged cells, its alignment and the shares of its columns', () => {
  const r = pon('<p>x</p>');
  r.focus();
  const celda = '<td align=right width=10>';
  r.pegaDatos(
    `<table width=200><col width=32 span=2 style='width:24pt'><col width=64 style='width:48pt'><tr><td colspan=2>T</td>${celda}1</td></tr><tr>${celda}2</td>${celda}3</td>${celda}4</td></tr></table>`,
    'T',
  );
  expect(r.htmlLimpio()).toBe(
    '<p>x</p><table class="torv-tt torv-tt-cientifica"><colgroup><col style="width:25%;"><col style="width:25%;"><col style="width:50%;"></colgroup><tbody><tr><td colspan="2">T</td><td style="text-align:right;">1</td></tr><tr><td style="text-align:right;">2</td><td style="text-align:right;">3</td><td style="text-align:right;">4</td></tr></tbody></table><p><br></p>',
  );
});

test('up and down go to the cell above and below, line by line, and out of the table', async () => {
  const r = pon(`<p>antes</p>${tabla('a|b|c', 'd|e<br>f|g')}<p>fin</p>`);
  const donde = (): string => getSelection()!.anchorNode!.textContent!;
  const pasa = async (...teclas: string[]): Promise<string[]> => {
    const vistos: string[] = [];
    for (const tecla of teclas) {
      await userEvent.keyboard(`{${tecla}}`);
      vistos.push(donde());
    }
    return vistos;
  };
  entra(r, 1);
  expect(await pasa('ArrowDown', 'ArrowDown', 'ArrowDown')).toEqual(['e', 'f', 'fin']);
  entra(r, 5);
  expect(await pasa('ArrowUp', 'ArrowUp')).toEqual(['c', 'antes']);
});

test('what passes over a table is shown for a pointer, and not left behind by a finger or a text that goes', () => {
  const alPasar = vi.fn();
  const r = pon(tabla('a | b', 'c | d'));
  doc.select([r.id]);
  registra('TablaWord', { alPasar, tras: vi.fn(), pintaGuias: vi.fn() } as never);
  const pasa = (pointerType: string): number => {
    tablaHover(r, new PointerEvent('pointerup', { pointerType }));
    return alPasar.mock.calls.length;
  };
  expect([pasa('touch'), pasa('mouse')]).toEqual([0, 1]);
  doc.remove(r.id);
  expect(alPasar).toHaveBeenLastCalledWith(r);
});

import { afterEach, beforeEach, expect, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import '../../core/evaluador';
import { Document } from '../../core/documento';
import type { ServiciosApp } from '../../core/servicios';
import { el } from '../../kits/dom';
import type { TextRegion } from '../../regions/text';
import '../../regions/text';
import { BuscarUI } from '.';

let avisos: string[];

// the bar lives as long as the page: so does its sheet
const capa = el('div', { style: { position: 'relative', width: '800px', height: '600px' } });
document.body.append(capa);
const doc = new Document({ layer: capa });
const app = {
  doc,
  sheet: { els: { canvas: capa }, enfoca() {} },
  toast: (m: string) => avisos.push(m),
} as unknown as ServiciosApp;

beforeEach(() => {
  avisos = [];
});
afterEach(() => {
  BuscarUI.cierra();
  doc.load(null);
});

const pon = (html: string, y = 100): TextRegion => doc.add({ type: 'text', x: 10, y, html }) as unknown as TextRegion;
const campo = (nombre: string): HTMLInputElement => document.querySelector(`input[aria-label="${nombre}"]`)!;
const cuenta = (): string => document.querySelector('.torv-busca-cuenta')!.textContent!;
const boton = (texto: string): HTMLElement =>
  [...document.querySelectorAll<HTMLElement>('.torv-busca-accion')].find((b) => b.textContent === texto)!;
const html = (r: TextRegion): string => r.data.html.replaceAll('&nbsp;', '_');

async function busca(q: string, por = ''): Promise<void> {
  BuscarUI.abre(app, { reemplazar: true });
  await userEvent.fill(campo('Buscar'), q);
  await userEvent.fill(campo('Reemplazar por'), por);
}

test.each([
  ['uno <b>kms</b> dos', 'kms', 'km', 'uno <b>km</b> dos'],
  ['u<b>no</b> dos', 'uno', 'tres', 'tres dos'],
  ['a <a href="https://a.es">aquí</a> b', 'aquí', '', 'a  b'],
  ['Newton, NEWTON y newton', 'newton', 'kelvin', 'Kelvin, KELVIN y kelvin'],
  ['5\u00a0m de 5 m', '5 m', '6 m', '6 m de 6 m'],
  ['<span style="font-family:var(--letra-symbol);">ab</span> a', 'α', 'ángulo', 'ánguloβ a'],
  ['x<span class="torv-tex" data-latex="a">a</span>y a', 'xy', 'z', null],
])('in «%s», «%s» by «%s»', async (antes, q, por, queda) => {
  const r = pon(`<p>${antes}</p>`);
  const guardado = r.data.html;
  await busca(q, por);
  boton('Todo').click();
  expect(html(r).replace(/<\/?span[^>]*>/g, '')).toBe(
    queda === null ? guardado.replace(/<\/?span[^>]*>/g, '') : `<p>${queda}</p>`,
  );
  if (queda === null) return;
  doc.history.undo();
  expect(r.data.html).toBe(guardado);
});

test('from match to match in reading order, passing over what was put in, and one step for all', async () => {
  const segundo = pon('<p>mm fin</p>', 300);
  const primero = pon('<p>m y m</p>');
  await busca('m', 'mm');
  await expect.poll(cuenta).toBe('1 de 4');
  campo('Reemplazar por').focus();
  await userEvent.keyboard('{Enter}');
  expect([html(primero), cuenta()]).toEqual(['<p>mm y m</p>', '3 de 5']);
  await userEvent.keyboard('{Enter}');
  expect([html(primero), cuenta()]).toEqual(['<p>mm y mm</p>', '5 de 6']);
  await userEvent.keyboard('{Control>}z{/Control}');
  expect(html(primero)).toBe('<p>mm y m</p>');
  boton('Todo').click();
  expect(html(segundo)).toBe('<p>mmmm fin</p>');
  expect(doc.history.pila.at(-1)!.label).toBe('Reemplazar todo');
  expect(avisos).toEqual(['Se reemplazaron 5 apariciones. Ctrl+Z lo deshace de una vez.']);
});

test('what a formula of a table gives stays, and is not counted', async () => {
  const r = pon('<table class="torv-tt"><tbody><tr><td>5</td><td data-f="=2+3">5</td></tr></tbody></table>');
  await busca('5', '6');
  boton('Todo').click();
  expect(r.cuerpo.textContent).toBe('65');
  expect(avisos[0]).toContain('1 aparición.');
});

test('words typed just before stay when the replacement is undone; what is chosen is searched', async () => {
  const r = pon('<p>calor y frío</p>');
  r.focus();
  await userEvent.keyboard(' y calor');
  getSelection()!.setBaseAndExtent(
    r.cuerpo.querySelector('p')!.firstChild!,
    0,
    r.cuerpo.querySelector('p')!.firstChild!,
    5,
  );
  BuscarUI.abre(app);
  expect(campo('Buscar').value).toBe('calor');
  await userEvent.fill(campo('Reemplazar por'), 'luz');
  boton('Todo').click();
  expect(html(r)).toBe('<p>luz y frío y luz</p>');
  doc.history.undo();
  expect(html(r)).toBe('<p>calor y frío y calor</p>');
  await userEvent.fill(campo('Buscar'), 'nada');
  await expect.poll(cuenta).toBe('sin resultados');
});

test('whoever has looked for nothing goes on writing where they were', async () => {
  const r = pon('<p>uno tres</p>');
  r.focus();
  await userEvent.keyboard('{ArrowLeft>4/}');
  BuscarUI.abre(app);
  await userEvent.fill(campo('Buscar'), '');
  await userEvent.keyboard('{Escape}dos ');
  expect(r.cuerpo.textContent).toBe('uno dos tres');
});

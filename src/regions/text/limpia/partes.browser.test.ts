import { expect, test } from 'vitest';
import { enInerte, enPartes, sanitizeHTML } from '.';

const repite = (n: number, fn: (i: number) => string): string => Array.from({ length: n }, (_, i) => fn(i)).join('');

test('a long text comes apart between its blocks, a numbered list goes on counting', () => {
  const parrafo = `<p>${'palabra '.repeat(500)}</p>`;
  const html = `${repite(10, () => parrafo)}<ol start="3">${repite(5000, (i) => `<li>elemento ${i}</li>`)}</ol><p>fin</p>`;
  const partes = enPartes(html);
  const raices = partes.map((parte) => enInerte(parte)!);
  expect(Math.max(...partes.map((parte) => parte.length))).toBeLessThan(40_000);
  expect(raices.map((r) => r.textContent).join('')).toBe(enInerte(html)!.textContent);
  let numero = 3;
  for (const lista of raices.flatMap((r) => r.querySelector('ol') ?? [])) {
    expect(lista.start).toBe(numero);
    numero += lista.children.length;
  }
  expect(numero).toBe(5003);
  expect(enPartes(parrafo)).toEqual([parrafo]);
});

test('a long table comes apart between its rows: each piece has its heading and columns, no merged cell is cut', () => {
  const fila = (i: number): string =>
    i % 2 ? `<tr><td>${i}</td></tr>` : `<tr><td rowspan="2">${'x'.repeat(60)}</td><td>${i}</td></tr>`;
  const html = sanitizeHTML(
    `<table><thead><tr><th>A</th><th>B</th></tr></thead><tbody>${repite(2000, fila)}</tbody></table>`,
  );
  const tablas = enPartes(html).map((parte) => enInerte(parte)!.querySelector('table')!);
  expect(tablas.length).toBeGreaterThan(1);
  const filas = tablas.map((t) => t.tBodies[0]!.rows.length);
  expect([filas.reduce((a, b) => a + b), filas.every((n) => n % 2 === 0)]).toEqual([2000, true]);
  expect(new Set(tablas.map((t) => t.tHead!.textContent + t.querySelector('colgroup')!.outerHTML)).size).toBe(1);
  const conTotal = html.replace('<td>1</td>', '<td data-f="=SUMA(arriba)">1</td>');
  expect(enPartes(conTotal)).toHaveLength(1);
});

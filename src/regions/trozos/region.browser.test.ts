import '../../core/evaluador';
import '../../css/tokens.css';
import '../../css/base.css';
import '../../kits/plano/estilo.css';
import './estilo.css';
import { beforeEach, expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { Document } from '../../core/documento';
import { el } from '../../kits/dom';
import type { TrozosRegion } from '.';
import '.';
import { paraElReloj } from '../../../tools/reloj';

let doc: Document;
let r: TrozosRegion;

beforeEach(() => {
  const papel = el('div', { style: { position: 'relative', width: '800px', height: '600px' } });
  document.body.replaceChildren(papel);
  doc = new Document({ layer: papel });
  r = doc.add({ type: 'trozos', x: 0, y: 0 }) as TrozosRegion;
  doc.recompute();
  r.focus();
});

const campo = (nombre: string): HTMLInputElement => document.querySelector(`input[aria-label^="${nombre}"]`)!;
const boton = (texto: string): HTMLButtonElement =>
  [...document.querySelectorAll('button')].find((b) => b.textContent === texto)!;
const pasos = (): string[] => doc.history.pila.map((c) => c.label).slice(1);
const fallo = (): string => r.el!.querySelector('.torv-tz-fallo')!.textContent!;

test('typing a branch is one step; Escape takes back what was typed', async () => {
  paraElReloj();
  await userEvent.click(campo('Expresión del tramo 2'));
  await userEvent.keyboard('{Control>}a{/Control}7{Enter}');
  expect([r.data.ramas[1]!.expr, pasos()]).toEqual(['7', ['Editar tramo']]);
  await userEvent.click(campo('Expresión del tramo 2'));
  await userEvent.keyboard('{Control>}a{/Control}9{Escape}');
  expect([campo('Expresión del tramo 2').value, r.ahora.ramas[1]!.expr, pasos().length]).toEqual(['7', '7', 1]);
  doc.history.undo();
  expect(campo('Expresión del tramo 2').value).toBe('4');
});

test('Escape takes back also what a pause in the typing has saved', async () => {
  await userEvent.click(campo('Expresión del tramo 2'));
  await userEvent.keyboard('{Control>}a{/Control}9');
  r._commitNow();
  await userEvent.keyboard('{Escape}');
  expect([campo('Expresión del tramo 2').value, r.data.ramas[1]!.expr]).toEqual(['4', '4']);
});

test('a new branch begins where the last one ends, and has the caret', async () => {
  r.commit({ ramas: [{ expr: '1', desde: '5', hasta: '9' }] });
  boton('Añadir tramo').click();
  expect(r.data.ramas.at(-1)).toEqual({ expr: '0', desde: '9', hasta: '' });
  expect(document.activeElement).toBe(campo('Expresión del tramo 2'));
});

test('a formula without a value outside its branch asks for the other way of defining it', async () => {
  const ramas = [
    { expr: 't', desde: '', hasta: '1' },
    { expr: '1/t', desde: '1', hasta: '' },
  ];
  r.commit({ ramas });
  await vi.waitFor(() => expect(fallo()).toContain('tramo 2 no tiene valor en todas partes'));
  boton('por tramos').click();
  await vi.waitFor(() => expect(fallo()).toBe(''));
  r.commit({ ramas: [{ expr: 'x^2', desde: '', hasta: '' }] });
  await vi.waitFor(() => expect(fallo()).toMatch(/tramo 1 no tiene valor \(la variable es «t»\): «x»/));
  r.commit({ ramas: [{ expr: '2*', desde: '', hasta: '' }] });
  doc.recompute();
  await vi.waitFor(() => expect(fallo()).toContain('No se pudo leer la función a trozos: en el tramo 1, «2*»'));
});

test('a limit moved alone leaves two branches for the same values, which steps add: it is told', async () => {
  campo('Hasta').focus();
  await userEvent.keyboard('{Control>}a{/Control}2,5{Enter}');
  await vi.waitFor(() => expect(fallo()).toContain('1 y 2 valen a la vez desde 1 hasta 2,5, y con escalones se suman'));
  boton('por tramos').click();
  await vi.waitFor(() => expect(fallo()).toBe(''));
});

test('a new branch has no limits yet, and is no fault', async () => {
  boton('Añadir tramo').click();
  await vi.waitFor(() => expect(document.body.textContent).toContain('siempre'));
  expect(fallo()).toBe('');
});

/*
 * Drives the formula dialog in a real browser, through the real modal, with clicks and keys, and
 * checks what its promise answers. Each test starts the dialog without awaiting the answer, since
 * that settles only on closing.
 */
import 'katex/dist/katex.min.css';
import { beforeEach, expect, test } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import type { ServiciosApp } from '../../core/servicios';
import { registra } from '../../torv';
import { modal } from '../app/avisos';
import { EditorFormula } from '.';

// The body is built anew, so nothing of an earlier dialog remains. App is registered with modal
// alone, the one service of it that the dialog calls.
beforeEach(() => {
  document.body.innerHTML = '<div id="torv-toasts"></div><div id="torv-modal-root" hidden></div>';
  registra('App', { modal } as ServiciosApp);
});

/**
 * Opening waits for the field's package to load; until then querySelector would find no
 * math-field.
 */
const abierto = () => expect.element(page.getByRole('dialog')).toBeVisible();

test('the last key before Enter is in the answer', async () => {
  const formula = EditorFormula.abre({ latex: '\\frac{a}{b}', permiteBloque: true });
  await abierto();
  await userEvent.click(page.getByRole('button', { name: 'En su renglón' }));
  await userEvent.click(document.querySelector('math-field')!);
  await userEvent.keyboard('+1{Enter}');
  expect(await formula).toEqual({ latex: '\\frac{a}{b}+1', display: 'block' });
});

test('Tab walks the slots of a template, and Enter in the search inserts what it found', async () => {
  const formula = EditorFormula.abre();
  await abierto();
  await userEvent.click(page.getByRole('button', { name: 'Insertar Sumatoria' }).first());
  await userEvent.keyboard('k{Tab}1{Tab}9{Tab}');
  await userEvent.fill(page.getByLabelText('Buscar en el catálogo'), 'raiz cuadrada');
  // The first Enter inserts the first card found and returns the focus to the field, so k fills
  // the root's slot; the second Enter accepts.
  await userEvent.keyboard('{Enter}k{Enter}');
  expect(await formula).toEqual({ latex: '\\sum_{k=1}^9\\sqrt{k}', display: 'inline' });
});

test('an emptied formula answers empty, and Escape answers nothing', async () => {
  const vacia = EditorFormula.abre({ latex: 'x' });
  await abierto();
  await userEvent.click(page.getByRole('button', { name: 'Borrar todo' }));
  await expect.element(page.getByText('La vista previa aparece aquí.')).toBeVisible();
  await userEvent.keyboard('{Enter}');
  // With a null answer this would be undefined and fail, so it also proves that the empty formula
  // was accepted.
  expect((await vacia)?.latex).toBe('');
  const dejada = EditorFormula.abre({ latex: 'x' });
  await abierto();
  await userEvent.keyboard('y{Escape}');
  expect(await dejada).toBeNull();
});

import { afterEach, beforeEach, expect, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import { el } from '../dom';
import { type OpcionLetra, SelectorLetra } from '.';

const OPCIONES: OpcionLetra[] = [
  ['serif', 'Garamond', 'De la hoja', 'Garamond', 'la del texto'],
  ['monospace', 'Courier', 'De la hoja'],
  ['cursive', 'Pluma fina', 'A mano', 'Pluma', 'de cuaderno'],
  ['symbol', 'Symbol', 'Símbolos', 'Symbol', 'a → α', 'serif', true],
];

let elegidas: string[];
let boton: HTMLButtonElement;
let texto: HTMLElement;

beforeEach(() => {
  elegidas = [];
  texto = el('div', { contenteditable: 'true' }, 'hola mundo');
  boton = SelectorLetra.crea({ opciones: OPCIONES, aria: 'Letra', alElegir: (v) => elegidas.push(v) });
  document.body.replaceChildren(boton, texto);
  texto.focus();
  getSelection()!.setBaseAndExtent(texto.firstChild!, 0, texto.firstChild!, 4);
});
afterEach(() => userEvent.keyboard('{Tab}'));

const lista = (): HTMLElement | null => document.querySelector('.torv-letras');
const vistas = (): string[] =>
  [...document.querySelectorAll<HTMLElement>('.torv-letras-op')]
    .filter((f) => f.offsetParent)
    .map((f) => f.firstChild!.textContent!);

test('typing searches, the text stays as it was, and the choice is still there', async () => {
  await userEvent.click(boton);
  await userEvent.keyboard('cuad');
  expect([vistas(), texto.textContent]).toEqual([['Pluma fina'], 'hola mundo']);
  await userEvent.keyboard('{Backspace}{Backspace}{Backspace}{Backspace}{ArrowDown}{Enter}');
  expect([elegidas, boton.textContent, lista(), texto.textContent]).toEqual([
    ['monospace'],
    'Courier',
    null,
    'hola mundo',
  ]);
  expect([document.activeElement, getSelection()!.toString()]).toEqual([texto, 'hola']);
});

test('a letter that is composed lands in the search box, and the text gets the focus back', async () => {
  await userEvent.click(boton);
  texto.dispatchEvent(new KeyboardEvent('keydown', { key: 'Dead', bubbles: true }));
  expect(document.activeElement).toBe(lista()!.querySelector('input'));
  await userEvent.keyboard('nada{Escape}');
  expect(vistas()).toHaveLength(4);
  await userEvent.keyboard('{Escape}');
  expect([lista(), document.activeElement, getSelection()!.toString()]).toEqual([null, texto, 'hola']);
});

test('Ctrl+A takes the query, to write another', async () => {
  await userEvent.click(boton);
  await userEvent.keyboard('nada{Control>}a{/Control}gara');
  expect(vistas()).toEqual(['Garamond']);
});

test('what is dictated searches, what is pasted goes nowhere', async () => {
  await userEvent.click(boton);
  const manda = (inputType: string, data: string | null): boolean =>
    texto.dispatchEvent(new InputEvent('beforeinput', { inputType, data, bubbles: true, cancelable: true }));
  expect([manda('insertText', 'gara'), manda('insertFromPaste', 'x'), manda('insertParagraph', null)]).toEqual([
    false,
    false,
    false,
  ]);
  expect(vistas()).toEqual(['Garamond']);
});

test('groups fold, a search looks into them, and an action is never the current font', async () => {
  await userEvent.click(boton);
  const todos = [...document.querySelectorAll<HTMLElement>('.torv-letras .torv-btn')][0]!;
  await userEvent.click(todos);
  expect([vistas(), todos.textContent]).toEqual([[], 'Desplegar']);
  await userEvent.keyboard('symb');
  expect(vistas()).toEqual(['Symbol']);
  await userEvent.keyboard('{Enter}');
  boton.value = 'symbol';
  expect([elegidas, boton.textContent]).toEqual([['symbol'], 'Familia…']);
});

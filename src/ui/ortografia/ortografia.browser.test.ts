import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import '../../core/evaluador';
import type { Diccionario } from '../../core/ajenos';
import { Document } from '../../core/documento';
import type { OpcionMenu } from '../../core/documento/tipos';
import type { ServiciosApp } from '../../core/servicios';
import { el } from '../../kits/dom';
import type { TextRegion } from '../../regions/text';
import '../../regions/text';
import { TORV } from '../../torv';
import { creaCorrector } from './corrector';

let avisos: string[];
let menu: OpcionMenu[];

// the panel lives as long as the page: so does its sheet
const capa = el('div', { style: { position: 'relative', width: '800px', height: '600px' } });
document.body.append(capa);
const doc = new Document({ layer: capa });
const corrector = creaCorrector({
  doc,
  sheet: { els: { canvas: capa }, enfoca() {} },
  toast: (m: string) => avisos.push(m),
  menu: (opciones: OpcionMenu[]) => {
    menu = opciones;
  },
} as unknown as ServiciosApp);

beforeEach(() => {
  avisos = [];
  menu = [];
});
afterEach(() => {
  corrector.cierra();
  delete TORV.Diccionario;
  doc.load(null);
});

const pon = (html: string, y = 100): TextRegion => doc.add({ type: 'text', x: 10, y, html }) as unknown as TextRegion;
const dice = (clase: string): string => document.querySelector(`.torv-orto-${clase}`)!.textContent!;
const boton = (texto: string): HTMLButtonElement =>
  [...document.querySelectorAll<HTMLButtonElement>('.torv-orto button')].find((b) => b.textContent === texto)!;
const html = (r: TextRegion): string => r.data.html.replaceAll('&nbsp;', '_');

test('from one fault to the next in reading order; formats stay, and each change is a step', async () => {
  const segundo = pon('<p>fin de de 25%</p>', 300);
  const primero = pon('<p>corre <b>5 Kms</b> hoy</p>');
  await corrector.abre();
  expect([dice('cuenta'), dice('ctx'), dice('sugs')]).toEqual(['1 de 3', 'corre 5 Kms hoy', 'km']);
  await userEvent.keyboard('{Enter}');
  expect([html(primero), dice('cuenta'), dice('sugs')]).toEqual(['<p>corre <b>5 km</b> hoy</p>', '1 de 2', 'de']);
  boton('Omitir').click();
  expect(dice('sugs')).toBe('25 %');
  boton('Cambiar').click();
  expect([html(segundo), dice('msg').trim()]).toEqual([
    '<p>fin de de 25_%</p>',
    expect.stringContaining('Todo en orden: no queda nada que corregir en los 2 textos de la hoja.'),
  ]);
  doc.history.undo();
  expect([html(segundo), html(primero)]).toEqual(['<p>fin de de 25%</p>', '<p>corre <b>5 km</b> hoy</p>']);
});

test('all that are alike change in one step, and no typed word goes with them', async () => {
  const a = pon('<p>5 Kms y 7 Kms</p>');
  const b = pon('<p>9 Kms</p>', 300);
  a.focus();
  await userEvent.keyboard(' más');
  await corrector.abre();
  boton('Cambiar todo').click();
  expect([html(a), html(b)]).toEqual(['<p>5 km y 7 km más</p>', '<p>9 km</p>']);
  expect(avisos).toEqual(['Se cambiaron 3 apariciones. Ctrl+Z lo deshace de una vez.']);
  doc.history.undo();
  expect([html(a), html(b)]).toEqual(['<p>5 Kms y 7 Kms más</p>', '<p>9 Kms</p>']);
});

test('what is left as it is stays so while somebody writes before it', async () => {
  const r = pon('<p>son 25%</p>');
  await corrector.abre();
  boton('Omitir').click();
  getSelection()!.collapse(r.cuerpo.querySelector('p')!.firstChild!, 0);
  r.cuerpo.focus();
  r.insertaTexto('hoy ');
  r.commitNow();
  await corrector.abre();
  expect(dice('cuenta')).toBe('');
});

test('with a dictionary, words too: one that a rule speaks of comes once, and the user adds his own', async () => {
  const sabe = new Set(['la', 'masa', 'de', 'es']);
  const propias: string[] = [];
  const diccionario: Diccionario = {
    estado: () => ({ ok: true, conocidas: propias, propias }),
    anade: (p) => {
      propias.push(p);
      return Promise.resolve({ ok: true, formas: [p] });
    },
    quita: () => undefined,
    vocabulario: () => undefined,
    mal: (p) => !sabe.has(p.toLowerCase()),
    sugiere: () => ['masa'],
  };
  TORV.Diccionario = diccionario;
  const r = pon('<p>La mssa de brun es 5 Kms</p>');
  await corrector.abre();
  expect([dice('cuenta'), dice('msg'), dice('sugs')]).toEqual(['1 de 3', '«mssa» no está en el diccionario.', 'masa']);
  boton('Cambiar').click();
  boton('Añadir al diccionario').click();
  await vi.waitFor(() => expect(dice('cuenta')).toBe('1 de 1'));
  expect([html(r), propias, dice('sugs')]).toEqual(['<p>La masa de brun es 5 Kms</p>', ['brun'], 'km']);
});

test('the words of science are known while their option is on', async () => {
  let vocabulario = true;
  TORV.Diccionario = {
    estado: () => ({ ok: true, vocabulario }),
    anade: () => ({ ok: false }),
    quita: () => undefined,
    vocabulario: (on) => {
      vocabulario = on;
    },
    mal: () => true,
    sugiere: () => [],
  };
  pon('<p>Isócoras paraxiales Fraunhofer mssa</p>');
  await corrector.abre();
  expect([dice('cuenta'), dice('msg')]).toEqual(['1 de 1', '«mssa» no está en el diccionario.']);
  [...document.querySelectorAll('label')].find((l) => /^Vocabulario de ciencias \(\d{3,}/.test(l.textContent))!.click();
  await vi.waitFor(() => expect(dice('cuenta')).toContain('de 4'));
});

test('while one writes, faults are underlined, and their menu mends them', async () => {
  const r = pon('<p>hace 20°C hoy</p>');
  const rango = (): Range | undefined => [...(CSS.highlights.get('torv-orto-vivo') ?? [])][0] as Range | undefined;
  await vi.waitFor(() => expect(rango()?.toString()).toBe('20°C'));
  const { left, right, top } = rango()!.getBoundingClientRect();
  const clic = (x: number): boolean =>
    r.cuerpo.firstElementChild!.dispatchEvent(
      new MouseEvent('contextmenu', { clientX: x, clientY: top + 4, bubbles: true, cancelable: true }),
    );
  expect([clic(right + 6), menu.length]).toEqual([true, 0]);
  expect(clic(left + 4)).toBe(false);
  const primera = menu[0] as { label: string; run(): void };
  expect(primera.label).toBe('Cambiar por «20 °C»');
  primera.run();
  expect(html(r)).toBe('<p>hace 20_°C hoy</p>');
  expect(rango()).toBeUndefined();
});

test('without texts there is nothing to open', async () => {
  await corrector.abre();
  expect([corrector.abierta(), avisos[0]]).toEqual([false, expect.stringContaining('No hay textos en la hoja')]);
});

import '../../css/index.css';
import '../../core/evaluador';
import '../../math/formulas/latex';
import '../../math/circuito/tarjeta-pieza';
import { beforeEach, expect, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import { Document } from '../../core/documento';
import { el } from '../../kits/dom';
import '../../regions/circuito';
import type { CircuitoRegion } from '../../regions/circuito';
import '.';
import { textoDeNumero } from './valor/numero';

let doc: Document;
let r: CircuitoRegion;

const pieza = (id: string, tipo: string, x: number, valor: string, rotulo: string) => ({
  id,
  tipo,
  a: [x, 6],
  b: [x, 2],
  valor,
  rotulo,
});

beforeEach(() => {
  const papel = el('div', { style: { position: 'relative', width: '900px', height: '600px' } });
  document.body.replaceChildren(papel);
  doc = new Document({ layer: papel });
  const circuito = {
    type: 'circuito',
    id: 'c',
    x: 0,
    y: 0,
    piezas: [
      pieza('p1', 'V', 2, '10 V', 'E_1'),
      pieza('p2', 'R', 6, '2,2 kΩ', 'R_1'),
      pieza('p3', 'Z', 10, '(8 + 6i) Ω', 'Z_1'),
    ],
    cables: [
      {
        pts: [
          [2, 2],
          [10, 2],
        ],
      },
      {
        pts: [
          [2, 6],
          [10, 6],
        ],
      },
    ],
    tierras: [{ p: [2, 6] }],
    analisis: { modo: 'ca', w: '1000 rad/s', convenio: 'pico' },
  };
  doc.load({ formato: 'torv-1', title: '', meta: {}, regions: [circuito] });
  doc.recompute();
  r = doc.regions.get('c') as CircuitoRegion;
});

const abre = (id: string): void => {
  r.elige([{ k: 'pieza', id }]);
  r.abreTarjeta('valor');
};
const valor = (id: string) => r.modelo.piezas.find((p) => p.id === id)!.valor;
const pasos = () => doc.history.pila.map((p) => p.label);
const tarjeta = () => document.querySelector<HTMLElement>('.torv-pz');
const control = <T extends HTMLElement>(clave: string) => tarjeta()!.querySelector<T>(`[data-clave="${clave}"]`)!;
const escribe = async (clave: string, texto: string) => {
  control<HTMLInputElement>(clave).focus();
  await userEvent.keyboard('{Control>}a{/Control}');
  await userEvent.keyboard(texto);
};
const entendi = () => tarjeta()!.querySelector('.torv-pz-entendi')!.textContent;

test('a number keeps its unit, a prefix joins what is being typed, and arrows go through commercial values', async () => {
  abre('p2');
  await userEvent.keyboard('{Enter}');
  expect(pasos()).toEqual([]);
  await escribe('num', '4,7');
  expect(entendi()).toContain('4,7 kΩ (Intro o Tab');
  await userEvent.click(control('pref-M'));
  expect([valor('p2'), pasos()]).toEqual(['4.7 MΩ', ['Cambiar el prefijo']]);
  await escribe('num', '470{Enter}');
  await escribe('num', '4,7k{Enter}');
  await userEvent.keyboard('{ArrowUp}');
  expect([valor('p2'), pasos().at(-1)]).toEqual(['5.1 kΩ', 'Valor comercial (E24)']);
  await userEvent.click(control('serie-E12'));
  await userEvent.click(control('e-menos'));
  expect(valor('p2')).toBe('4.7 kΩ');
});

test('arrows, prefixes and colours go on from each other while the box has the focus', async () => {
  abre('p2');
  await userEvent.keyboard('{ArrowUp}{ArrowUp}');
  expect([valor('p2'), control<HTMLInputElement>('num').value]).toEqual(['2.7 kΩ', '2,7']);
  await userEvent.keyboard('39{ArrowUp}');
  await userEvent.click(control('banda-0'));
  await userEvent.click(control('color-azul'));
  await userEvent.click(control('pref-M'));
  expect([valor('p2'), control<HTMLInputElement>('num').value]).toEqual(['63 MΩ', '63']);
});

test('an angle behind a number leaves it its unit', () => {
  expect(textoDeNumero('10∠45º', { prefijo: '', unidad: 'V' })).toBe('10 V∠45º');
  expect(textoDeNumero('10∠45º V', { prefijo: '', unidad: 'V' })).toBe('10∠45º V');
});

test('what is typed is saved for its own part when another one is chosen, and given back by Escape', async () => {
  abre('p2');
  await escribe('num', '7');
  abre('p1');
  expect([valor('p2'), valor('p1'), pasos()]).toEqual(['7 kΩ', '10 V', ['Cambiar valor']]);
  await escribe('num', '99{Escape}');
  expect([control<HTMLInputElement>('num').value, r._previa]).toEqual(['10', null]);
  await userEvent.keyboard('{Escape}');
  expect([tarjeta(), document.activeElement, pasos().length]).toEqual([null, r.el, 1]);
});

test('a formula typed as a number changes the way of writing, unless the user has gone on', async () => {
  abre('p2');
  await escribe('num', '2*(1 kΩ){Enter}');
  await expect.poll(() => control<HTMLInputElement>('libre')?.value).toBe('2*(1 kΩ)');
  await escribe('libre', '3 kΩ{Tab}');
  expect(valor('p2')).toBe('3 kΩ');
  await expect.poll(() => document.activeElement).toBe(control('rotulo'));
});

test('a phasor fills its other form; one that cannot be read changes nothing', async () => {
  abre('p3');
  expect(['mod', 'ang'].map((c) => control<HTMLInputElement>(c).value)).toEqual(['10', '36,86989765']);
  await escribe('re', '0{Tab}');
  expect([valor('p3'), control<HTMLInputElement>('ang').value]).toEqual(['6i Ω', '90']);
  await escribe('im', 'x{Enter}');
  expect([valor('p3'), entendi()]).toEqual(['6i Ω', expect.stringMatching(/Faltan números/)]);
});

test('a doubt about what was typed stays until something else is, also when the circuit is solved again', async () => {
  abre('p2');
  await escribe('num', '10.000{Enter}');
  doc.recompute();
  r.abreTarjeta();
  expect([valor('p2'), entendi()]).toEqual(['10 kΩ', expect.stringContaining('no como 10000')]);
  await escribe('num', '12');
  expect(entendi()).toContain('Así lo entendí: 12 kΩ');
});

test('… or until the part takes another value from elsewhere, or another way of writing is chosen', async () => {
  abre('p2');
  await escribe('num', '10.000{Enter}');
  r.cambiaPieza('p2', { valor: '5 Ω' });
  await expect.poll(entendi).toContain('Así lo entendí: 5 Ω');
  abre('p3');
  await escribe('im', 'x{Enter}');
  await userEvent.click(control('modo-formula'));
  expect(entendi()).toContain('Así lo entendí');
});

test('a part becomes another of its kind in one step, with the focus on what it is now', async () => {
  abre('p3');
  control('tipo-R').focus();
  await userEvent.keyboard('{Enter}');
  await expect.poll(() => r.modelo.piezas[2]!.tipo).toBe('R');
  await expect.poll(() => document.activeElement).toBe(control('tipo-R'));
  expect(pasos().length).toBe(1);
  // keys on a button of the card never reach the sheet
  await userEvent.keyboard('{Delete}');
  expect([doc.regions.size, r.modelo.piezas.length]).toEqual([1, 3]);
  doc.history.undo();
  await expect.poll(() => control('tipo-Z').getAttribute('aria-checked')).toBe('true');
});

test('the bands of a resistor change its value, its tolerance does not', async () => {
  abre('p2');
  control('banda-2').dispatchEvent(new MouseEvent('click', { bubbles: true }));
  await userEvent.click(control('color-naranja'));
  expect([valor('p2'), pasos()]).toEqual(['22 kΩ', ['Cambiar el color de una banda']]);
  control('banda-3').dispatchEvent(new MouseEvent('click', { bubbles: true }));
  await userEvent.click(control('color-plateado'));
  expect([tarjeta()!.textContent, pasos().length]).toEqual([expect.stringContaining('±10 %'), 1]);
});

test('a label is written as in books, and by hand when the user wants', async () => {
  abre('p2');
  await escribe('rotulo', 'R7{Enter}');
  expect([r.modelo.piezas[1]!.rotulo, pasos()]).toEqual(['R_7', ['Cambiar rótulo']]);
  await userEvent.click(control('letrero-libre'));
  expect([control<HTMLInputElement>('letrero').value, pasos().length]).toEqual(['R_7 = 2,2 kΩ', 1]);
  await escribe('letrero', 'carga{Enter}');
  expect(r.modelo.piezas[1]!.letrero).toEqual({ modo: 'libre', texto: 'carga', para: '2,2 kΩ' });
});

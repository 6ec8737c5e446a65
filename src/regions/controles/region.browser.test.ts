import '../../core/evaluador';
import '../../css/tokens.css';
import '../../css/base.css';
import '../base/marco.css';
import './estilo.css';
import { beforeEach, expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { Document } from '../../core/documento';
import { el } from '../../kits/dom';
import { TORV } from '../../torv';
import '../slider';
import type { ControlesRegion } from '.';
import '.';
import { paraElReloj } from '../../../tools/reloj';

let doc: Document;
let avisos: string[];

beforeEach(() => {
  const papel = el('div', { style: { position: 'relative', width: '800px', height: '900px' } });
  document.body.replaceChildren(papel);
  doc = new Document({ layer: papel });
  avisos = [];
  TORV.App = { toast: (texto: string) => avisos.push(texto) } as unknown as typeof TORV.App;
});

function pon(...items: object[]): ControlesRegion {
  const r = doc.add({ type: 'controles', x: 0, y: 0, items }) as ControlesRegion;
  doc.recompute();
  return r;
}
const campo = (nombre: string): HTMLInputElement => document.querySelector(`[aria-label="${nombre}"]`)!;
const boton = (texto: string): HTMLButtonElement =>
  [...document.querySelectorAll('button')].find((b) => b.textContent.trim() === texto || b.title === texto)!;
const pasos = (): string[] => doc.history.pila.map((c) => c.label).slice(1);
const vale = (expr: string): unknown => {
  try {
    return (doc.graph.evalAt([500, 0], expr) as { si?: number }).si;
  } catch (error) {
    return (error as Error).message;
  }
};
const escribe = async (nombre: string, texto: string): Promise<void> => {
  await userEvent.click(campo(nombre));
  await userEvent.keyboard(`{Control>}a{/Control}${texto}{Enter}`);
};

test('one faulty control tells why, and the others go on', () => {
  pon({ name: 'ω', valor: 3 }, { name: 'b', unidad: 'zz' }, { name: 'c' }, { name: 'c' });
  expect([vale('ω'), vale('omega')]).toEqual([3, 3]);
  expect(vale('b')).toContain('revisa la unidad «zz»');
  expect(vale('c')).toContain('Hay dos controles llamados «c»');
  expect(document.querySelector('.torv-ct-fallo')!.textContent).toContain('zz');
});

test('a control that takes a name from above says so, and offers the value that it had', async () => {
  doc.add({ type: 'slider', x: 0, y: -100, name: 'm', value: 25, unit: 'kg' });
  const r = pon({ name: 'm' }, { name: 'n', valor: 2 });
  const dice = () => r.el!.querySelector<HTMLElement>('.torv-ct-tomados')!;
  await vi.waitFor(() => expect(dice().textContent).toContain('«m» vale lo que diga el panel, y no 25 kg'));
  expect(vale('m')).toBe(0);
  boton('Editar').click();
  r.abreCard(0);
  boton('Poner m = 25 kg').click();
  const unidad = document.querySelector<HTMLInputElement>(
    '.torv-ct-editor [aria-label^="Unidad"], .torv-ct-editor [title^="Unidad"]',
  )!;
  expect(unidad.value || unidad.textContent).toContain('kg');
  doc.recompute();
  expect([r.data.items[0], vale('m')]).toMatchObject([{ valor: 25, unidad: 'kg', max: 50 }, 25]);
  await vi.waitFor(() => expect(dice().textContent).toBe('Desde aquí, «m» vale lo que diga el panel.'));
  doc.history.undo();
  doc.recompute();
  expect(vale('m')).toBe(0);
});

test('a panel that holds too much or too little opens, and says what it changed', () => {
  const nuevo = doc.add({ type: 'controles', x: 0, y: 0 }) as ControlesRegion;
  expect([nuevo.items.map((it) => it.name), pon().items]).toEqual([['x'], []]);
  pon(...Array.from({ length: 30 }, (_, i) => ({ name: `n${i}`, valor: i ? 1 : 99 })));
  expect(avisos[0]).toContain('El panel traía 30 controles y solo caben 24: los últimos 6');
  expect(avisos[1]).toBe(
    'Al abrir el panel «Controles» se corrigió: «n0» valía 99, fuera de su rango (0 – 10): se dejó en 10.',
  );
});

test('what is typed beside a control counts at once, and is held to its range at the end', async () => {
  const r = pon({ name: 'x', valor: 1 });
  const cifra = campo('Valor de «x» (se puede escribir)');
  await userEvent.click(cifra);
  await userEvent.keyboard('{Control>}a{/Control}2,5');
  await vi.waitFor(() => expect(vale('x')).toBe(2.5));
  await userEvent.keyboard('{Control>}a{/Control}12');
  expect(cifra.title).toBe('Fuera del rango 0 – 10');
  await userEvent.keyboard('{Enter}');
  expect([r.data.items[0]!.valor, cifra.value, pasos()]).toEqual([10, '10', ['Cambiar «x»']]);
  expect(avisos).toEqual(['«12» está fuera del rango de «x» (0 – 10): se dejó en 10.']);
  await userEvent.keyboard('x');
  await escribe('Valor de «x» (se puede escribir)', 'abc');
  expect([cifra.value, avisos.length, pasos().length]).toEqual(['10', 2, 1]);
  // what the arrows have set is no text that was being typed
  await userEvent.click(cifra);
  await userEvent.keyboard('{ArrowDown}');
  const bajada = cifra.value;
  await userEvent.keyboard('{Control>}a{/Control}abc{Enter}');
  expect([cifra.value, bajada === '10']).toEqual([bajada, false]);
});

test('a burst of keys is one step, and Ctrl+Z takes back that burst', async () => {
  paraElReloj();
  const r = pon({ clase: 'perilla', name: 'a', valor: 30 });
  const dial = document.querySelector<SVGElement>('.torv-ct-dial')!;
  dial.focus();
  await userEvent.keyboard('{ArrowUp}{ArrowUp}{PageUp}');
  expect([r.items[0]!.valor, pasos()]).toEqual([42, []]);
  doc.history.undo();
  expect([r.items[0]!.valor, pasos(), dial.isConnected]).toEqual([30, [], false]);
});

test('a list tells with a decimal comma what the sheet gets', () => {
  pon({ clase: 'lista', name: 'g', opciones: '9.81=Tierra; 1.62=Luna', valor: '9.81', unidad: 'm/s^2' });
  expect(document.querySelector('select')!.title).toBe('Tierra = 9,81 m/s²');
});

test('the handles of a range do not cross', async () => {
  const r = pon({ clase: 'rango', name: 'a', name2: 'b', valor: 2, valor2: 6 });
  await escribe('Desde (se puede escribir)', '7');
  expect(avisos).toEqual(['«a» no puede pasar de «b» (6): se dejó en 6. Las asas no se cruzan.']);
  campo('Hasta («b»)').focus();
  await userEvent.keyboard('{Home}{ArrowRight}');
  r._commitNow();
  expect([r.data.items[0]!.valor, r.data.items[0]!.valor2]).toEqual([6, 6.1]);
});

test('time runs, stops at its end as one step, and begins again from there', async () => {
  const r = pon({ clase: 'tiempo', name: 't', max: 0.2, velocidad: 2 });
  boton('Reproducir (hace correr «t»)').click();
  await vi.waitFor(() => expect(pasos()).toEqual(['Reproducir «t»']));
  await vi.waitFor(() => expect([r.data.items[0]!.valor, vale('t')]).toEqual([0.2, 0.2]));
  boton('Reproducir (hace correr «t»)').click();
  expect(r.items[0]!.valor).toBe(0);
  doc.remove(r.id);
  expect(r.items[0]!._juega).toBeUndefined();
});

test('paused, the sheet calculates with the instant that the panel shows', async () => {
  const r = pon({ clase: 'tiempo', name: 't', max: 1000, paso: 0.1 });
  const play = boton('Reproducir (hace correr «t»)');
  play.click();
  await vi.waitFor(() => expect(r.items[0]!.valor).toBeGreaterThan(0.1));
  r.items[0]!.valor = 2.499902;
  play.click();
  expect(campo('Instante «t» (se puede escribir)').value).toBe('2,5');
  await vi.waitFor(() => expect(vale('t')).toBe(2.5));
});

test('moving the time bar while it runs belongs to the run', () => {
  const r = pon({ clase: 'tiempo', name: 't', max: 1000 });
  const play = boton('Reproducir (hace correr «t»)');
  play.click();
  const barra = campo('Barra de tiempo de «t»');
  barra.value = '400';
  barra.dispatchEvent(new InputEvent('input', { bubbles: true }));
  play.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true }));
  play.click();
  expect(r.data.items[0]!.valor).toBeGreaterThanOrEqual(400);
  expect(pasos()).toEqual(['Reproducir «t»']);
});

test('cards change a control, and buttons follow its new name', async () => {
  const r = pon(
    { name: 'm', valor: 3, unidad: 'kg' },
    { clase: 'boton', accion: 'poner', destino: 'm', valorAccion: '5' },
  );
  boton('Editar').click();
  document.querySelector<HTMLElement>('.torv-ct-card-t')!.click();
  await escribe('Nombre', '2x');
  expect([r.data.items[0]!.name, campo('Nombre').value]).toEqual(['', '2x']);
  expect(document.querySelector('.torv-ct-card .torv-nota')!.textContent).toContain('El nombre «2x» no vale');
  doc.history.undo();
  await escribe('Nombre', 'M');
  expect([r.data.items[0]!.name, r.data.items[1]!.destino]).toEqual(['M', 'M']);
  await userEvent.selectOptions(campo('Tipo de control'), 'numero');
  expect(r.data.items[0]).toMatchObject({ clase: 'numero', name: 'M', valor: 3, max: 10, unidad: 'kg' });
  expect(document.activeElement).toBe(campo('Tipo de control'));
  boton('Acción').click();
  expect(r.data.items[0]!.valor).toBe(5);
  await vi.waitFor(() => expect(vale('M')).toBe(5));
});

test('the editor that its menu opens takes the keys of who was writing elsewhere, and of nobody who writes inside', () => {
  const r = pon({ name: 'n' });
  const alterna = () => (r.contextActions()[1] as { run(): void }).run();
  alterna();
  expect(document.activeElement).toBe(boton('Listo'));
  alterna();
  const titulo = document.querySelector<HTMLElement>('.torv-ct-titulo')!;
  titulo.focus();
  alterna();
  expect([r.editando, document.activeElement]).toEqual([true, titulo]);
});

test('a ready-made panel takes the place of the empty one, and goes with one step', () => {
  const r = pon();
  boton(boton('Editar').title).click();
  boton('Añadir control').click();
  boton('Insertar el panel hecho «Luz»').click();
  expect([doc.regions.has(r.id), [...doc.regions.values()].map((o) => o.type)]).toEqual([false, ['controles']]);
  expect(pasos()).toEqual(['Panel hecho «Luz»']);
  doc.history.undo();
  expect([...doc.regions.keys()]).toEqual([r.id]);
});

test('a number box takes a decimal comma and a measure', async () => {
  const r = pon({ clase: 'numero', name: 'm', valor: 2.5, min: 0, max: 900, unidad: 'kg' });
  expect(campo('m').value).toBe('2,5');
  await escribe('m', '30,5');
  expect([r.data.items[0]!.valor, campo('m').value]).toEqual([30.5, '30,5']);
  await escribe('m', '500 g');
  expect(r.data.items[0]!.valor).toBe(0.5);
});

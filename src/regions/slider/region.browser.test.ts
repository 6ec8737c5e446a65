import '../../core/evaluador';
import '../../css/tokens.css';
import '../../css/base.css';
import './estilo.css';
import { beforeEach, expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { Document } from '../../core/documento';
import { el } from '../../kits/dom';
import { TORV } from '../../torv';
import type { SliderRegion } from '.';
import '.';
import { paraElReloj } from '../../../tools/reloj';

let doc: Document;
let avisos: string[];

beforeEach(() => {
  const papel = el('div', { style: { position: 'relative', width: '800px', height: '600px' } });
  document.body.replaceChildren(papel);
  doc = new Document({ layer: papel });
  avisos = [];
  TORV.App = { toast: (texto: string) => avisos.push(texto) } as unknown as typeof TORV.App;
});

const pon = (datos: object): SliderRegion => {
  const r = doc.add({ type: 'slider', x: 0, y: 0, ...datos }) as SliderRegion;
  doc.recompute();
  return r;
};
const campo = (nombre: string): HTMLInputElement => document.querySelector(`input[aria-label="${nombre}"]`)!;
const pasos = (): string[] => doc.history.pila.map((c) => c.label).slice(1);
const vale = (expr: string): unknown => (doc.graph.evalAt([500, 0], expr) as { si?: number }).si;

test('a record is read as older sheets wrote it', () => {
  expect(pon({}).data).toMatchObject({ name: 'x', value: 0, min: 0, max: 10, step: 0.1, unit: '' });
  expect(pon({ min: 5, max: 1, step: 0 }).data).toMatchObject({ value: 5, min: 5, max: 1, step: 0.1 });
  pon({ step: -0.5 });
  expect([...document.querySelectorAll<HTMLInputElement>('[type="range"]')].at(-1)!.step).toBe('0.5');
});

test('one drag is one step, and formulas follow on the way', async () => {
  const r = pon({ name: 'ω', value: 2, step: 1, unit: 'rad/s' });
  const pista = campo('Valor del deslizador');
  pista.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true }));
  for (const v of [4, 7]) {
    pista.value = String(v);
    pista.dispatchEvent(new Event('input', { bubbles: true }));
  }
  await vi.waitFor(() => expect([vale('ω'), vale('omega')]).toEqual([7, 7]));
  expect([pasos(), r.data.value]).toEqual([[], 2]);
  window.dispatchEvent(new PointerEvent('pointerup'));
  expect([pasos(), r.data.value]).toEqual([['Mover deslizador'], 7]);
  doc.history.undo();
  doc.recompute();
  expect([vale('omega'), pista.value, campo('Valor numérico').value]).toEqual([2, '2', '2']);
});

test('a finger that scrolls the page from the slider leaves its value as it was', () => {
  const r = pon({ name: 'a', value: 2, step: 1 });
  const pista = campo('Valor del deslizador');
  pista.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true }));
  pista.value = '7';
  pista.dispatchEvent(new Event('input', { bubbles: true }));
  pista.dispatchEvent(new PointerEvent('pointercancel', { bubbles: true }));
  expect([r.data.value, pista.value, campo('Valor numérico').value, pasos()]).toEqual([2, '2', '2', []]);
});

test.each([
  [0, 'decimal'],
  [-5, 'text'],
])('a slider from %d on asks a phone for keys with its signs', (min, teclado) => {
  pon({ min });
  expect(campo('Valor numérico').inputMode).toBe(teclado);
});

test('its fields take what can be read and put back the rest', async () => {
  paraElReloj();
  const r = pon({ name: 'm', value: 2, unit: 'kg' });
  const escribe = async (nombre: string, texto: string): Promise<void> => {
    await userEvent.click(campo(nombre));
    await userEvent.keyboard(`{Control>}a{/Control}${texto}{Enter}`);
  };
  await escribe('Valor numérico', '50,5');
  await escribe('Unidad', 'g/cm^3');
  await escribe('Nombre de la variable', 'rho_0');
  expect(r.data).toMatchObject({ name: 'rho_0', value: 50.5, unit: 'g/cm^3' });
  expect(pasos()).toEqual(['Cambiar valor', 'Cambiar unidad', 'Renombrar deslizador']);
  await escribe('Unidad', 'zz');
  await escribe('Nombre de la variable', '2x');
  expect(avisos).toEqual([
    'La unidad «zz» no se reconoce.',
    'El nombre «2x» no vale: letras, dígitos y _, sin empezar por dígito.',
  ]);
  expect([campo('Unidad').value, campo('Nombre de la variable').value, pasos().length]).toEqual(['g/cm³', 'rho_0', 3]);
});

test('a measure typed in another unit takes the ends along', async () => {
  const r = pon({ name: 'm', value: 2, unit: 'kg', min: 0, max: 10, step: 0.1 });
  await userEvent.click(campo('Valor numérico'));
  await userEvent.keyboard('{Control>}a{/Control}500 g');
  // what was taken in meanwhile leaves the rest of the line alone
  r._commitNow();
  expect(campo('Valor numérico').value).toBe('500 g');
  await userEvent.keyboard('{Enter}');
  expect(r.data).toMatchObject({ value: 500, unit: 'g', min: 0, max: 10000, step: 100 });
});

test('what a file brings and cannot be used is told, and defines nothing', () => {
  pon({ name: 'a', unit: 'zz' });
  expect(document.querySelector('.torv-desl-fallo')!.textContent).toContain('La unidad «zz» del deslizador');
  pon({ name: '2x' });
  expect(doc.graph.definitions().map((d) => d.name)).toEqual(['a']);
});

test('ends in the wrong order, or in another kind of unit, are asked for again, as they were typed', async () => {
  const r = pon({ value: 2, unit: 'cm' });
  const respuestas = [
    ['10', '5'],
    [null, '20,5 kg'],
    [null, '205 mm'],
  ] as const;
  const dicho: (string | undefined)[] = [];
  TORV.App!.modal = (async ({ body }: { body: HTMLElement }) => {
    const [min, max] = body.querySelectorAll('input');
    const [desde, hasta] = respuestas[dicho.length]!;
    dicho.push(body.querySelector('[role="alert"]')?.textContent);
    if (desde) min!.value = desde;
    max!.value = hasta;
    return true;
  }) as unknown as NonNullable<typeof TORV.App>['modal'];
  document.querySelector<HTMLElement>('[aria-label="Configurar el deslizador"]')!.click();
  await vi.waitFor(() => expect(r.data).toMatchObject({ min: 10, max: 20.5, value: 10 }));
  expect(dicho).toEqual([
    undefined,
    'El máximo debe ser mayor que el mínimo.',
    expect.stringContaining('no es un número para «Máximo»'),
  ]);
  expect(pasos()).toEqual(['Configurar deslizador']);
});

test('a slider whose name is defined again below says so, as long as it is, and not on paper', async () => {
  const r = pon({ name: 'a', value: 2 });
  const dicho = (): string => r.el!.textContent ?? '';
  const otro = doc.add({ type: 'slider', x: 0, y: 200, name: 'a', value: 5 })!;
  await vi.waitFor(() => expect(dicho()).toContain('se define otra vez más abajo'));
  const enPapel = (): boolean => !r.el!.querySelector('.torv-desl-fallo')!.matches('.torv-no-imprime');
  expect(enPapel()).toBe(false);
  doc.remove(otro.id);
  await vi.waitFor(() => expect(dicho()).not.toContain('se define otra vez'));
  r.commit({ unit: 'zz' });
  doc.recompute();
  await vi.waitFor(() => expect(dicho()).toContain('no se reconoce'));
  expect(enPapel()).toBe(true);
});

test('what its notice pushed down comes back with the step that defined the name again', async () => {
  const r = pon({ name: 'a', w: 380 });
  r.vigilaCrecimiento();
  const debajo = doc.add({ type: 'slider', x: 0, y: 60, name: 'b' })!;
  await r.pintada(600);
  const antes = debajo.y;
  doc.add({ type: 'slider', x: 0, y: 400, name: 'a' });
  await vi.waitFor(() => expect(debajo.y).toBeGreaterThan(antes));
  doc.history.undo();
  expect(debajo.y).toBe(antes);
});

test('a slider that takes a name from above says so, and offers the value that it had', async () => {
  const dato = doc.add({ type: 'slider', x: 0, y: 0, name: 'm', value: 25, unit: 'kg' }) as SliderRegion;
  const r = pon({ y: 100, name: 'm' });
  const dice = () => r.el!.querySelector<HTMLElement>('.torv-desl-aviso')!;
  await vi.waitFor(() => expect(dice().textContent).toContain('vale lo que diga el deslizador, y no 25 kg'));
  expect(vale('m')).toBe(0);
  dice().querySelector('button')!.click();
  doc.recompute();
  expect([r.data.value, r.data.unit, r.data.max, vale('m')]).toEqual([25, 'kg', 50, 25]);
  expect(dice().textContent).toBe('Desde aquí, «m» vale lo que diga el deslizador.');
  dato.commit({ value: 3 });
  doc.recompute();
  await vi.waitFor(() => expect(dice().textContent).toContain('y no 3 kg'));
  dato.commit({ name: 'n' });
  await vi.waitFor(() => expect(dice().hidden).toBe(true));
});

test('a Greek name is the one that formulas call by its Latin letters', async () => {
  doc.add({ type: 'slider', x: 0, y: 0, name: 'alpha', value: 30, unit: 'deg' });
  const r = pon({ y: 100, name: 'α' });
  const dice = r.el!.querySelector('.torv-desl-aviso')!;
  await vi.waitFor(() => expect(dice.textContent).toContain('«α» vale lo que diga el deslizador, y no 30'));
});

test('a number typed beyond the ends makes room for itself, unless somebody chose them', async () => {
  paraElReloj();
  const escribe = async (texto: string): Promise<void> => {
    await userEvent.click(campo('Valor numérico'));
    await userEvent.keyboard(`{Control>}a{/Control}${texto}{Enter}`);
  };
  const r = pon({ name: 'v', unit: 'm/s' });
  const casos: [texto: string, value: number, min: number, max: number][] = [
    ['30', 30, 0, 100],
    ['5', 5, 0, 100],
    ['0,05', 0.05, 0, 0.1],
    ['-5', -5, -10, 10],
    ['101325', 101325, -500000, 500000],
  ];
  for (const [texto, value, min, max] of casos) {
    await escribe(texto);
    expect(r.data, texto).toMatchObject({ value, min, max, unit: 'm/s' });
    expect(campo('Valor del deslizador').max).toBe(String(max));
  }
  doc.history.undo();
  expect(r.data).toMatchObject({ value: -5, max: 10 });
  r.commit({ aMano: true });
  await escribe('50');
  expect(r.data).toMatchObject({ value: 50, max: 10 });
});

test('a point that may have parted thousands is told, with the press that takes it out', async () => {
  const r = pon({ name: 'F', unit: 'N' });
  await userEvent.click(campo('Valor numérico'));
  await userEvent.keyboard('{Control>}a{/Control}1.500{Enter}');
  const aviso = r.el!.querySelector<HTMLElement>('.torv-desl-aviso')!;
  expect([r.data.value, aviso.textContent]).toEqual([1.5, expect.stringContaining('se leyó como 1,5, no como 1500')]);
  aviso.querySelector('button')!.click();
  expect([r.data.value, r.data.unit, aviso.hidden]).toEqual([1500, 'N', true]);
});

test('who names a new slider and types a quantity writes over what it proposed', async () => {
  const r = pon({});
  await userEvent.click(campo('Nombre de la variable'));
  await userEvent.keyboard('L{Tab}{Tab}1,2 m{Enter}');
  expect(r.data).toMatchObject({ name: 'L', value: 1.2, unit: 'm' });
});

import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { el, emerge } from '../../kits/dom';
import { TORV } from '../../torv';
import { enlazaMenus, hayEncima, menu } from '../app/avisos';
import { Encabezados } from '../encabezados';
import { Pagina } from '../pagina';
import { PunteroClase } from '../puntero-clase';
import { banco } from '../sheet/banco.prueba';
import { ModoClase as M } from '.';

await page.viewport(1000, 700);
const { doc, hoja, app, dicho, pon } = banco();
TORV.App = Object.assign(app, { sheet: hoja });
let abierto = false;
app.modalOpen = () => abierto;

const paso = () => document.querySelector('.torv-clase-paso')?.textContent;
const marcadas = () => [...document.querySelectorAll<HTMLElement>('.is-clase-foco')].map((n) => n.dataset.id);
const mando = (nombre: string) => document.querySelector<HTMLButtonElement>(`.torv-clase [aria-label^="${nombre}"]`)!;

beforeEach(() => {
  abierto = false;
  doc.load(null);
});
afterEach(() => {
  M.salir();
  M.reiniciaCrono();
  vi.useRealTimers();
});

test('keys go through the sheet, which comes back as it was', async () => {
  const [b, c, a] = [pon({ x: 300, y: 400 }), pon({ x: 60, y: 900 }), pon({ x: 60, y: 60 })];
  c.el!.classList.add('is-clase-foco');
  hoja.setZoom(0.7);
  hoja.zoomModo = 'pagina-completa';
  M.entrar();
  expect([hoja.zoomModo, hoja.zoom > 1, paso(), marcadas()]).toEqual(['ancho-pagina', true, '1 de 3', [a.id]]);
  await userEvent.keyboard('{End}{ArrowRight}');
  expect([paso(), marcadas(), mando('Siguiente').disabled]).toEqual(['3 de 3', [c.id], true]);
  await userEvent.keyboard('{PageUp}f');
  expect([paso(), marcadas(), document.documentElement.dataset.clase]).toEqual(['2 de 3', [b.id], 'foco']);
  pon({ x: 60, y: 200 });
  expect([paso(), marcadas()]).toEqual(['3 de 4', [b.id]]);
  doc.remove([b.id]);
  expect(paso()).toBe('3 de 3');
  await userEvent.keyboard('{F5}');
  expect([hoja.zoomModo, hoja.zoom, marcadas(), document.querySelector('[class*=torv-clase]')]).toEqual([
    'pagina-completa',
    0.7,
    [],
    null,
  ]);
  expect('clase' in document.documentElement.dataset).toBe(false);
  doc.load(null);
  M.entrar();
  expect([paso(), mando('Anterior').disabled, mando('Siguiente').disabled]).toEqual(['hoja vacía', true, true]);
});

test('another sheet that is opened during the class begins with its first region', async () => {
  for (const y of [60, 160]) pon({ x: 60, y });
  M.entrar();
  await userEvent.keyboard('{End}f');
  const hoja = doc.serialize();
  doc.load({ ...hoja, regions: [300, 60, 200].map((y) => ({ ...hoja.regions[0]!, id: `n${y}`, y })) });
  expect([paso(), marcadas()]).toEqual(['1 de 3', ['n60']]);
});

test('what is higher than the window is shown from its beginning', () => {
  pon({ x: 60, y: 60 });
  const larga = pon({ x: 60, y: 500, h: 3000 });
  larga.el!.style.height = '3000px';
  M.entrar();
  M.siguiente();
  const { top } = larga.el!.getBoundingClientRect();
  expect(top).toBeGreaterThan(0);
  expect(top).toBeLessThan(200);
});

test('keys that belong to a field, a dialog, a shortcut or a button reached by keys are left alone', async () => {
  for (const y of [60, 160, 260]) pon({ x: 60, y });
  M.entrar();
  const campo = document.createElement('input');
  document.body.append(campo);
  campo.focus();
  await userEvent.keyboard('f {ArrowRight}');
  expect([campo.value, paso()]).toEqual(['f ', '1 de 3']);
  campo.remove();
  abierto = true;
  await userEvent.keyboard('{ArrowRight}{Escape}');
  abierto = false;
  await userEvent.keyboard('{Control>}{ArrowRight}{/Control}');
  expect(paso()).toBe('1 de 3');

  await userEvent.click(mando('Siguiente'));
  await userEvent.keyboard(' ');
  expect(paso()).toBe('3 de 3');
  mando('Anterior').focus();
  await userEvent.keyboard('{Enter}');
  expect(paso()).toBe('2 de 3');
});

test('what was open over the sheet is gone as the class begins, and takes none of its keys', async () => {
  enlazaMenus();
  const paleta = el('div', { class: 'torv-popover' }, el('button', null, 'Rojo'));
  for (const abre of [() => menu([{ label: 'Copiar' }], 0, 0), () => emerge(paleta)]) {
    abre();
    M.entrar();
    await userEvent.keyboard('{Escape}');
    expect([M.encendido(), hayEncima()]).toEqual([false, false]);
  }

  Encabezados.editar('enc', 0, 'izq');
  await vi.waitFor(() => expect(document.querySelector('.torv-hf-barra')).not.toBeNull());
  await userEvent.keyboard('Colegio');
  M.entrar();
  await userEvent.keyboard('{Escape}');
  expect([M.encendido(), Pagina.get().hf?.enc.izq]).toEqual([false, 'Colegio']);
});

test('a window that covers the page is left before a class begins behind it', async () => {
  const grande = el('div', { role: 'dialog', 'aria-modal': 'true' });
  document.body.append(grande);
  M.entrar();
  expect(M.encendido()).toBe(false);
  grande.remove();
  M.entrar();
  document.body.append(grande);
  await userEvent.keyboard('{Escape}{F5}');
  grande.remove();
  expect(M.encendido()).toBe(true);
});

test('a stray key changes nothing; it writes where somebody pressed on the paper', async () => {
  const r = pon({ x: 60, y: 60 });
  doc.select([r.id]);
  dicho.length = 0;
  M.entrar();
  await userEvent.keyboard('c6{Delete}{ArrowDown}');
  doc.select([r.id]);
  await userEvent.keyboard('c{Delete}{ArrowDown}');
  expect([dicho.filter((d) => d.startsWith('fórmula')), r.y, doc.regions.size]).toEqual([[], 60, 1]);
  // those that the class has a use for as well
  for (const tecla of ['c', '-', '+', '=', '_', 'f', 'm', 'L', '7', '(']) {
    hoja.setCrosshair(300, 300);
    await userEvent.keyboard(tecla);
    expect(dicho.at(-1)).toBe(`fórmula 300,300 ${tecla}`);
  }
  expect([document.documentElement.dataset.clase, PunteroClase.activo]).toEqual(['1', false]);
  doc.select([]);
  hoja.setCrosshair(300, 300);
  await userEvent.keyboard('{End}{Home}7');
  expect(dicho.at(-1)).toBe('fórmula 300,300 7');
  hoja.setCrosshair(300, 300);
  await userEvent.keyboard('{Enter}');
  expect(dicho.at(-1)).toBe('fórmula 300,300');
  // below the pointer's glass nobody writes
  hoja.setCrosshair(300, 300);
  PunteroClase.activa('laser');
  await userEvent.keyboard('f');
  expect(document.documentElement.dataset.clase).toBe('foco');
  PunteroClase.apaga();
  // what leads on leaves the line
  dicho.length = 0;
  await userEvent.keyboard(' 7');
  expect([hoja.crosshair, dicho]).toEqual([null, []]);
});

test('Escape ends the laser first, then the class, also in the other order of beginning', async () => {
  pon({ x: 60, y: 60 });
  M.entrar();
  await userEvent.keyboard('l');
  expect([PunteroClase.modo, mando('Puntero láser').getAttribute('aria-pressed')]).toEqual(['laser', 'true']);
  await userEvent.keyboard('m{Escape}');
  expect([PunteroClase.activo, M.encendido()]).toEqual([false, true]);
  expect(mando('Resaltador').getAttribute('aria-pressed')).toBe('false');
  await userEvent.keyboard('{Escape}');
  expect(M.encendido()).toBe(false);

  PunteroClase.activa('laser');
  M.entrar();
  await userEvent.keyboard('{Escape}');
  expect([PunteroClase.activo, M.encendido()]).toEqual([false, true]);
  PunteroClase.activa('laser');
  M.salir();
  expect(PunteroClase.activo).toBe(false);
});

test('the time of an exercise outlives the class, until it is set to zero', () => {
  vi.useFakeTimers();
  const tiempo = () => document.querySelector('.torv-clase-crono')?.textContent;
  M.entrar();
  M.alternaCrono();
  vi.advanceTimersByTime(65_000);
  expect(tiempo()).toBe('01:05');
  M.salir();
  vi.advanceTimersByTime(9000);
  M.entrar();
  expect(tiempo()).toBe('01:05');
  M.alternaCrono();
  vi.advanceTimersByTime(74 * 60_000);
  expect(tiempo()).toBe('75:05');
  M.reiniciaCrono();
  vi.advanceTimersByTime(5000);
  expect(tiempo()).toBe('00:00');
});

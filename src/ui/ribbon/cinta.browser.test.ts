import { beforeEach, expect, test, vi } from 'vitest';
import { otroTurno } from '../../../tools/fotogramas';
import type { RegionTexto } from '../../core/ajenos';
import { registraGrupo } from '../../core/cinta';
import { Document } from '../../core/documento';
import type { RegionRecord } from '../../core/documento/tipos';
import { el } from '../../kits/dom';
import { BaseRegion } from '../../regions/base';
import { TextKit } from '../../regions/text/kit';
import { alPedir, registra, TORV } from '../../torv';
import { banco } from '../sheet/banco.prueba';
import { Ribbon } from './cinta';
import './pestanas';
import './pestanas/inicio';
import './pestanas/texto';

const pasos: string[] = [];

/** A text region that writes down what it is asked to do. */
class Texto extends BaseRegion {
  cuerpo = el('div', { contenteditable: 'true' }, el('p', { class: 'torv-st-titulo' }, 'Hola'));
  override render(): void {
    this.body!.append(this.cuerpo);
  }
  guardaRango = (): void => void pasos.push('guarda');
  aplicaInline = (clave: string, valor: string): void => void pasos.push(`${clave}: ${valor}`);
  cmd = (orden: string): void => void pasos.push(orden);
}

// Registered as their owners would, before the ribbon is built.
Document.register('text', Texto as never);
TORV.TextKit = {
  ...TextKit,
  FAMILIAS: [['var(--serif)', 'Plex Serif']],
  TAMANOS: ['14px', '18px'],
  ESTILOS: [{ id: 'torv-st-titulo', nombre: 'Título', tag: 'h2' }],
  fuenteEnCursor: () => ({ familia: 'var(--serif)', tamano: '18px' }),
};
registraGrupo({ tab: 'labs', titulo: 'Ausente', orden: 1, hay: () => false, monta: () => pasos.push('montado') });

let b: ReturnType<typeof banco>;
let cinta: Ribbon;
let insertado: string[];

beforeEach(() => {
  localStorage.clear();
  pasos.length = 0;
  insertado = [];
  b = banco();
  Object.assign(b.app, {
    insertUnit: (latex: string) => insertado.push(latex),
    insertLatex: (latex: string) => insertado.push(latex),
    markDirty: () => undefined,
  });
  const host = el('div', { class: 'torv-ribbon', id: 'torv-ribbon', style: { width: '900px' } });
  document.body.append(host);
  cinta = new Ribbon({ el: host, app: b.app, doc: b.doc, sheet: b.hoja });
});

/** The search of an open gallery, which listens to keys and presses outside from the next turn on. */
const buscador = async (): Promise<HTMLInputElement> => {
  await otroTurno();
  return document.querySelector<HTMLInputElement>('.torv-rpop input')!;
};
const boton = (texto: string): HTMLButtonElement => {
  const todos = [...cinta.el.querySelectorAll<HTMLButtonElement>('.torv-rpan.is-active button')];
  return todos.find((x) => (x.ariaLabel ?? x.textContent) === texto)!;
};
const tecla = (key: string, destino: Element = document.activeElement!): boolean =>
  destino.dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true, cancelable: true }));
const pon = (registro: Partial<RegionRecord>) => b.doc.add({ type: 'text', x: 0, y: 0, ...registro });

test('only what works is there, and every control has a name', () => {
  expect([...cinta.tabs.keys()]).not.toContain('labs');
  expect(pasos).toEqual([]);
  expect([...cinta.tabs.keys()].slice(0, 3)).toEqual(['inicio', 'texto', 'diseno']);
  const mudos = [...cinta.el.querySelectorAll('button')].filter((x) => !x.ariaLabel && !x.textContent?.trim());
  expect(mudos).toEqual([]);
  expect(localStorage.getItem('torv-ribbon-tab')).toBe('inicio');
});

test('the text tab comes and goes with a text region, and shows the format at the caret', async () => {
  const r = pon({}) as RegionTexto;
  expect([cinta.tab, cinta.tabs.get('texto')!.hidden]).toEqual(['texto', false]);

  const { texto } = cinta.ctl;
  r.cuerpo.focus();
  getSelection()!.setPosition(r.cuerpo.querySelector('p')!.firstChild, 2);
  cinta.syncSeleccion();
  expect([texto!.familia.value, texto!.tamano.value, texto!.estilo.value]).toEqual([
    'var(--serif)',
    '18px',
    'torv-st-titulo',
  ]);

  // A list remembers what was chosen before it takes the focus, and acts when its key is over.
  texto!.tamano.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true }));
  texto!.tamano.value = '14px';
  texto!.tamano.dispatchEvent(new Event('change'));
  expect(pasos).toEqual(['guarda']);
  await vi.waitFor(() => expect(pasos).toEqual(['guarda', 'font-size: 14px']));

  b.doc.select([]);
  expect([cinta.tab, cinta.tabs.get('texto')!.hidden]).toEqual(['inicio', true]);
  cinta.showTab('ver');
  b.doc.select([r.id]);
  expect([cinta.tab, cinta.tabs.get('texto')!.hidden]).toEqual(['ver', false]);
});

test('an armed prefix goes to the next unit only', () => {
  cinta.showTab('unidades');
  const cara = (sym: string): HTMLButtonElement =>
    [...cinta.el.querySelectorAll<HTMLButtonElement>('#torv-rpan-unidades .is-desp')].find((x) =>
      x.textContent?.endsWith(sym),
    )!;
  boton('Prefijo kilo').click();
  boton('Prefijo mega').click();
  expect(boton('Prefijo kilo').ariaPressed).toBe('false');
  cara('Fuerza').click();
  cara('Fuerza').click();
  expect(insertado).toEqual(['\\,\\mathrm{MN}', '\\,\\mathrm{N}']);
  boton('Prefijo kilo').click();
  cara('Temperatura').click();
  expect(insertado.at(-1)).toBe('\\,\\mathrm{°C}');
  expect(b.dicho).toEqual(['«degC» no admite el prefijo k. Se inserta sin él.']);
});

test('a gallery opens and closes with its arrow, searches without accents, and Escape gives the focus back', async () => {
  cinta.showTab('unidades');
  const flecha = boton('Ver todos: Longitud');
  flecha.click();
  const fichas = (): string[] => [...document.querySelectorAll('.torv-rficha')].map((x) => x.ariaLabel!);
  expect(fichas()).toHaveLength(16);
  const campo = await buscador();
  campo.value = 'ANGSTROM';
  campo.dispatchEvent(new Event('input'));
  expect(fichas()).toEqual(['ángstrom']);
  campo.focus();
  tecla('Escape');
  expect([cinta._pop, document.activeElement, flecha.ariaExpanded]).toEqual([null, flecha, 'false']);
  // pressed with the mouse while something is being written, which goes on
  const escrito = el('input');
  document.body.append(escrito);
  for (const deja of [() => tecla('Escape'), () => flecha.click()]) {
    escrito.focus();
    flecha.click();
    (await buscador()).focus();
    deja();
    expect([cinta._pop, document.activeElement]).toEqual([null, escrito]);
  }
});

test('the buttons of templates stand before the templates, which come when they are asked for', async () => {
  alPedir({ TEMPLATE_FAMILIES: () => import('../../datos/simbolos/plantillas') });
  expect(TORV.TEMPLATE_FAMILIES).toBeUndefined();
  cinta.showTab('mates');
  boton('Raíz').click();
  expect(insertado).toEqual(['\\sqrt{#0}']);
  boton('Ver todos: Integral').click();
  await expect.poll(() => document.querySelectorAll('.torv-rpop .torv-rficha').length).toBeGreaterThan(9);
  expect(boton('Integral').dataset.tip).toMatch(/^Integrales · pulsa para poner «/);
  expect(boton('Raíz').dataset.tip).toMatch(/raíz cuadrada/i);
});

test('a tab pressed before its groups have come keeps its height, and gets them', async () => {
  const { PestanasCinta } = TORV;
  delete TORV.PestanasCinta;
  alPedir({ PestanasCinta: () => otroTurno().then(() => registra('PestanasCinta', PestanasCinta!)) });
  const host = el('div', { class: 'torv-ribbon', style: { width: '900px' } });
  document.body.append(host);
  cinta = new Ribbon({ el: host, app: b.app, doc: b.doc, sheet: b.hoja });
  const alto = host.offsetHeight;
  cinta.showTab('ver');
  expect([boton('Tema'), host.offsetHeight]).toEqual([undefined, alto]);
  await expect.poll(() => boton('Tema')).toBeDefined();
  expect(host.offsetHeight).toBe(alto);
});

test('folded, the panels float over the sheet', () => {
  const estado = (): string[] => [...cinta.el.classList].filter((c) => c.startsWith('is-'));
  document.dispatchEvent(new KeyboardEvent('keydown', { key: 'F1', ctrlKey: true }));
  expect(estado()).toEqual(['is-colapsada']);
  cinta.tabs.get('ver')!.click();
  expect([cinta.tab, ...estado()]).toEqual(['ver', 'is-colapsada', 'is-abierta']);
  cinta.tabs.get('ver')!.click();
  expect(estado()).toEqual(['is-colapsada']);
  cinta.colapsa();
  expect([estado(), localStorage.getItem('torv-ribbon-plegada')]).toEqual([[], '0']);
  // what needs its room gives it back, and changes nothing that the user chose
  cinta.cede(true);
  expect([estado(), localStorage.getItem('torv-ribbon-plegada')]).toEqual([['is-colapsada'], '0']);
  cinta.cede(false);
  expect(estado()).toEqual([]);
  cinta.colapsa(true);
  cinta.cede(true);
  cinta.cede(false);
  expect(estado()).toEqual(['is-colapsada']);
  cinta.colapsa(false);
});

test('a tab keeps its place, and its groups are reached with arrows and wheel', async () => {
  cinta.showTab('mates');
  cinta.panelsEl.scrollLeft = 300;
  cinta.showTab('ver');
  cinta.showTab('mates');
  expect(cinta.panelsEl.scrollLeft).toBe(300);
  const rueda = (o: WheelEventInit): boolean =>
    cinta.panelsEl.dispatchEvent(new WheelEvent('wheel', { bubbles: true, cancelable: true, ...o }));
  expect([rueda({ deltaY: 50 }), cinta.panelsEl.scrollLeft]).toEqual([false, 350]);
  expect([rueda({ deltaY: 50, ctrlKey: true }), cinta.panelsEl.scrollLeft]).toEqual([true, 350]);
  cinta.panelsEl.scrollLeft = 10;
  cinta.el.querySelector<HTMLElement>('.torv-rlado.es-izquierda')!.click();
  await expect.poll(() => cinta.panelsEl.scrollLeft).toBe(0);
});

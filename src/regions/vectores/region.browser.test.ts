import { beforeEach, expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import '../../core/evaluador';
import '../../css/index.css';
import '../../math/formulas/latex';
import { Document } from '../../core/documento';
import { el, ponComoPapel } from '../../kits/dom';
import type { P2 } from '../../kits/plano/tipos';
import '../math';
import '../slider';
import type { VectoresRegion } from '.';
import '.';
import { geometriaDe } from './pinta/geometria';
import { sinResultados } from './pinta/operaciones';
import { corrimientoActual } from './rotulos/corrimientos';

let doc: Document;
let r: VectoresRegion;

const pasos = (): string[] => doc.history.pila.map((c) => c.label);
const valores = (): string[] => r.data.vectores.map((v) => v.valor);
const suma = (): string | undefined => doc.regions.get('m')!.lastResult?.display?.texto;
const campo = (clave: string): HTMLInputElement => document.querySelector(`.torv-vf [data-clave="${clave}"]`)!;

beforeEach(async () => {
  const papel = el('div', { style: { position: 'relative', width: '900px', height: '900px' } });
  document.body.replaceChildren(papel);
  doc = new Document({ layer: papel });
  doc.load({
    formato: 'torv-1',
    title: '',
    meta: {},
    regions: [
      {
        type: 'vectores',
        id: 'v',
        x: 10,
        y: 10,
        vectores: [
          { id: 'v1', nombre: 'F_1', valor: '[3, 4] N', desde: [0, 0] },
          { id: 'v2', nombre: 'F_2', valor: '5 N∠180°', desde: [0, 0] },
        ],
      },
      { type: 'math', id: 'm', x: 10, y: 500, latex: 'F_1+F_2=' },
    ],
  });
  r = doc.regions.get('v') as VectoresRegion;
  // the table comes later and takes room from the plane: a drag under way would end elsewhere
  await vi.waitFor(() => expect([r._mapa(), r._tabla]).not.toContain(null), 10_000);
  await new Promise(requestAnimationFrame);
});

/** A place of the plane in the window. */
function en(x: number, y: number): { clientX: number; clientY: number } {
  const M = r._mapa()!;
  const q = r.plano!.el.getBoundingClientRect();
  return { clientX: q.left + M.X(x), clientY: q.top + M.Y(y) };
}
const ev = (tipo: string, donde: object, resto = {}): PointerEvent =>
  new PointerEvent(tipo, { ...donde, pointerId: 1, button: 0, buttons: 1, bubbles: true, cancelable: true, ...resto });
const pulsa = (x: number, y: number): void => void r.plano!.canvas.dispatchEvent(ev('pointerdown', en(x, y)));
const mueve = (x: number, y: number): void => void r.plano!.canvas.dispatchEvent(ev('pointermove', en(x, y)));
const suelta = (x: number, y: number): void => void r.plano!.canvas.dispatchEvent(ev('pointerup', en(x, y)));

test('an arrow that a slider makes longer stays in sight', async () => {
  await r.hazDeslizador('v1', 'modulo', 'm_1');
  await vi.waitFor(() => expect(r._lect.v1).toMatchObject({ ok: true, deHoja: true }));
  expect(r.plano!.getView().x1).toBeLessThan(30);
  const [deslizador] = [...doc.regions.values()].filter((x) => x.type === 'slider');
  doc.update(deslizador!.id, { value: 50, max: 90 });
  await vi.waitFor(() => expect(r.plano!.getView().x1).toBeGreaterThan(30));
});

test('a dragged tip takes the sheet along, snaps, and is one step', async () => {
  pulsa(3, 4);
  mueve(5.1, 1.9);
  await vi.waitFor(() => expect(suma()).toBe('[0 N; 2 N]'));
  expect([pasos(), valores()[0]]).toEqual([[], '[3, 4] N']);
  suelta(5.1, 1.9);
  expect([pasos(), valores()[0]]).toEqual([['Estirar el vector F_1'], '[5, 2] N']);
  doc.history.undo();
  await vi.waitFor(() => expect(suma()).toBe('[-2 N; 4 N]'));
});

test('a chosen arrow has its halo and its ring on the screen, and not on paper', async () => {
  const capa = () => document.querySelector<HTMLCanvasElement>('.torv-vec-capa')!.toDataURL();
  const enPapel = (): string => {
    ponComoPapel(true);
    const foto = capa();
    ponComoPapel(false);
    return foto;
  };
  r.elige(null);
  const [limpia, enPantalla] = [enPapel(), capa()];
  r.elige('v1');
  expect(enPapel() === limpia).toBe(true);
  expect(capa() === enPantalla).toBe(false);
});

test('a vector keeps its form; Escape and undo end a drag, and nothing of it comes back', async () => {
  pulsa(-5, 0);
  mueve(0.2, 3);
  suelta(0.2, 3);
  expect(valores()[1]).toBe('3 N∠90°');
  pulsa(3, 4);
  mueve(1, 1);
  await vi.waitFor(() => expect(r.ahora.vectores[0]!.valor).toBe('[1, 1] N'));
  await userEvent.keyboard('{Escape}');
  mueve(2, 2);
  suelta(2, 2);
  expect(valores()[0]).toBe('[3, 4] N');
  // somewhere else: two presses on one place are a double one
  pulsa(1.5, 2);
  mueve(2.5, 3);
  await vi.waitFor(() => expect(r.ahora.vectores[0]!.desde).toEqual([1, 1]));
  doc.history.undo();
  mueve(4, 4);
  suelta(4, 4);
  expect([r.data.vectores[0]!.desde, r.gesto]).toEqual([[0, 0], null]);
});

test('two fingers zoom and leave the vectors alone, also when one of them lies on a vector', async () => {
  doc.select(['v']);
  const dedo = (tipo: string, pointerId: number, x: number, y: number): void =>
    void r.plano!.canvas.dispatchEvent(ev(tipo, en(x, y), { pointerId, pointerType: 'touch' }));
  const ancho = (): number => r.plano!.getView().x1 - r.plano!.getView().x0;
  const antes = valores();
  // apart, and each time the other finger is the one on the tip
  for (const [a, b] of [
    [0, 3],
    [3, 0],
  ] as const) {
    const eran = ancho();
    const lugar = (x: number): P2 => (x === 3 ? [3, 4] : [0, -3]);
    dedo('pointerdown', 1, ...lugar(a));
    dedo('pointerdown', 2, ...lugar(b));
    dedo('pointermove', 1, lugar(a)[0], lugar(a)[1] * 1.4);
    dedo('pointermove', 2, lugar(b)[0], lugar(b)[1] * 1.4);
    dedo('pointerup', 1, 0, 0);
    dedo('pointerup', 2, 0, 0);
    expect(ancho()).toBeLessThan(eran * 0.9);
    expect([valores(), r.data.vectores[0]!.desde, pasos()]).toEqual([antes, [0, 0], []]);
  }
});

test('a locked region keeps its vectors, whatever asks for a change', () => {
  const antes = structuredClone(r.data.vectores);
  doc.setLocked(['v'], true);
  pulsa(3, 4);
  mueve(1, 1);
  suelta(1, 1);
  r.abreTarjeta('v1');
  r.borra('v1');
  r.agregaVector();
  expect([r.data.vectores, campo('valor')]).toEqual([antes, null]);
  doc.setLocked(['v'], false);
  r.borra('v1');
  expect(r.data.vectores).toHaveLength(1);
});

test('drawn vectors, free names and templates', async () => {
  r.eligeHerramienta('nuevo');
  pulsa(-4, -2);
  mueve(-2, 1);
  suelta(-2, 1);
  expect(r.data.vectores[2]).toMatchObject({ nombre: 'v_1', valor: '[2, 3]', desde: [-4, -2] });
  expect([r.herramienta, r.selId]).toEqual(['sel', 'v3']);
  r.plano!.canvas.focus();
  await userEvent.keyboard('{Delete}');
  expect([r.data.vectores.length, doc.regions.size]).toEqual([2, 2]);
  const otra = doc.add({ type: 'vectores', id: 'o', x: 10, y: 600 }) as VectoresRegion;
  expect(otra.nombreNuevo('F')).toBe('F_3');
  r.aplicaPlantilla('fuerzas');
  expect(r.data.vectores.map((v) => v.nombre)).toEqual(['F_3', 'F_4', 'F_5']);
});

test('what is drawn begins and ends at the tails and tips that are near, and moves none', () => {
  const dibuja = (desde: P2, hasta: P2): unknown => {
    r.eligeHerramienta('nuevo');
    pulsa(...desde);
    mueve(...hasta);
    suelta(...hasta);
    const { valor, desde: cola } = r.data.vectores.at(-1)!;
    return [valor, cola];
  };
  const antes = valores();
  expect(dibuja([0.05, 0.05], [-2, 3])).toEqual(['[-2, 3]', [0, 0]]);
  r.agregaVector({ valor: '[2.37, -1.21] N', desde: [0, 0] });
  expect(dibuja([2.4, -1.2], [3.05, 3.95])).toEqual(['[0,63; 5,21]', [2.37, -1.21]]);
  expect(valores().slice(0, 2)).toEqual(antes);
  // a press alone chooses what is there
  r.eligeHerramienta('nuevo');
  pulsa(-5, 0);
  suelta(-5, 0);
  expect([r.data.vectores.length, r.selId]).toEqual([5, 'v2']);
});

test('moving the plane is no step; a window that a step changed goes back with it', async () => {
  r.plano!.setView({ x0: -3, x1: 20, y0: 3, y1: 4 });
  await vi.waitFor(() => expect(r.data.vista.xmin).toBe(-3));
  expect(pasos()).toEqual([]);
  const antes = r.plano!.getView();
  r.aplicaPlantilla('suma');
  expect(r.plano!.getView().x1).toBeLessThan(antes.x1);
  doc.history.undo();
  expect(r.plano!.getView().x0).toBeCloseTo(antes.x0, 6);
});

test('the card fills each form from the others, and saves when it is confirmed', async () => {
  r.abreTarjeta('v1');
  await userEvent.fill(campo('g'), '90');
  expect([campo('x').value, campo('y').value, campo('texto').value]).toEqual(['0', '5', '5 N∠90°']);
  expect(document.querySelector('.torv-vf-entendi')!.textContent).toContain('(0; 5) N = 5 N∠90° = N 0° E 5 N');
  expect([valores()[0], r.leidos()[0]!.comps]).toEqual(['[3, 4] N', [0, 5]]);
  await userEvent.keyboard('{Escape}');
  expect([campo('g').value, r._previa]).toEqual(['53,13', null]);
  // only what was typed changes: the modulus keeps the digits that its box does not show
  await userEvent.fill(campo('texto'), '3,123456789 N∠30°');
  await userEvent.keyboard('{Enter}');
  await userEvent.fill(campo('u'), 'kN');
  await userEvent.keyboard('{Enter}');
  expect(r._lect.v1).toMatchObject({ unidad: 'kN', modulo: expect.closeTo(3.123457, 5) });
  await userEvent.fill(campo('m'), '-2');
  expect(document.querySelector('.torv-vf-entendi')!.textContent).toContain('no puede ser negativo');
  r.elige('v2');
  expect([r._tarjeta.vid, campo('texto').value]).toEqual(['v2', '5 N∠180°']);
});

test('a number of a vector becomes a slider above, in one step', async () => {
  await r.hazDeslizador('v1', 'angulo', 'θ_1');
  await vi.waitFor(() => expect(r._lect.v1).toMatchObject({ ok: true, deHoja: true }));
  const [deslizador] = [...doc.regions.values()].filter((x) => x.type === 'slider');
  expect([valores()[0], deslizador!.y < r.y, pasos()]).toEqual(['5 N∠θ_1', true, ['Hacer deslizador']]);
  doc.update(deslizador!.id, { value: 0 });
  await vi.waitFor(() => expect(suma()).toBe('[0 N; 0 N]'));
  doc.history.undo();
  doc.history.undo();
  expect([valores()[0], doc.regions.size]).toEqual(['[3, 4] N', 2]);
});

test('what the card cannot take stays there, and why, while another vector turns with a slider', async () => {
  await r.hazDeslizador('v1', 'angulo', 'θ_1');
  r.abreTarjeta('v2');
  await userEvent.fill(campo('m'), '-2');
  doc.update([...doc.regions.values()].find((x) => x.type === 'slider')!.id, { value: 0 });
  await vi.waitFor(() => expect(suma()).toBe('[0 N; 0 N]'));
  expect([campo('m').value, document.querySelector('.torv-vf-entendi')!.textContent]).toEqual([
    '-2',
    expect.stringContaining('no puede ser negativo'),
  ]);
});

test('with the keyboard alone: a vector, the next one, its tip in one step, and the buttons', async () => {
  const tecla = (key: string): boolean =>
    r.el!.dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true, cancelable: true }));
  r.focus();
  // with no vector chosen the arrows move the region
  expect(tecla('ArrowRight')).toBe(true);
  tecla('Enter');
  expect(r.selId).toBe('v1');
  for (const key of ['ArrowRight', 'ArrowRight', 'ArrowDown']) tecla(key);
  await vi.waitFor(() => expect(pasos()).toEqual(['Estirar el vector F_1']), 2000);
  expect(valores()[0]).toBe('[5, 3] N');
  tecla('Tab');
  expect(r.selId).toBe('v2');
  tecla('Tab');
  expect(document.activeElement!.closest('.torv-vec-barra')).not.toBeNull();
});

test('labels are moved with the keys, a run of presses being one step', () => {
  r._rotElegido = 'v:v1';
  const { dx, dy } = corrimientoActual(r._plan, 'v:v1');
  for (let i = 0; i < 3; i++) {
    r.plano!.canvas.dispatchEvent(new KeyboardEvent('keydown', { key: 'ArrowRight', bubbles: true, cancelable: true }));
  }
  expect([r.data.vectores[0]!.etq, pasos()]).toEqual([{ dx: dx + 3, dy }, ['Correr un rótulo con el teclado']]);
  doc.history.undo();
  expect(r.data.vectores[0]!.etq).toBeUndefined();
});

test('a handout shows the vectors without their sum, and not as a strip where a long table leaves little room', async () => {
  /** Height over width of the picture, and whether something of this red is in it. */
  const foto = async (taller: boolean): Promise<{ razon: number; roja: boolean }> => {
    const [bloque] = r.contenido({ taller });
    const imagen = new Image();
    imagen.src = (bloque?.es === 'figura' && bloque.src?.[0]) || '';
    await imagen.decode();
    const { width, height } = imagen;
    const ctx = new OffscreenCanvas(width, height).getContext('2d')!;
    ctx.drawImage(imagen, 0, 0);
    const { data } = ctx.getImageData(0, 0, width, height);
    const roja = data.some((v, i) => i % 4 === 0 && v > 180 && data[i + 1]! < 40 && data[i + 2]! < 40);
    return { razon: height / width, roja };
  };
  r._lienzo.style.cssText = 'flex: none; height: 90px; min-height: 0';
  await vi.waitFor(() => expect(r.plano!.el.clientHeight).toBeLessThan(100));
  doc.update('v', { operaciones: [{ id: 'o1', tipo: 'suma', args: ['v1', 'v2'], nombre: 'R', color: '#cc0000' }] });
  await vi.waitFor(async () => expect((await foto(false)).roja).toBe(true));
  const repartida = await foto(true);
  expect(repartida.roja).toBe(false);
  expect(repartida.razon).toBeGreaterThan(0.45);
});

test('a handout tells of a force that is looked for only where it points', async () => {
  const datos = (taller: boolean): string =>
    r
      .contenido({ taller })
      .flatMap((b) => (b.es === 'datos' ? b.pares.map((p) => p.join(' ')) : []))
      .join('; ');
  const largos = (callada: boolean): number[] => {
    const mide = (): number[] => geometriaDe(r, r._mapa()!).map(({ a, b }) => Math.hypot(b[0] - a[0], b[1] - a[1]));
    return callada ? sinResultados(r, mide) : mide();
  };
  doc.update('v', {
    vectores: r.data.vectores.map((v) =>
      v.id === 'v2' ? { ...v, valor: '73,4214 N∠143°' } : { ...v, valor: '50 N∠30°' },
    ),
    fisica: { plantilla: 'semaforo', incognitas: ['v2'] },
  });
  await vi.waitFor(() => expect(datos(false)).toContain('73,4214'));
  expect(datos(true)).toContain('? N a 143°');
  expect(datos(true)).not.toContain('73');
  const [[dado, buscado], [igual, otro]] = [largos(false), largos(true)];
  expect(buscado! / dado!).toBeCloseTo(1.468, 2);
  expect(otro! / igual!).toBeCloseTo(1, 5);
  // who has to say whether a box slides needs what it stands on
  doc.update('v', { fisica: { plantilla: 'plano', theta: 20, mu: { s: 0.45, k: 0.3 } } });
  await vi.waitFor(() => expect(datos(true)).toMatch(/θ 20°; μs 0,45; μk 0,3$/));
});

test('with the colours of a vector open, and once one is chosen, the keys go on to its field', async () => {
  const valor = document.querySelector<HTMLInputElement>('[data-clave="v1:x"]')!;
  await userEvent.click(valor);
  await userEvent.keyboard('{End}1');
  await userEvent.click(document.querySelector('[data-clave="v1:color"]')!);
  await userEvent.keyboard('2');
  await userEvent.click(document.querySelector('.torv-vt-colores button:not([aria-pressed="true"])')!);
  await userEvent.keyboard('5{Enter}');
  await vi.waitFor(() => expect(valores()[0]).toBe('[3125, 4] N'));
});

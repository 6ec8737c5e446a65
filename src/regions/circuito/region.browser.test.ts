import '../../css/index.css';
import { beforeEach, expect, test, vi } from 'vitest';
import '../../core/evaluador';
import { paraElReloj } from '../../../tools/reloj';
import { Document } from '../../core/documento';
import { el } from '../../kits/dom';
import type { ModeloCircuito, P2 } from '../../math/circuito/comun/tipos';
import { firma } from '../../math/circuito/editor';
import { TORV } from '../../torv';
import { CircuitoRegion } from '.';

let doc: Document;
let r: CircuitoRegion;
let avisos: string[];

const pieza = (id: string, tipo: string, a: P2, b: P2, valor = '', rotulo = '') => ({ id, tipo, a, b, valor, rotulo });
const fotograma = (): Promise<unknown> => new Promise((listo) => requestAnimationFrame(listo));
const pasos = (): string[] => doc.history.pila.map((c) => c.label);
const mensajes = (): string => r.el!.querySelector('.torv-cir-msgs')!.textContent!.replaceAll('\u00a0', ' ');

/** A battery, two resistors and an ammeter; the wire from the ammeter to the battery is missing. */
const CASI = {
  piezas: [
    pieza('p1', 'V', [0, 6], [0, 2], '12 V', 'E_1'),
    pieza('p2', 'R', [4, 0], [8, 0], '2 kΩ', 'R_1'),
    pieza('p3', 'R', [12, 1], [12, 5], '1 kΩ', 'R_2'),
    pieza('p4', 'A', [8, 8], [4, 8], '', 'A1'),
  ],
  cables: [
    {
      id: 'c1',
      pts: [
        [0, 2],
        [0, 0],
        [4, 0],
      ],
    },
    {
      id: 'c2',
      pts: [
        [8, 0],
        [12, 0],
        [12, 1],
      ],
    },
    {
      id: 'c3',
      pts: [
        [12, 5],
        [12, 8],
        [8, 8],
      ],
    },
  ],
  tierras: [{ id: 't1', p: [0, 8] }],
};

async function pon(datos: object): Promise<void> {
  r = doc.add({ type: 'circuito', id: 'c', x: 10, y: 10, ...datos }) as CircuitoRegion;
  doc.recompute();
  doc.history.clear();
  await fotograma();
  await fotograma();
}

beforeEach(() => {
  const papel = el('div', { class: 'torv-layer', style: { position: 'relative', width: '816px', height: '1000px' } });
  document.body.replaceChildren(papel);
  doc = new Document({ layer: papel });
  avisos = [];
  TORV.App = { doc, toast: (t: string) => avisos.push(t) } as unknown as typeof TORV.App;
});

/** A place of the grid on the screen. */
function en([x, y]: P2): { clientX: number; clientY: number } {
  const { left, top } = r.lienzo.getBoundingClientRect();
  const cero = r.enRejilla({ clientX: left, clientY: top });
  const uno = r.enRejilla({ clientX: left + 100, clientY: top + 100 });
  const s = 100 / (uno[0] - cero[0]);
  return { clientX: left + (x - cero[0]) * s, clientY: top + (y - cero[1]) * s };
}

const evento = (tipo: string, p: P2, resto: PointerEventInit = {}): PointerEvent =>
  new PointerEvent(tipo, {
    ...{ bubbles: true, cancelable: true, pointerId: 1, pointerType: 'mouse', isPrimary: true },
    ...en(p),
    ...resto,
  });

function pulsa(p: P2): void {
  const { clientX, clientY } = en(p);
  document.elementFromPoint(clientX, clientY)!.dispatchEvent(evento('pointerdown', p));
}

async function arrastra(desde: P2, hasta: P2, fin = 'pointerup'): Promise<void> {
  pulsa(desde);
  window.dispatchEvent(evento('pointermove', hasta));
  await fotograma();
  window.dispatchEvent(evento(fin, hasta));
  await fotograma();
}

const tecla = (key: string, resto: KeyboardEventInit = {}): boolean =>
  r.el!.dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true, cancelable: true, ...resto }));

test('a wire from terminal to terminal closes the circuit, and its currents are there', async () => {
  await pon(CASI);
  expect(mensajes()).not.toContain('4 mA');
  await arrastra([4, 8], [0, 6]);
  doc.recompute();
  await fotograma();
  expect(r.data.cables.at(-1)!.pts).toEqual([
    [4, 8],
    [0, 8],
    [0, 6],
  ]);
  expect(mensajes()).toContain('I1 (E1) = 4 mA');
  expect(pasos()).toEqual(['Trazar cable']);
});

test.each([
  ['El circuito no tiene tierra', { ...CASI, tierras: [] }],
  ['queda en cortocircuito', { ...CASI, piezas: CASI.piezas.map((p) => (p.tipo === 'R' ? { ...p, tipo: 'A' } : p)) }],
])('the wire that closes a circuit brings its fault, though its tool stays on: «%s»', async (fallo, datos) => {
  await pon(datos);
  r.eligeHerramienta('cable');
  await fotograma();
  expect(mensajes()).not.toContain(fallo);
  await arrastra([4, 8], [0, 6]);
  doc.recompute();
  await fotograma();
  // behind the hint of the tool it would not have room in the foot
  expect([r.herramienta, mensajes()]).toEqual(['cable', expect.stringMatching(`${fallo}.*Cable:`)]);
});

test('the handle of a selected part stretches it, and reaches other parts as a wire', async () => {
  await pon(CASI);
  r.elige([{ k: 'pieza', id: 'p4' }]);
  await fotograma();
  await arrastra([4, 8], [0, 6]);
  expect([r.data.cables.length, r.data.piezas[3]!.b]).toEqual([4, [4, 8]]);
  r.elige([{ k: 'pieza', id: 'p2' }]);
  await fotograma();
  await arrastra([8, 0], [9, 1]);
  expect([r.data.cables.length, r.data.piezas[1]!.b]).toEqual([4, [9, 0]]);
});

test('two fingers that zoom add no corner to a wire that is being drawn press by press; one finger does', async () => {
  await pon(CASI);
  doc.select(['c']);
  const dedo = { pointerType: 'touch' };
  const toca = async (p: P2, dos: boolean): Promise<void> => {
    r.lienzo.dispatchEvent(evento('pointerdown', p, dedo));
    if (dos) r.lienzo.dispatchEvent(evento('pointerdown', p, { ...dedo, pointerId: 2, isPrimary: false }));
    window.dispatchEvent(evento('pointerup', p, dedo));
    await fotograma();
  };
  await toca([4, 8], false);
  expect(r._cableado!.pts).toEqual([[4, 8]]);
  await toca([2, 8], true);
  expect(r._cableado!.pts).toEqual([[4, 8]]);
  await toca([2, 8], false);
  expect(r._cableado!.pts.at(-1)).toEqual([2, 8]);
});

test('a dragged part takes its wires along as one step; a drag that is taken away leaves all as it was', async () => {
  await pon({ ...CASI, w: 390 });
  const antes = JSON.stringify(r.serialize());
  const red = firma(r.data);
  await arrastra([6, 0], [7, 2], 'pointercancel');
  expect([JSON.stringify(r.serialize()), pasos(), r._previa]).toEqual([antes, [], null]);
  await arrastra([5, 0], [6, 2]);
  expect([r.data.piezas[1]!.a, firma(r.data), pasos()]).toEqual([[5, 2], red, ['Mover en el circuito']]);
  await arrastra([12, 3], [13, 3]);
  expect([r.data.piezas[2]!.a, firma(r.data)]).toEqual([[13, 1], red]);
  doc.history.undo();
  doc.history.undo();
  expect(JSON.stringify(r.serialize())).toBe(antes);
});

test('a saved circuit comes back byte for byte, and what a file holds is drawn as text', async () => {
  const malo = '"><img src=x onerror=alert(1)>';
  await pon({ ...CASI, piezas: [pieza('p1', 'R', [0, 0], [4, 0], malo, malo)], textos: [{ p: [2, 3], texto: malo }] });
  expect(r.el!.querySelector('img')).toBeNull();
  const guardado = JSON.stringify(r.serialize());
  expect(JSON.stringify(new CircuitoRegion(doc, JSON.parse(guardado)).serialize())).toBe(guardado);
});

test('with the keyboard alone: a part, its place, a copy and back', async () => {
  await pon({});
  r.eligeHerramienta('R');
  tecla('Enter');
  await fotograma();
  const [x, y] = r.data.piezas[0]!.a;
  tecla('ArrowRight');
  tecla('ArrowDown', { shiftKey: true });
  expect(r.data.piezas[0]!.a).toEqual([x + 1, y + 4]);
  tecla('c', { ctrlKey: true });
  tecla('v', { ctrlKey: true });
  expect(r.data.piezas.map((p) => p.id)).toEqual(['p1', 'p2']);
  expect(r.sels).toEqual([{ k: 'pieza', id: 'p2' }]);
  tecla('Delete');
  expect(r.data.piezas).toHaveLength(1);
  // with nothing selected the key means the whole region, and belongs to the sheet
  expect(tecla('Delete')).toBe(true);
});

test('with the keyboard alone: a wire from a chosen part, with a corner, to the ground', async () => {
  await pon(CASI);
  r.elige([{ k: 'pieza', id: 'p4' }]);
  for (const key of ['c', 'Enter', 'ArrowLeft', 'ArrowLeft', 'Enter']) tecla(key);
  expect([r._cableado?.pts.at(-1), pasos()]).toEqual([[2, 8], []]);
  for (let i = 0; i < 20 && String(r._cableado!.hasta) !== '0,8'; i++) tecla('Tab');
  tecla('Enter');
  expect([r._cableado, pasos(), r.data.cables.at(-1)!.pts]).toEqual([
    null,
    ['Trazar cable'],
    [
      [4, 8],
      [0, 8],
    ],
  ]);
});

test('the first alternating source changes the analysis in the same step, and says so', async () => {
  await pon({ ...CASI, analisis: { w: '1000 rad/s' } });
  r.agregaPieza('sV', [20, 6], [20, 2]);
  expect([r.data.analisis.modo, pasos().length, avisos[0]]).toEqual(['ca', 1, expect.stringContaining('alterna (CA')]);
  doc.history.undo();
  expect([r.data.analisis.modo, r.data.piezas.length]).toEqual(['cc', 4]);
});

test('the keyboard alone reaches the buttons above the drawing', async () => {
  const pulsa = (key: string) => r.el!.dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true }));
  const enLaBarra = (): boolean => document.activeElement!.closest('.torv-cir-barra') !== null;
  await pon({});
  pulsa('Enter');
  expect(enLaBarra()).toBe(true);
  doc.remove('c');
  await pon({ piezas: CASI.piezas.slice(0, 2) });
  pulsa('Enter');
  pulsa('Tab');
  expect([r.sel?.id, enLaBarra()]).toEqual(['p2', false]);
  pulsa('Tab');
  expect(enLaBarra()).toBe(true);
});

test('at rest the drawing has the whole frame; tools come to who works on it, and nothing drawn moves for them', async () => {
  const barra = (): HTMLElement => r.el!.querySelector('.torv-cir-barra')!;
  const seVe = (): boolean => barra().checkVisibility();
  const sitio = (): number => r.el!.querySelector('[data-k=pieza][data-id=p2]')!.getBoundingClientRect().top;
  await pon({});
  expect(seVe()).toBe(true);
  doc.remove('c');
  await pon({ ...CASI, h: 460 });
  doc.select([]);
  await expect.poll(seVe).toBe(false);
  const antes = sitio();
  pulsa([6, 0]);
  await fotograma();
  expect([seVe(), sitio()]).toEqual([false, antes]);
  window.dispatchEvent(evento('pointerup', [6, 0]));
  await expect.poll(seVe).toBe(true);
  expect(Math.abs(sitio() - antes)).toBeLessThan(2);
});

test('while a value moves, the foot holds what is seen of it; on paper, and once it rests, all of it', async () => {
  const N = 60;
  const resistores = Array.from({ length: N }, (_, i) => pieza(`r${i}`, 'R', [4 * i, 0], [4 * i, 4], '1 kΩ'));
  const con = (v: number) => ({ piezas: [pieza('v', 'V', [4 * N, 4], [4 * N, 0], `${v} V`), ...resistores] });
  const cables = [0, 4].map((y) => ({ id: `c${y}`, pts: Array.from({ length: N + 1 }, (_, i) => [4 * i, y]) }));
  await pon({ w: 400, ...con(12), cables, tierras: [{ id: 't', p: [0, 4] }], vista: { resultados: true } });
  const cuantas = (mA: number): number => mensajes().split(`= ${mA} mA`).length - 1;
  await expect.poll(() => cuantas(12)).toBe(N);
  const mueve = async (v: number): Promise<void> => {
    r.commit(con(v) as Partial<ModeloCircuito>);
    doc.recompute();
    await expect.poll(() => cuantas(v)).toBeGreaterThan(0);
  };
  // however long a busy machine takes from one value to the next, the hand has not rested
  paraElReloj();
  const reloj = vi.spyOn(performance, 'now').mockReturnValue(performance.now());
  await mueve(13);
  await mueve(14);
  reloj.mockRestore();
  expect(cuantas(14)).toBeLessThan(N);
  const vuelve = r.muestraPapel();
  expect(cuantas(14)).toBe(N);
  vuelve();
  await mueve(15);
  await vi.waitFor(() => expect(cuantas(15)).toBe(N));
});

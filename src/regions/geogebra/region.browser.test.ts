/*
 * Tests the region in a live page without running GeoGebra. The test plays the viewer: dice sends
 * messages as the frame would, and dicho collects what the region says back. Opening follows the
 * real order, with hola first and listo after it, since the region ignores changes before then.
 */
import '../../core/evaluador';
import '../../css/base.css';
import '../base/incrustada.css';
import '../base/marco.css';
import { beforeEach, expect, test, vi } from 'vitest';
import { Document } from '../../core/documento';
import { el } from '../../kits/dom';
import type { AlVisor, DelVisor } from '../../math/documentos/geogebra/mensajes';
import { TORV } from '../../torv';
import type { GeoGebraRegion } from '.';
import '.';

let doc: Document;
let r: GeoGebraRegion;
let dicho: AlVisor[];

beforeEach(() => {
  const papel = el('div', { style: { position: 'relative', width: '800px', height: '600px' } });
  document.body.replaceChildren(papel);
  doc = new Document({ layer: papel });
  TORV.App = { toast: vi.fn() } as unknown as typeof TORV.App;
  r = doc.add({ type: 'geogebra', x: 0, y: 60, w: 600, h: 400 }) as GeoGebraRegion;
});

const construccion = (x: string): string => `UEsDB${x.repeat(30)}`;
/**
 * The first step is the one that added the region, so it is left out.
 */
const pasos = (): string[] => doc.history.pila.map((c) => c.label).slice(1);

/** Stands for the page in the frame. */
function dice(m: DelVisor): void {
  // Conversa drops messages whose source is not this frame's window or that lack the mark, so both
  // are imitated.
  const source = r.el!.querySelector('iframe')!.contentWindow;
  window.dispatchEvent(new MessageEvent('message', { source, data: { torv: 'ggb', ...m } }));
}
/**
 * Answers must carry the number of the latest question, or the region discards them.
 */
const ultima = (): number => dicho.flatMap((m) => (m.tipo === 'pide' ? m.n : [])).at(-1)!;
const responde = (n: number, x: string): void => dice({ tipo: 'estado', n, ggb: construccion(x), png: 'AAAA' });

async function abre(): Promise<void> {
  r.abreApp('3d');
  const marco = r.el!.querySelector('iframe')!;
  // The frame gets its address once the region has been seen, which may come after the call.
  await vi.waitFor(() => expect(marco.getAttribute('src')).toContain('visor-geogebra.html'));
  dicho = [];
  // what is sent does not need to arrive
  vi.spyOn((r as unknown as { conversa: { manda(m: AlVisor): void } }).conversa, 'manda').mockImplementation(
    (m) => void dicho.push(m),
  );
  dice({ tipo: 'hola' });
}

test('a construction is opened, kept with its picture, and each change of the user is a step', async () => {
  await abre();
  expect(dicho[0]).toMatchObject({ tipo: 'abre', app: '3d', ggb: null, material: null });
  dice({ tipo: 'cambio' });
  // Nothing was asked: a change that comes before listo makes no question.
  expect(dicho.length).toBe(1);
  dice({ tipo: 'listo', app: '3d', n: 0 });
  // A blank construction has nothing saved, so listo itself asks for it and A becomes a step of
  // its own.
  responde(ultima(), 'A');
  dice({ tipo: 'cambio' });
  responde(ultima(), 'B');
  expect([r.data.ggb, r.data.foto]).toEqual([construccion('B'), 'data:image/png;base64,AAAA']);
  expect(pasos()).toEqual(['GeoGebra en blanco', 'Guardar el material de GeoGebra', 'Cambio en GeoGebra']);
});

test('an answer about the construction before does not take the place of the one just chosen', async () => {
  await abre();
  dice({ tipo: 'listo', app: '3d', n: 0 });
  const vieja = ultima();
  await r.abreArchivo(new File([new Uint8Array([0x50, 0x4b, 3, 4, ...Array(20).fill(7)])], 'mia.ggb'));
  const { ggb } = r.data;
  responde(vieja, 'C');
  // Choosing a file raises the number twice, in alCambiar and again in carga, so the next number
  // is stale too.
  responde(vieja + 1, 'C');
  expect([r.data.ggb, r.data.archivo]).toEqual([ggb, 'mia.ggb']);
});

test('many changes of a heavy construction do not fill the memory', async () => {
  await abre();
  dice({ tipo: 'listo', app: '3d', n: 0 });
  // About 9 million characters each: four steps make 36 million and fit under the limit of 40, a
  // fifth would make 45.
  const pesada = (x: string): string => `UEsDB${x.repeat(9e6)}`;
  for (const x of 'ABCDEFGH') {
    dice({ tipo: 'cambio' });
    dice({ tipo: 'estado', n: ultima(), ggb: pesada(x), png: null });
  }
  // The five steps are the blank one, A, B, C and H; from E on, each new one took the place of the
  // last.
  expect([r.data.ggb === pesada('H'), pasos().length]).toEqual([true, 5]);
  doc.history.undo();
  // D to G are gone from the history, so undoing H lands on C.
  expect(r.data.ggb === pesada('C')).toBe(true);
});

test('numbers and points go both ways; what is missing is told and stops nothing else', async () => {
  doc.add({ type: 'geogebra', x: 0, y: 0 });
  await abre();
  dice({ tipo: 'listo', app: '3d', n: 2 });
  // B is never reported and m is not defined, so one link fails in each direction while the others
  // work.
  r.commit({
    publica: [
      { ggb: 'A', hoja: 'P' },
      { ggb: 'α', hoja: 'α' },
      { ggb: 'B', hoja: 'Q' },
    ],
    recibe: [{ hoja: 'm', ggb: 'k' }],
  });
  dice({ tipo: 'valores', v: { A: [1, 2], α: 0.5 } });
  // Published as α and read as alpha, which checks that aliases are published too.
  const vale = (n: string): unknown => (doc.graph.evalAt([900, 0], n) as { si?: number }).si;
  await vi.waitFor(() => expect(vale('alpha')).toBe(0.5));
  const pie = r.el!.querySelector('.torv-ggb-pie')!;
  expect(pie.textContent).toContain('GeoGebra no tiene un número ni un punto llamado «B».');
  expect(pie.textContent).toContain('«m» no está definida en la hoja');
});

import { beforeEach, expect, test, vi } from 'vitest';
import '../../../core/evaluador';
import '../../../css/index.css';
import '../../../math/circuito/ecuaciones';
import '../../../math/circuito/hoja';
import '../../../math/circuito/resultados';
import '../../../math/formulas/latex';
import { Document, type RegionRecord } from '../../../core/documento';
import { el } from '../../../kits/dom';
import type { CircuitoRegion } from '../../circuito';
import '../../circuito';
import { escribeEcuaciones } from '../../circuito/hoja/ecuaciones';
import { escribeResultados } from '../../circuito/hoja/resultados';
import '../../math';
import '../../plot';
import '../../text';
import type { VectoresRegion } from '../../vectores';
import '../../vectores';
import '../../vectores/fisica';
import { escribe } from '../../vectores/fisica/ordenes/escribe';
import { aplicaPlantilla } from '../../vectores/fisica/ordenes/plantilla';
import '../../vectores/operar';
import { escribe as escribeOperaciones } from '../../vectores/operar/escribe';

const pieza = (id: string, tipo: string, a: number[], b: number[], valor: string) => ({ id, tipo, a, b, valor });
const CIRCUITO = {
  type: 'circuito',
  piezas: [pieza('p1', 'V', [0, 6], [0, 2], '10 V'), pieza('p2', 'R', [0, 2], [8, 2], '1 kΩ')],
  cables: [
    {
      id: 'c1',
      pts: [
        [8, 2],
        [8, 6],
        [0, 6],
      ],
    },
  ],
  tierras: [{ id: 't1', p: [0, 6] }],
};
const VECTORES = {
  type: 'vectores',
  vectores: [{ id: 'v1', nombre: 'F_1', valor: '[3, 4] N', desde: [0, 0] }],
  operaciones: [{ id: 'o1', tipo: 'escalar', args: [2, 'v1'], color: '#123456' }],
};
const resistencia = (r: CircuitoRegion, valor: string): void =>
  r._guarda({ ...r.modelo, piezas: r.modelo.piezas.map((p) => (p.tipo === 'R' ? { ...p, valor } : p)) });

interface Caso {
  region: RegionRecord;
  escribe(r: never): unknown;
  /** What the lines follow, or do not speak of. */
  sigue(r: never): void;
  cambia(r: never): void;
  /** Of a line, before and after. */
  dice: [antes: string, despues: string];
}
const CASOS: Record<string, Caso> = {
  'a solved circuit': {
    region: CIRCUITO,
    escribe: (r: CircuitoRegion) => escribeResultados(r, null),
    sigue(r: CircuitoRegion) {
      const piezas = [...r.modelo.piezas, pieza('p3', 'Vm', [0, 2], [0, 6], '')];
      r._guarda({ ...r.modelo, piezas, tierras: [{ id: 't1', p: [8, 6] }] } as typeof r.modelo);
      resistencia(r, '1000 Ω');
    },
    cambia: (r: CircuitoRegion) => resistencia(r, '5 kΩ'),
    dice: ['1\\,\\mathrm{kΩ}', '5\\,\\mathrm{kΩ}'],
  },
  'the equations of a circuit': {
    region: CIRCUITO,
    escribe: (r: CircuitoRegion) => escribeEcuaciones(r, 'mallas', true),
    sigue: (r: CircuitoRegion) => r.cambiaVista({ resultados: false }),
    cambia: (r: CircuitoRegion) => resistencia(r, '5 kΩ'),
    dice: ['1\\,\\mathrm{kΩ}', '5\\,\\mathrm{kΩ}'],
  },
  'a solved incline, which has more to check once the body slides': {
    region: { type: 'vectores' },
    escribe(r: VectoresRegion) {
      aplicaPlantilla(r, 'plano');
      r.cambiaModelo({ fisica: { ...r.data.fisica!, theta: 20 } });
      return escribe(r);
    },
    sigue(r: VectoresRegion) {
      r.cambiaVector('v1', { valor: '[0; -50] N' });
      r.cambiaModelo({ fisica: { ...r.data.fisica!, izquierda: true } });
    },
    cambia: (r: VectoresRegion) => r.cambiaModelo({ fisica: { ...r.data.fisica!, theta: 40 } }),
    dice: ['20\\degree', '40\\degree'],
  },
  'an operation with vectors': {
    region: VECTORES,
    escribe: (r: VectoresRegion) => escribeOperaciones(r),
    sigue: (r: VectoresRegion) => r.cambiaVector('v1', { valor: '[5, 1] N' }),
    cambia: (r: VectoresRegion) => r.ponOperaciones([{ ...r.data.operaciones[0]!, args: [3, 'v1'] }]),
    dice: ['2\\cdot', '3\\cdot'],
  },
};

let doc: Document;
const pon = (regions: RegionRecord[]): void => doc.load({ formato: 'torv-1', title: '', meta: {}, regions });
const boton = (): HTMLElement | null => document.querySelector('.torv-copias button:not([hidden])');
const marcadas = (): number => document.querySelectorAll('.torv-de-antes').length;
const formulas = (): string => [...doc.regions.values()].map((r) => (r.type === 'math' ? r.data.latex : '')).join('\n');
const hasta = (fn: () => void): Promise<void> => vi.waitFor(fn, { timeout: 20_000 });
const reposa = (): Promise<unknown> => new Promise((listo) => setTimeout(listo, 400));

beforeEach(() => {
  const papel = el('div', { class: 'torv-layer', style: { position: 'relative', width: '816px', height: '3000px' } });
  document.body.replaceChildren(papel);
  doc = new Document({ layer: papel });
});

test.each(Object.entries(CASOS))('%s tells that it is of before, and is written anew in one step', async (_, caso) => {
  const {
    region,
    escribe,
    sigue,
    cambia,
    dice: [antes, despues],
  } = caso;
  pon([
    { id: 'r', x: 10, y: 10, ...region },
    { type: 'math', id: 'm', x: 10, y: 700, latex: 'q\\coloneq 1' },
  ]);
  const r = doc.regions.get('r') as never;
  await hasta(() => expect((r as VectoresRegion).lastResult).not.toBeNull());
  await escribe(r);
  sigue(r);
  await reposa();
  expect([formulas().includes(antes), marcadas(), boton()]).toEqual([true, 0, null]);
  cambia(r);
  await hasta(() => expect(boton()).not.toBeNull());
  const [cuantos, lineas] = [doc.history.pila.length, marcadas()];
  expect(lineas).toBe(doc.regions.size - 2);
  // nobody sees yet that it has been pressed
  const pulsado = boton()!;
  pulsado.click();
  pulsado.click();
  await hasta(() => expect([formulas().includes(despues), marcadas(), boton()]).toEqual([true, 0, null]));
  expect([formulas().includes(antes), doc.history.pila.length]).toEqual([false, cuantos + 1]);
  const escritas = [...doc.regions.values()].filter((x) => x.id !== 'r' && x.id !== 'm');
  expect(doc.regions.get('m')!.y).toBeGreaterThan(Math.max(...escritas.map((x) => x.y)));
  doc.history.undo();
  await hasta(() => expect([formulas().includes(antes), marcadas()]).toEqual([true, lineas]));
});

test('no picture of the sheet says so, what somebody has changed or added there stays, and a duplicate or a file that is opened again knows as much', async () => {
  pon([{ id: 'r', x: 10, y: 10, ...CIRCUITO }]);
  await hasta(() => expect((doc.regions.get('r') as CircuitoRegion).evaluado.res?.ok).toBe(true));
  await escribeResultados(doc.regions.get('r') as CircuitoRegion, { impedancias: true, verificacion: true });
  const escritas = [...doc.regions.values()].filter((x) => x.id !== 'r');
  const linea = escritas.find((x) => `${x.data.latex}`.includes('kΩ'))!;
  const texto = escritas.find((x) => x.type === 'text')!;
  resistencia(doc.regions.get('r') as CircuitoRegion, '5 kΩ');
  await hasta(() => expect(boton()).not.toBeNull());
  const seVe = (): string[] => [getComputedStyle(texto.body!).opacity, getComputedStyle(texto.el!, '::after').content];
  expect(seVe()).toEqual(['0.6', '"Valores de antes"']);
  document.body.classList.add('torv-calco');
  expect(seVe()).toEqual(['1', 'none']);
  document.body.classList.remove('torv-calco');
  for (const [cambia, siguenMarcadas] of [
    [() => doc.update(texto.id, { html: '<p>Con mis palabras</p>' }), escritas.length],
    [() => doc.remove(texto.id), escritas.length - 1],
    [() => doc.add({ type: 'math', x: 500, y: linea.y, latex: 'u\\coloneq 1' }), escritas.length],
    // whoever writes the new value there is right by now
    [() => doc.update(linea.id, { latex: 'Z_{1}\\coloneq 5\\,\\mathrm{kΩ}' }), 0],
  ] as const) {
    cambia();
    await hasta(() => expect([boton(), marcadas()]).toEqual([null, siguenMarcadas]));
    doc.history.undo();
    await hasta(() => expect([boton() !== null, marcadas()]).toEqual([true, escritas.length]));
  }
  pon(JSON.parse(JSON.stringify(doc.serialize())).regions);
  await hasta(() => expect([boton() !== null, marcadas()]).toEqual([true, escritas.length]));
  const { id: _, ...copia } = doc.regions.get('r')!.serialize();
  doc.remove('r');
  doc.add({ ...copia, y: 900 } as RegionRecord);
  await reposa();
  expect([boton(), marcadas()]).toEqual([null, 0]);
});

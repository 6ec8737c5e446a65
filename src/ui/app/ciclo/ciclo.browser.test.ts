import { afterEach, beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { Document } from '../../../core/documento';
import { BaseRegion } from '../../../regions/base';
import { DibujoRegion } from '../../../regions/dibujo';
import { TORV } from '../../../torv';
import '../../storage';
import type { Aplicacion } from '../app';
import { asienta, autosaveTick, cambiaHoja, confirmaVersion, confirmDiscard, markDirty } from '.';

Document.register('escrita', BaseRegion as never);

let avisos: string[];
let preguntas: string[];
let app: Aplicacion;
const { Storage } = TORV;

const hoja = (regions: object[], resto = {}) =>
  ({ formato: 'torv-1', title: 't', meta: {}, regions, ...resto }) as unknown as Parameters<typeof cambiaHoja>[1];
const UNA = [{ type: 'escrita', id: 'a' }];

beforeEach(() => {
  [avisos, preguntas] = [[], []];
  const doc = new Document();
  app = {
    doc,
    sheet: { els: { canvas: document.body } },
    _cambios: 0,
    _cargas: 0,
    _fallosAuto: 0,
    _dirty: false,
    _sinArchivo: false,
    _guardando: null,
    _lastSaved: null,
    _sesion: '',
    _pintaSucio: () => {},
    _updateStatus: () => {},
    _afterLoad: () => {},
    markDirty: () => markDirty(app),
    toast: (texto: string) => void avisos.push(texto),
    confirm: async (texto: string) => preguntas.push(texto) > 0,
  } as unknown as Aplicacion;
  doc.on('change', () => !doc.cargando && markDirty(app));
  cambiaHoja(app, hoja(UNA));
});
afterEach(() => vi.restoreAllMocks());

const escribe = (texto: string): void => {
  (app.doc.regions.get('a') as BaseRegion).escribe({ texto });
};

test('what is being typed is saved; what changes during the write stays to be saved', async () => {
  const guarda = vi.spyOn(Storage!, 'autosave').mockImplementation(async (doc) => {
    expect(doc.regions.get('a')!.data.texto).toBe('uno');
    return true;
  });
  expect([await autosaveTick(app), guarda.mock.calls.length]).toEqual([true, 0]);
  escribe('uno');
  const escritura = autosaveTick(app);
  expect(autosaveTick(app)).toBe(escritura);
  markDirty(app);
  expect([await escritura, app._dirty, app._lastSaved]).toEqual([true, true, expect.any(Number)]);
  await autosaveTick(app);
  expect([app._dirty, guarda.mock.calls.length]).toEqual([false, 2]);
});

test('of a drawing’s label that is still being written a save takes what there is, and in the end it is one step', () => {
  TORV.App = app as unknown as typeof TORV.App;
  onTestFinished(() => void delete TORV.App);
  const alConfirmar = (texto: string): void => void app.doc.add({ type: 'escrita', texto });
  DibujoRegion.abreEditorTexto({ x: 0, y: 0, alConfirmar });
  const campo = document.querySelector<HTMLInputElement>('.torv-dib-campo')!;
  const hay = () => [
    app.doc
      .serialize()
      .regions.slice(1)
      .map((r) => r.texto),
    app.doc.history.pila.length,
  ];
  for (const texto of ['F', 'F_1']) {
    campo.value = texto;
    asienta(app);
    expect([hay(), campo.isConnected]).toEqual([[[texto], 1], true]);
  }
  // something that was playing comes to its end
  app.doc.add({ type: 'escrita', texto: 'otro paso' });
  campo.value = 'F_12';
  DibujoRegion.cierraEditorTexto();
  expect([hay(), campo.isConnected]).toEqual([[['otro paso', 'F_12'], 2], false]);
});

test('an empty sheet has nothing to save and no time of saving', async () => {
  cambiaHoja(app, hoja([]));
  markDirty(app);
  expect([await autosaveTick(app), app._dirty, app._lastSaved]).toEqual([true, false, null]);
});

test('a write that fails leaves the sheet unsaved, is told once it lasts, and then nothing is promised', async () => {
  vi.spyOn(Storage!, 'autosave').mockResolvedValue(null);
  markDirty(app);
  for (let i = 0; i < 4; i++) expect(await autosaveTick(app)).toBe(false);
  expect([app._dirty, app._lastSaved, avisos.length]).toEqual([true, null, 1]);
  expect(await confirmDiscard(app, '¿Abrir?')).toBe(true);
  expect(preguntas[0]).toMatch(/^¿Abrir\? .*se perderían/);
});

test('the sheet that leaves is stored with what was being typed, and says nothing of the one that comes', async () => {
  let llega = (_: true): void => {};
  const guarda = vi.spyOn(Storage!, 'autosave');
  guarda.mockImplementationOnce(
    () =>
      new Promise((listo) => {
        llega = listo;
      }),
  );
  escribe('uno');
  const lenta = autosaveTick(app);
  const antes = app._sesion;
  escribe('dos');
  guarda.mockImplementationOnce(async (doc, sesion) => {
    expect([doc.regions.get('a')!.data.texto, sesion]).toEqual(['dos', antes]);
    return true;
  });
  cambiaHoja(app, hoja(UNA), { sucia: true, sinArchivo: true });
  llega(true);
  await lenta;
  expect([guarda.mock.calls.length, app._dirty, app._lastSaved, app._sesion !== antes]).toEqual([2, true, null, true]);
});

test.each([
  ['auto_deayer', true],
  [`auto_${'a'.repeat(55)}`, true],
  [`auto_${'a'.repeat(56)}`, false],
  ['auto_a/b', false],
])('the session %s goes on: %s', (sesion, sigue) => {
  cambiaHoja(app, hoja(UNA), { sesion });
  expect(app._sesion === sesion).toBe(sigue);
  expect(app._sesion).toMatch(/^auto_[\w-]{1,55}$/);
});

test('a sheet of a newer version says so, and asks once before it is written over', async () => {
  vi.stubGlobal('TORV_VERSION', '1.9.0');
  cambiaHoja(app, hoja(UNA, { version: '1.124.0', recortes: ['el título', 'b', 'c'] }));
  expect(avisos).toEqual([
    expect.stringMatching(/^Al abrir se recortó algo demasiado largo: el título \(y 2 cosas más\)\./),
    expect.stringMatching(/^Esta hoja se hizo con Torvaly 1\.124\.0 y aquí tiene la 1\.9\.0\./),
  ]);
  expect([await confirmaVersion(app), await confirmaVersion(app), preguntas.length]).toEqual([true, true, 1]);
  cambiaHoja(app, hoja(UNA, { version: '1.8.9' }));
  expect([await confirmaVersion(app), preguntas.length]).toEqual([true, 1]);
  vi.unstubAllGlobals();
});

import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { segundos } from '../../../tools/calma.mjs';
import { Document, type Documento, type Hoja } from '../../core/documento';
import { prefs } from '../../kits/dom';
import { BaseRegion } from '../../regions/base';
import { alPedir, registra, TORV } from '../../torv';
import { Storage } from '.';
import { junta } from './listado';

class Libro extends BaseRegion {
  static porReferencia = ['libro'];
}
Document.register('libro', Libro as never);
Document.register('nota', BaseRegion as never);

const FOTO = `data:image/png;base64,${'A'.repeat(1_200_000)}`;

const documento = (title: string, ...regions: object[]) => {
  const hoja = { formato: 'torv-1', title, meta: {}, regions } as unknown as Hoja;
  return { title, serialize: () => hoja } as unknown as Documento;
};
const formula = (latex: string) => ({ type: 'math', x: 0, y: 0, latex });
const lista = async () => (await Storage.autoguardados()).map((a) => [a.donde, a.title, a.regiones, a.resumen]);
const borra = () =>
  new Promise((listo) => {
    const pedido = indexedDB.deleteDatabase('torvaly');
    pedido.onsuccess = listo;
    pedido.onerror = listo;
  });

beforeEach(async () => {
  prefs.borra('torv-respaldo');
  await borra();
  vi.spyOn(console, 'warn').mockImplementation(() => {});
});
afterEach(() => {
  vi.restoreAllMocks();
  vi.useRealTimers();
});

test('an autosave is listed with what it says and comes back whole; an empty sheet writes over nothing', async () => {
  const doc = documento('Ondas', formula('v\\coloneq 3'), { type: 'image', x: 0, y: 9, src: FOTO });
  expect(await Storage.autosave(doc, 'auto_a')).toBe(true);
  expect(await Storage.autosave(documento('Ondas'), 'auto_a')).toBe('vacia');
  expect(await lista()).toEqual([['navegador', 'Ondas', 2, 'v := 3']]);
  const hoja = await Storage.cargaAutoguardado((await Storage.autoguardados())[0]!);
  expect(hoja!.regions.map((r) => r.src ?? r.latex)).toEqual(['v\\coloneq 3', FOTO]);
});

test('what changes after the call does not reach the copy', async () => {
  const doc = new Document();
  doc.add({ type: 'nota', id: 'n', texto: 'uno', lista: [1] });
  doc.meta.regla = { primera: 1 };
  const escritura = Storage.autosave(doc, 'auto_b');
  Object.assign(doc.meta.regla as object, { primera: 2 });
  doc.update('n', { texto: 'dos' });
  await escritura;
  const hoja = (await Storage.cargaAutoguardado((await Storage.autoguardados())[0]!))!;
  expect([hoja.regions[0]!.texto, hoja.meta.regla]).toMatchObject(['uno', { primera: 1 }]);
});

test('a big sheet is written in turns with the page, and never over a newer copy', async () => {
  const doc = new Document();
  const celda = { t: 'a«"b', vacia: undefined, lista: [undefined, 1.5, []] };
  doc.add({ type: 'libro', libro: { celdas: Array.from({ length: 300_000 }, (_, v) => ({ v })), hojas: {}, celda } });
  let turnos = 0;
  const cuenta = setInterval(() => turnos++);
  const espera = globalThis.setTimeout;
  // a busy page: the new copy is there long before the old one ends; and a store that takes its time on a busy machine
  let pausa = 60;
  vi.spyOn(globalThis, 'setTimeout').mockImplementation(((fn: () => void, ms = pausa) =>
    espera(fn, ms < 1000 ? ms : segundos(ms / 1000))) as never);
  const vieja = Storage.autosave(doc, 'auto_t');
  doc.remove([...doc.regions.keys()]);
  doc.add({ type: 'nota', texto: 'nueva' });
  expect([await Storage.autosave(doc, 'auto_t'), await vieja]).toEqual([true, true]);
  pausa = 0;
  // without the emergency copy, which would answer for the store
  prefs.borra('torv-respaldo');
  const abre = async () => (await Storage.cargaAutoguardado((await Storage.autoguardados())[0]!))!.regions;
  expect((await abre())[0]!.texto).toBe('nueva');
  doc.history.undo();
  doc.history.undo();
  turnos = 0;
  await Storage.autosave(doc, 'auto_t');
  clearInterval(cuenta);
  expect(turnos).toBeGreaterThan(3);
  const [{ libro }] = (await abre()) as unknown as [{ libro: { celdas: unknown[]; celda: unknown } }];
  expect([libro.celdas.length, libro.celda]).toEqual([300_000, { t: 'a«"b', lista: [null, 1.5, []] }]);
});

test('what a type only replaces is written without copies, and the emergency copy does without it when it is heavy', async () => {
  const doc = new Document();
  const libro = { celdas: Array.from({ length: 200_000 }, (_, i) => ({ v: i })) };
  doc.add({ type: 'libro', id: 'l', libro, nombre: 'Notas' });
  doc.add({ type: 'nota', texto: 'x'.repeat(30_000) });
  expect(doc.serialize().regions[0]!.libro).toBe(libro);
  const respaldo = () => JSON.parse(prefs.lee('torv-respaldo')!);
  await Storage.autosave(doc, 'auto_c');
  const [l, nota] = respaldo().regions;
  expect([l.nombre, l.libro, nota.texto.length, respaldo().otrasQuitadas]).toEqual(['Notas', undefined, 30_000, 1]);
  const leida = (await Storage.cargaAutoguardado((await Storage.autoguardados())[0]!))!;
  expect(leida.regions[0]).toMatchObject({ nombre: 'Notas', libro });
  doc.update('l', { libro: { celdas: Array(9000).fill({ v: 1 }) } });
  await Storage.autosave(doc, 'auto_c');
  expect(respaldo().regions[0].libro.celdas).toHaveLength(9000);
});

test.each([
  [
    'full',
    () =>
      vi.spyOn(IDBObjectStore.prototype, 'put').mockImplementation(() => {
        throw new DOMException('', 'QuotaExceededError');
      }),
  ],
  [
    'forbidden',
    () =>
      vi.spyOn(IDBDatabase.prototype, 'transaction').mockImplementation(() => {
        throw new Error('no');
      }),
  ],
])('a store that is %s is told, and the emergency copy is there without the heavy pictures', async (_, rompe) => {
  rompe();
  const doc = documento('Fotos', formula('x=1'), { type: 'image', x: 0, y: 9, src: FOTO });
  expect(await Storage.autosave(doc, 'auto_c')).toBeNull();
  const [copia] = await Storage.autoguardados();
  expect(copia).toMatchObject({ donde: 'respaldo', sesion: 'auto_c', regiones: 2, imagenesQuitadas: 1 });
  expect((await Storage.cargaAutoguardado(copia!))!.regions.map((r) => r.src ?? r.latex)).toEqual(['x=1', '']);
});

test('what only the emergency copy holds is kept, with the heavy parts of the copy before, whatever is written next', async () => {
  const foto = { type: 'image', id: 'f', x: 0, y: 9, src: FOTO };
  await Storage.autosave(documento('Fotos', formula('x=1'), foto), 'auto_c');
  const guarda = vi.spyOn(IDBObjectStore.prototype, 'put').mockImplementation(() => {
    throw new DOMException('', 'AbortError');
  });
  const guardada = Date.now();
  await vi.waitFor(() => expect(Date.now()).toBeGreaterThan(guardada), { interval: 1 });
  await Storage.autosave(documento('Fotos', formula('x=2'), foto), 'auto_c');
  guarda.mockRestore();
  expect(await lista()).toEqual([['navegador', 'Fotos', 2, 'x=2']]);
  await Storage.autosave(documento('Otra', formula('y=1')), 'auto_d');
  const copia = (await Storage.autoguardados()).find((a) => a.id === 'auto_c');
  expect((await Storage.cargaAutoguardado(copia!))!.regions.map((r) => r.src ?? r.latex)).toEqual(['x=2', FOTO]);
});

test('a store that does not answer gives nothing after four seconds, and is tried again', async () => {
  vi.useFakeTimers();
  const abre = vi.spyOn(indexedDB, 'open').mockReturnValue({} as IDBOpenDBRequest);
  // the connection of the tests before this one is gone
  indexedDB.deleteDatabase('torvaly');
  await vi.waitFor(async () => {
    const escritura = Storage.autosave(documento('t', formula('1')), 'auto_d');
    await vi.advanceTimersByTimeAsync(4000);
    expect(await escritura).toBeNull();
  });
  abre.mockRestore();
  vi.useRealTimers();
  expect(await Storage.autosave(documento('t', formula('1')), 'auto_d')).toBe(true);
});

test('each session once, as its newest copy; the emergency copy when the store is behind it', () => {
  const item = (donde: 'navegador' | 'disco' | 'recuperada' | 'respaldo', id: string, saved: number, resto = {}) => ({
    id,
    title: id,
    saved,
    regiones: 1,
    donde,
    ...resto,
  });
  const items = [
    item('navegador', 'auto_1', 5000, { resumen: 'v := 3' }),
    item('disco', 'auto_1', 6000),
    item('recuperada', 'auto_1', 100),
  ];
  const respaldo = (saved: number) => item('respaldo', 'respaldo', saved, { sesion: 'auto_1' });
  const visto = (saved: number) => junta(items, respaldo(saved)).map((a) => [a.donde, a.resumen]);
  expect(visto(6000)).toEqual([
    ['disco', 'v := 3'],
    ['recuperada', undefined],
  ]);
  expect(visto(6001)[0]).toEqual(['respaldo', undefined]);
});

test('no sheet goes while there is room, and the newest stands first though the clock was set back', async () => {
  for (let i = 0; i < 35; i++) await Storage.autosave(documento(`${i}`, formula('x')), `auto_${i}`);
  const reloj = vi.spyOn(Date, 'now').mockReturnValue(Date.now() - 3_600_000);
  await Storage.autosave(documento('última', formula('x')), 'auto_u');
  expect((await lista()).map(([, titulo]) => titulo).slice(0, 3)).toEqual(['última', '34', '33']);
  expect(await lista()).toHaveLength(36);
  reloj.mockRestore();
});

test('without room only copies go that are in a file too, or over a year old, and never the sheet being written', async () => {
  const hoy = Date.now();
  const hace = (dias: number) => vi.spyOn(Date, 'now').mockReturnValue(hoy - dias * 86_400_000);
  const guarda = (sesion: string, enArchivo = false) =>
    Storage.autosave(documento(sesion, formula('x')), sesion, { enArchivo });
  hace(400);
  for (const sesion of ['auto_vieja', 'auto_esta']) await guarda(sesion);
  hace(300);
  await guarda('auto_suelta');
  await guarda('auto_guardada', true);
  vi.mocked(Date.now).mockRestore();
  expect(await Storage.prescindibles('auto_esta')).toEqual([]);
  const lleno = vi.spyOn(IDBObjectStore.prototype, 'put').mockImplementation(() => {
    throw new DOMException('', 'QuotaExceededError');
  });
  expect(await guarda('auto_esta')).toBeNull();
  lleno.mockRestore();
  expect(await Storage.hazSitio('auto_esta')).toBe(true);
  expect((await lista()).map(([, titulo]) => titulo).toSorted()).toEqual(['auto_esta', 'auto_suelta']);
});

test('who clears what the browser keeps is heard', async () => {
  const alPerder = vi.fn();
  Storage.siSePierde(alPerder);
  await Storage.autosave(documento('a', formula('x')), 'auto_a');
  await borra();
  expect(alPerder).toHaveBeenCalledOnce();
});

test('recent files: the newest twelve, each file once; a handle that cannot be stored is left out', async () => {
  for (let i = 1; i <= 13; i++) await Storage.addRecent({ id: `r${i}`, title: `t${i}`, ruta: `C:/${i}`, saved: i });
  await Storage.addRecent({ id: 'renombrada', title: 'otra', ruta: 'C:/13', saved: 14 });
  const handle = { isSameEntry: async () => false } as unknown as FileSystemFileHandle;
  await Storage.addRecent({ id: 'h', title: 'con archivo', handle });
  const recientes = await Storage.recents();
  expect(recientes.map((r) => r.id)).toEqual([
    'h',
    'renombrada',
    ...[12, 11, 10, 9, 8, 7, 6, 5, 4, 3].map((i) => `r${i}`),
  ]);
  expect(recientes[0]).not.toHaveProperty('handle');
});

test('a named copy opens only for its own sheet', async () => {
  const id = Storage.idDeCopia('t', 'a.torv');
  await Storage.saveNamed(documento('t', formula('a')), 'auto_1', 'a.torv');
  await Storage.saveNamed(documento('t', formula('b')), 'auto_2');
  expect((await Storage.loadNamed(id, 'auto_1'))!.regions[0]!.latex).toBe('a');
  expect(await Storage.loadNamed(id, 'auto_2')).toBeNull();
  expect(await Storage.loadNamed(Storage.idDeCopia('otro'))).toBeNull();
});

test('a text is cleaned as its sheet is read, though what cleans it comes after the start', async () => {
  alPedir({ sanitizeHTML: async () => registra('sanitizeHTML', (html) => html.replace('sucio', 'limpio')) });
  const doc = documento('t', { type: 'text', x: 0, y: 0, html: 'sucio' });
  await Promise.all([Storage.autosave(doc, 'auto_t'), Storage.saveNamed(doc)]);
  const [copia] = await Storage.autoguardados();
  for (const lee of [
    () => Storage.leeTexto(Storage.textoDeHoja(doc)),
    () => Storage.cargaAutoguardado(copia!),
    () => Storage.loadNamed(Storage.idDeCopia('t')),
  ]) {
    delete TORV.sanitizeHTML;
    expect((await lee())!.regions[0]!.html).toBe('limpio');
  }
  delete TORV.sanitizeHTML;
});

test.each([
  [undefined, 'No se eligió ningún archivo.'],
  [{ size: 60 * 2 ** 20 }, 'El archivo es demasiado grande (más de 50 MB).'],
  [new File([], 'a.torv'), /^El archivo está vacío/],
  [{ size: 9, arrayBuffer: () => Promise.reject(new Error('disco')) }, 'No se pudo leer el archivo.'],
  [new File([new Uint8Array([0x7b, 0x22, 0xe1, 0x22, 0x7d])], 'a.torv'), 'El archivo no está en UTF-8'],
])('a file that cannot be read is refused in words: %o', (file, mensaje) =>
  expect(Storage.readFile(file as File)).rejects.toThrow(mensaje),
);

test.each([
  ['1.124.0', '1.9.0', 1],
  ['1.2', '1.2.0', 0],
  ['1.2.3', '2.0.0', -1],
  ['x', '1.0.0', 0],
])('version %s against %s: %d', (a, b, r) => expect(Storage.comparaVersiones(a, b)).toBe(r));

const enAnchas = (texto: string): Uint8Array<ArrayBuffer> =>
  new Uint8Array(Uint16Array.from(`\uFEFF${texto}`, (l) => l.charCodeAt(0)).buffer);
const enAnsi = (texto: string): Uint8Array<ArrayBuffer> => Uint8Array.from(texto, (l) => l.charCodeAt(0));
const enUtf8 = (texto: string): Uint8Array<ArrayBuffer> => new TextEncoder().encode(texto);

test.each([
  ['with a mark', (t: string) => enUtf8(`\uFEFF${t}`), false],
  ['in letters of two bytes', enAnchas, false],
  ['with zeros behind it', (t: string) => enUtf8(`${t}${'\0'.repeat(900)}`), false],
  ['in the letters of an old program', enAnsi, true],
  ['cut off', (t: string) => enUtf8(t.slice(0, -9)), true],
  ['with a byte that is no letter', (t: string) => enUtf8(t).map((b, i) => (i === 9 ? 0xff : b)), true],
])('a file %s is read, and said to be damaged only when something may be missing', async (_, escribe, danada) => {
  const hoja = {
    formato: 'torv-1',
    title: 'Año',
    meta: {},
    regions: [{ type: 'nota', y: 1, locked: false, texto: 'ñ' }],
  };
  const leida = await Storage.readFile(new File([escribe(JSON.stringify({ ...hoja, version: '1.0.0' }))], 'a.torv'));
  expect([leida.title, leida.regions[0]!.texto, Boolean(leida.danada), leida.omitidas > 0]).toEqual([
    'Año',
    'ñ',
    danada,
    danada,
  ]);
});

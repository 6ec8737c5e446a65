import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { Documento, Enlazado } from '../../core/documento';
import { TORV } from '../../torv';
import type { Aplicacion } from '../app';
import '../storage';
import { Archivo } from '.';

type Selector = () => Promise<FileSystemFileHandle>;
const pagina = globalThis as { showSaveFilePicker?: Selector };

let avisos: string[];
let preguntas: string[];
let respuesta: unknown;
let bajados: string[];
let hoja: { title: string; regions: object[] };

/** What saving asks of the application. */
const app = {
  doc: {
    get title() {
      return hoja.title;
    },
    asienta: () => {},
    get regions() {
      return new Map(hoja.regions.entries());
    },
    serialize: () => ({ formato: 'torv-1', meta: {}, ...hoja }),
  } as unknown as Documento,
  toast: (texto: string) => void avisos.push(texto),
  modal: async ({ title = '' }) => {
    preguntas.push(title);
    return respuesta;
  },
  confirmaVersionAntesDeGuardar: async () => true,
  _confirmDiscard: async () => true,
  _pintaSucio: () => {},
  _updateStatus: () => {},
  _updateSaved: () => {},
  cambiaHoja(nueva: typeof hoja, { origen }: { origen?: Enlazado }) {
    hoja = nueva;
    app._cargas++;
    app._cambios = 0;
    app._sinArchivo = false;
    Archivo.vincula(origen ?? null);
  },
  edita(latex: string) {
    hoja = { ...hoja, regions: [{ type: 'math', latex }] };
    app._cambios++;
    app._sinArchivo = true;
  },
  _sesion: 'auto_x',
  _cambios: 0,
  _cargas: 1,
  _sinArchivo: false,
  _lastSaved: null as number | null,
};

/** A real file of the browser's own disk. */
async function archivo(nombre: string, texto = ''): Promise<FileSystemFileHandle> {
  const handle = await (await navigator.storage.getDirectory()).getFileHandle(nombre, { create: true });
  const flujo = await handle.createWritable();
  await flujo.write(texto);
  await flujo.close();
  return handle;
}
const escrito = async (handle: FileSystemFileHandle) => (await handle.getFile()).text();
const formulaDe = async (handle: FileSystemFileHandle) => JSON.parse(await escrito(handle)).regions[0].latex;

beforeEach(() => {
  [avisos, preguntas, bajados, respuesta] = [[], [], [], null];
  hoja = { title: 'Caída libre', regions: [] };
  Object.assign(app, { _cambios: 0, _sinArchivo: false, _lastSaved: null });
  Archivo.init(app as unknown as Aplicacion);
  Archivo.vincula(null);
  vi.spyOn(HTMLAnchorElement.prototype, 'click').mockImplementation(function (this: HTMLAnchorElement) {
    bajados.push(this.download);
  });
});
afterEach(() => {
  vi.restoreAllMocks();
  delete pagina.showSaveFilePicker;
});

test('saved in a chosen file, then in place, then opened again: the same sheet', async () => {
  const handle = await archivo('a.torv');
  pagina.showSaveFilePicker = async () => handle;
  app.edita('v=1');
  expect(await Archivo.guardar()).toBe(true);
  expect([app._sinArchivo, Archivo.actual?.nombre, avisos]).toEqual([
    false,
    'a.torv',
    ['Guardado «a.torv» en tu equipo.'],
  ]);
  delete pagina.showSaveFilePicker;
  app.edita('v=2');
  await Archivo.guardar();
  app.edita('v=3');
  expect(await Archivo.abreFile(await handle.getFile(), handle)).toBe(true);
  expect([hoja.regions, bajados]).toEqual([[expect.objectContaining({ latex: 'v=2' })], []]);
});

test('an autosaved sheet goes on in its file, and what was written there since is not lost', async () => {
  const handle = await archivo('sigue.torv');
  pagina.showSaveFilePicker = async () => handle;
  app.edita('v=1');
  await Archivo.guardar();
  const { Storage } = TORV;
  const suyos = async () => (await Storage!.recents()).filter((r) => r.nombre === 'sigue.torv');
  await vi.waitFor(async () => expect(await suyos()).toHaveLength(1));
  const busca = (saved: number) =>
    Archivo.archivoDe({ id: app._sesion, saved }, Storage!.validate(JSON.stringify(app.doc.serialize())));
  expect(await busca(0)).toMatchObject({ origen: { nombre: 'sigue.torv' }, entera: true });
  app.edita('v=2');
  // an older copy would undo what the file has
  expect(await busca(0)).toBeNull();
  const { origen, entera } = (await busca(Date.now()))!;
  expect(entera).toBe(false);
  Archivo.vincula(origen);
  await archivo('sigue.torv', 'de otro');
  expect([await Archivo.guardar(), preguntas, await escrito(handle)]).toEqual([
    false,
    ['El archivo cambió'],
    'de otro',
  ]);
});

test('a file with something that could not be read is not written over', async () => {
  const texto = JSON.stringify({ formato: 'torv-1', title: 'T', regions: [{ type: 'math', latex: 'a' }, 'dañada'] });
  const handle = await archivo('danada.torv', texto);
  expect(await Archivo.abreFile(await handle.getFile(), handle)).toBe(true);
  expect(avisos.at(-1)).toMatch(/^1 región no se pudo cargar .*Lo de origen sigue entero/);
  app.edita('b');
  await Archivo.guardar();
  expect([await escrito(handle), bajados]).toEqual([texto, ['t.torv']]);
});

test('what changes during a slow write stays unsaved; a second request waits for no turn', async () => {
  const handle = await archivo('b.torv');
  Archivo.vincula({ nombre: 'b.torv', handle });
  app.edita('antes');
  const escritura = Archivo.guardar();
  expect(await Archivo.guardar()).toBe(false);
  app.edita('durante');
  expect(await escritura).toBe(true);
  expect([await formulaDe(handle), app._sinArchivo]).toEqual(['antes', true]);
});

test('a sheet opened during a write is not linked to the file of the one before', async () => {
  const handle = await archivo('c.torv');
  Archivo.vincula({ nombre: 'c.torv', handle });
  app.edita('vieja');
  const escritura = Archivo.guardar();
  app.cambiaHoja({ title: 'Nueva', regions: [] }, {});
  app.edita('nueva');
  await escritura;
  expect([await formulaDe(handle), Archivo.actual, app._sinArchivo, app._lastSaved]).toEqual([
    'vieja',
    null,
    true,
    null,
  ]);
});

test.each([
  [null, false, 'de la otra'],
  ['reemplaza', true, 'mía'],
])('a file that another window saved is written over only when the user says so: %s', async (dice, guardada, queda) => {
  const texto = (latex: string) => JSON.stringify({ formato: 'torv-1', meta: {}, regions: [{ type: 'math', latex }] });
  const handle = await archivo('d.torv', texto('de antes'));
  await Archivo.abreFile(await handle.getFile(), handle);
  const { lastModified } = await handle.getFile();
  // written within the same moment it would look untouched
  await vi.waitFor(async () => {
    await archivo('d.torv', texto('de la otra'));
    expect((await handle.getFile()).lastModified).toBeGreaterThan(lastModified);
  });
  app.edita('mía');
  respuesta = dice;
  expect(await Archivo.guardar()).toBe(guardada);
  expect([preguntas, await formulaDe(handle), app._sinArchivo]).toEqual([['El archivo cambió'], queda, !guardada]);
});

/** A file that behaves as its test says. */
const falso = (resto: object) => ({ name: 'f.torv', ...resto }) as unknown as FileSystemFileHandle;
const flujo =
  (resto = {}) =>
  async () => ({ write: async () => {}, close: async () => {}, abort: async () => {}, ...resto });
const lleno = async () => {
  throw new DOMException('no queda espacio', 'QuotaExceededError');
};

test.each([
  [
    'arrives empty',
    { createWritable: flujo(), getFile: async () => new File([], 'f') },
    /No se pudo guardar: el archivo «f.torv» quedó vacío/,
  ],
  ['arrives cut', { createWritable: flujo(), getFile: async () => new File(['{'], 'f') }, /quedó incompleto/],
  ['finds the disk full', { createWritable: flujo({ write: lleno }) }, /No se pudo guardar: no queda espacio/],
])('a write that %s is never shown as saved', async (_, handle, aviso) => {
  pagina.showSaveFilePicker = async () => falso(handle);
  app.edita('v');
  expect(await Archivo.guardar()).toBe(false);
  expect([avisos, app._sinArchivo, Archivo.actual]).toEqual([[expect.stringMatching(aviso)], true, null]);
});

test('without permission to write, the sheet is downloaded and no longer linked', async () => {
  const handle = falso({ queryPermission: async () => 'prompt', requestPermission: async () => 'denied' });
  Archivo.vincula({ nombre: 'f.torv', handle });
  app.edita('v');
  expect(await Archivo.guardar()).toBe(true);
  expect([bajados, Archivo.actual, app._sinArchivo]).toEqual([['caida-libre.torv'], null, false]);
  expect(avisos[0]).toMatch(/^No se pudo escribir en «f.torv»: .+ Se descarga una copia\.$/);
});

test.each([
  ['closed by the user', 'AbortError', false, []],
  ['refused by the browser', 'SecurityError', true, ['caida-libre.torv']],
])('a picker that is %s', async (_, name, guardada, bajadas) => {
  pagina.showSaveFilePicker = () => Promise.reject(new DOMException('', name));
  app.edita('v');
  expect([await Archivo.guardarComo(), bajados, app._sinArchivo]).toEqual([guardada, bajadas, !guardada]);
});

test('a recent file that is gone or damaged opens from its copy, and never from that of another sheet', async () => {
  const handle = await archivo('e.torv');
  pagina.showSaveFilePicker = async () => handle;
  app.edita('copia');
  await Archivo.guardar();
  const { Storage } = await import('../storage');
  const entrada = await vi.waitFor(async () => {
    const [primera] = await Storage.recents();
    expect(primera?.nombre).toBe('e.torv');
    return primera!;
  });
  await archivo('e.torv', '{"formato":');
  hoja = { title: 'otra', regions: [] };
  expect(await Archivo.abrirReciente(entrada)).toBe(true);
  expect([hoja.regions, avisos.at(-2)]).toEqual([
    [expect.objectContaining({ latex: 'copia' })],
    expect.stringMatching(/^«e.torv»: El archivo no es un JSON válido. Se intenta abrir la copia/),
  ]);
  await (await navigator.storage.getDirectory()).removeEntry('e.torv');
  hoja = { title: 'otra', regions: [] };
  expect(await Archivo.abrirReciente({ ...entrada, title: 'Otra cosa' })).toBe(false);
  expect(avisos.at(-1)).toMatch(/es de «Caída libre», no de «Otra cosa»/);
  expect(await Archivo.abrirReciente(entrada)).toBe(true);
  expect([hoja.regions, Archivo.actual]).toEqual([[expect.objectContaining({ latex: 'copia' })], null]);
});

test('where no file can be written, a recent sheet opens as it was last downloaded', async () => {
  const { Storage } = await import('../storage');
  await Archivo.abreFile(new File([Storage.textoDeHoja(app.doc)], 'tarea.torv'));
  const entrada = await vi.waitFor(async () => {
    const suya = (await Storage.recents()).find((r) => r.nombre === 'tarea.torv');
    expect(suya).toBeDefined();
    return suya!;
  });
  app.edita('resuelta');
  await Archivo.guardar();
  await vi.waitFor(async () => {
    const copia = await Storage.loadNamed(entrada.id, entrada.sesion);
    expect(copia?.regions).toEqual([expect.objectContaining({ latex: 'resuelta' })]);
  });
});

test('inside the desktop shell files are written by their path, and its answers are told', async () => {
  const respuestas: object[] = [];
  const pedidas: Record<string, unknown>[] = [];
  const contesta = async (que: unknown) => {
    pedidas.push(que as Record<string, unknown>);
    return respuestas.shift();
  };
  let abreDelSistema = (_: object): void => {};
  vi.stubGlobal('TORV_ESCRITORIO', {
    guardarArchivo: contesta,
    leerArchivo: contesta,
    alAbrir: (fn: typeof abreDelSistema) => {
      abreDelSistema = fn;
    },
  });
  Archivo.init(app as unknown as Aplicacion);
  app.edita('v');
  respuestas.push(
    { ok: false, cancelado: true },
    { ok: false, error: 'disco lleno' },
    { ok: true, nombre: 'a.torv', ruta: 'C:/a.torv' },
  );
  expect([await Archivo.guardar(), await Archivo.guardar(), app._sinArchivo]).toEqual([false, false, true]);
  expect(avisos).toEqual(['No se pudo guardar: disco lleno']);
  expect([await Archivo.guardar(), avisos.at(-1)]).toEqual([true, 'Guardado «a.torv» en C:/a.torv.']);
  respuestas.push({ ok: true, nombre: 'a.torv', ruta: 'C:/a.torv' });
  await Archivo.guardar();
  expect(pedidas.map((p) => [p.preguntar, p.ruta])).toEqual([
    ...Array(3).fill([true, undefined]),
    [false, 'C:/a.torv'],
  ]);

  abreDelSistema({ texto: '', nombre: 'vacia.torv', ruta: 'C:/vacia.torv' });
  await vi.waitFor(() => expect(avisos.at(-1)).toMatch(/^No se pudo abrir «vacia.torv»: El archivo está vacío/));
  respuestas.push({ ok: false, noEsta: true });
  await Archivo.abrirReciente({ id: 'no está', title: 'x', nombre: 'x.torv', ruta: 'C:/x.torv' });
  expect(avisos.at(-1)).toBe('No se encontró ese documento.');
  vi.unstubAllGlobals();
});

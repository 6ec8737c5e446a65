const DB = 'torvaly';
const VER = 2;
const LIMITE = 4000;
/** What lists need of a sheet. Its keys are read without the sheet, which may hold megabytes of pictures. */
const FICHA = ['saved', 'title', 'regiones', 'resumen'];

export type Almacen = 'docs' | 'recientes';

let abriendo: Promise<IDBDatabase | null> | null = null;
let alPerder = (): void => {};
let lleno = false;

/** Calls `fn` when all that was stored is gone: the browser's data were cleared while the page is open. */
export const siSePierde = (fn: () => void): void => void (alPerder = fn);

/** Whether the last write found no room. */
export const faltaSitio = (): boolean => lleno;

/** The database; null when the browser has none, refuses it or does not answer in time. */
function open(): Promise<IDBDatabase | null> {
  abriendo ??= abre();
  return abriendo;
}

/** The next operation opens the database again. What this connection was still writing it may finish. */
function olvida(db?: IDBDatabase): void {
  abriendo = null;
  db?.close();
}

function prepara(pedido: IDBOpenDBRequest): void {
  const { result: db, transaction } = pedido;
  for (const nombre of ['docs', 'recientes'] satisfies Almacen[]) {
    if (!db.objectStoreNames.contains(nombre)) db.createObjectStore(nombre, { keyPath: 'id' });
  }
  const docs = transaction!.objectStore('docs');
  if (!docs.indexNames.contains('ficha')) docs.createIndex('ficha', FICHA);
}

function abre(): Promise<IDBDatabase | null> {
  return new Promise((resuelve) => {
    let tarde = false;
    const reloj = setTimeout(() => {
      console.warn('IndexedDB no respondió a tiempo: se sigue sin autoguardado');
      tarde = true;
      olvida();
      resuelve(null);
    }, LIMITE);
    const sin = (aviso: string): void => {
      clearTimeout(reloj);
      console.warn(aviso);
      resuelve(null);
    };
    try {
      // Where storage is forbidden, naming it is already an error.
      const pedido = indexedDB.open(DB, VER);
      pedido.onupgradeneeded = () => prepara(pedido);
      pedido.onsuccess = () => {
        const db = pedido.result;
        if (tarde) {
          db.close();
          return;
        }
        clearTimeout(reloj);
        // Another tab with a newer version must not wait for this one.
        db.onversionchange = ({ newVersion }) => {
          olvida(db);
          if (newVersion === null) alPerder();
        };
        db.onclose = () => {
          olvida();
          alPerder();
        };
        resuelve(db);
      };
      pedido.onerror = () => sin('IndexedDB no disponible');
      pedido.onblocked = () => sin('IndexedDB bloqueada por otra pestaña');
    } catch {
      sin('IndexedDB no disponible');
    }
  });
}

/**
 * One request in a transaction of its own. The result is the request's, true when it gives none, and null when the
 * store could not do it; it never fails.
 */
async function tx<T>(
  almacen: Almacen,
  modo: IDBTransactionMode,
  fn: (s: IDBObjectStore) => IDBRequest<T>,
): Promise<T | true | null> {
  const db = await open();
  if (!db) return null;
  return new Promise((resuelve) => {
    const reloj = setTimeout(() => {
      console.warn(`IndexedDB: la operación «${almacen}» no respondió; se sigue sin almacén`);
      olvida(db);
      resuelve(null);
    }, LIMITE);
    const falla = (error: unknown): void => {
      clearTimeout(reloj);
      lleno ||= error instanceof DOMException && error.name === 'QuotaExceededError';
      console.warn('Storage', error);
      resuelve(null);
    };
    try {
      const transaccion = db.transaction(almacen, modo);
      const pedido = fn(transaccion.objectStore(almacen));
      // A page that is closing is not there any more to let the write end by itself.
      if (modo === 'readwrite') transaccion.commit?.();
      transaccion.oncomplete = () => {
        clearTimeout(reloj);
        if (modo === 'readwrite') lleno = false;
        resuelve(pedido.result ?? true);
      };
      transaccion.onerror = () => falla(transaccion.error);
      transaccion.onabort = () => falla(transaccion.error);
    } catch (error) {
      falla(error);
    }
  });
}

export async function all<T>(almacen: Almacen): Promise<T[]> {
  const todo = await tx(almacen, 'readonly', (s) => s.getAll());
  return Array.isArray(todo) ? (todo as T[]) : [];
}

export async function get<T>(almacen: Almacen, id: string): Promise<T | null> {
  const uno = await tx(almacen, 'readonly', (s) => s.get(id));
  return uno === true ? null : (uno as T | null);
}

/** Whether the record was written. */
export const put = async (almacen: Almacen, registro: object): Promise<boolean> =>
  (await tx(almacen, 'readwrite', (s) => s.put(registro))) !== null;

export const del = async (almacen: Almacen, id: string): Promise<boolean> =>
  (await tx(almacen, 'readwrite', (s) => s.delete(id))) !== null;

export interface Ficha {
  id: string;
  saved: number;
  title: string;
  regiones: number;
  resumen: string;
}

/**
 * When something was stored, for putting the newest first. What seems to come from the future was written before the clock
 * was set back: it is older than all that was written since.
 */
export const antiguedad = (saved = 0, ahora = Date.now()): number => (saved > ahora ? saved - 1e15 : saved);

/** Every stored sheet, newest first, without reading any. */
export async function fichas(): Promise<Ficha[]> {
  const lista: Ficha[] = [];
  await tx('docs', 'readonly', (s) => {
    const pedido = s.index('ficha').openKeyCursor(null, 'prev');
    pedido.onsuccess = () => {
      const cursor = pedido.result;
      if (!cursor) return;
      const [saved, title, regiones, resumen] = cursor.key as [number, string, number, string];
      lista.push({ id: String(cursor.primaryKey), saved, title, regiones, resumen });
      cursor.continue();
    };
    return pedido;
  });
  const ahora = Date.now();
  return lista.toSorted((a, b) => antiguedad(b.saved, ahora) - antiguedad(a.saved, ahora));
}

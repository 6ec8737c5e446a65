const DB = 'torvaly';
const VER = 1;
const LIMITE = 4000;

export type Almacen = 'docs' | 'recientes';

let abriendo: Promise<IDBDatabase | null> | null = null;

/** The database; null when the browser has none, refuses it or does not answer in time. */
export function open(): Promise<IDBDatabase | null> {
  abriendo ??= new Promise((resuelve) => {
    if (typeof indexedDB === 'undefined') {
      resuelve(null);
      return;
    }
    const reloj = setTimeout(() => {
      console.warn('IndexedDB no respondió a tiempo: se sigue sin autoguardado');
      abriendo = null;
      resuelve(null);
    }, LIMITE);
    const acaba = (db: IDBDatabase | null, aviso?: string): void => {
      clearTimeout(reloj);
      if (aviso) console.warn(aviso);
      resuelve(db);
    };
    try {
      const pedido = indexedDB.open(DB, VER);
      pedido.onupgradeneeded = () => {
        for (const nombre of ['docs', 'recientes'] satisfies Almacen[]) {
          const { result } = pedido;
          if (!result.objectStoreNames.contains(nombre)) result.createObjectStore(nombre, { keyPath: 'id' });
        }
      };
      pedido.onsuccess = () => {
        const db = pedido.result;
        // Another tab with a newer version must not wait for this one.
        db.onversionchange = () => {
          db.close();
          abriendo = null;
        };
        db.onclose = () => {
          abriendo = null;
        };
        acaba(db);
      };
      pedido.onerror = () => acaba(null, 'IndexedDB no disponible');
      pedido.onblocked = () => acaba(null, 'IndexedDB bloqueada por otra pestaña');
    } catch {
      acaba(null, 'IndexedDB no disponible');
    }
  });
  return abriendo;
}

/**
 * One request in a transaction of its own. The result is the request's, true when it gives none, and null when the
 * store could not do it; it never fails.
 */
export async function tx<T>(
  almacen: Almacen,
  modo: IDBTransactionMode,
  fn: (s: IDBObjectStore) => IDBRequest<T>,
): Promise<T | true | null> {
  const db = await open();
  if (!db) return null;
  return new Promise((resuelve) => {
    const reloj = setTimeout(() => {
      console.warn(`IndexedDB: la operación «${almacen}» no respondió; se sigue sin almacén`);
      abriendo = null;
      resuelve(null);
    }, LIMITE);
    const falla = (error: unknown): void => {
      clearTimeout(reloj);
      console.warn('Storage', error);
      resuelve(null);
    };
    try {
      const transaccion = db.transaction(almacen, modo);
      const pedido = fn(transaccion.objectStore(almacen));
      transaccion.oncomplete = () => {
        clearTimeout(reloj);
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

/** Keeps the newest records among those that `cuentan`. */
export async function poda(
  almacen: Almacen,
  maximo: number,
  cuentan: (r: { id: string }) => boolean = () => true,
): Promise<void> {
  const registros = (await all<{ id: string; saved?: number }>(almacen)).filter(cuentan);
  const viejos = registros.toSorted((a, b) => (b.saved ?? 0) - (a.saved ?? 0)).slice(maximo);
  await Promise.all(viejos.map((r) => del(almacen, r.id)));
}

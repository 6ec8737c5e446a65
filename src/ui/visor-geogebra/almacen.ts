/** Inside a frame of another site the browser may refuse to store anything, and GeoGebra stops when it does. */
function deMentira(): Storage {
  const datos = new Map<string, string>();
  return {
    get length() {
      return datos.size;
    },
    clear: () => datos.clear(),
    getItem: (k) => datos.get(k) ?? null,
    key: (i) => [...datos.keys()][i] ?? null,
    removeItem: (k) => void datos.delete(k),
    setItem: (k, v) => void datos.set(k, String(v)),
  };
}

export function aseguraAlmacen(): void {
  for (const nombre of ['localStorage', 'sessionStorage'] as const) {
    try {
      window[nombre].getItem('');
    } catch {
      Object.defineProperty(window, nombre, { configurable: true, value: deMentira() });
    }
  }
}

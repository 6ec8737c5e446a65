/** The browser's key-value storage. Never throws: where it is missing, full or forbidden, nothing is kept. */
export const prefs = {
  lee(clave: string): string | null {
    try {
      return localStorage.getItem(clave);
    } catch {
      return null;
    }
  },

  /** False when it could not be stored. */
  guarda(clave: string, valor: string): boolean {
    try {
      localStorage.setItem(clave, valor);
      return true;
    } catch {
      return false;
    }
  },

  borra(clave: string): void {
    try {
      localStorage.removeItem(clave);
    } catch {
      // nothing is kept there
    }
  },

  /** A record stored with `guardaDatos`; null when there is none or it is damaged. Its shape is the caller's to check. */
  leeDatos(clave: string): unknown {
    try {
      return JSON.parse(prefs.lee(clave) ?? 'null');
    } catch {
      return null;
    }
  },

  guardaDatos: (clave: string, datos: unknown): boolean => prefs.guarda(clave, JSON.stringify(datos)),
};

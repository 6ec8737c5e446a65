import type { Curva, Valores } from './tipos';

/** The values that a curve is drawn with: whole where they count something, and within their bounds. */
export function parametros(c: Curva, dados: Readonly<Record<string, unknown>> = {}): Valores {
  return Object.fromEntries(
    c.params.map(({ k, def, min, max, paso }) => {
      const dado = dados[k];
      // A blank text would count as 0.
      const v = dado === null || String(dado).trim() === '' ? Number.NaN : Number(dado);
      const x = Number.isFinite(v) ? v : def;
      return [k, Math.min(max, Math.max(min, paso >= 1 ? Math.round(x) : x))];
    }),
  );
}

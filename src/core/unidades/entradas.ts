import { type ClaveDim, D } from './dimension';
import { BASE, MULTIPLOS_INFO, NUNCA, PREFIJOS, PROHIBIDOS } from './tabla';
import type { EntradaUnidad } from './tipos';

const TILDE: Record<string, string> = { a: 'á', e: 'é', i: 'í', o: 'ó', u: 'ú' };

/** "kilo" and "pascal" give "kilopascal"; before "metro" the prefix takes the accent. */
const nombrePrefijado = (prefijo: string, base: string): string =>
  (base.endsWith('metro') ? prefijo.replace(/[aeiou](?=[^aeiou]*$)/, (v) => TILDE[v]!) : prefijo) + base;

/** A prefix before a unit, as an entry of its own. */
export const conPrefijo = (
  [prefijo, factor, nombre]: (typeof PREFIJOS)[number],
  base: EntradaUnidad,
  sym = prefijo + base.sym,
): EntradaUnidad => ({
  sym,
  dim: base.dim,
  factor: base.factor * factor,
  offset: 0,
  nombre: nombrePrefijado(nombre, base.nombre),
  prefijable: false,
  prefijado: true,
});

function construye(): Map<string, EntradaUnidad> {
  const reg = new Map<string, EntradaUnidad>();
  const bases = BASE.map(([sym, dim, factor, nombre, prefijable = false, offset = 0]): EntradaUnidad => {
    const entrada = { sym, dim: D[dim], factor, offset, nombre, prefijable, prefijado: false };
    reg.set(sym, entrada);
    return entrada;
  });
  for (const base of bases) {
    if (!base.prefijable) continue;
    for (const prefijo of PREFIJOS) {
      const sym = prefijo[0] + base.sym;
      if (!reg.has(sym) && !NUNCA.has(sym)) reg.set(sym, conPrefijo(prefijo, base));
    }
  }
  for (const sym of PROHIBIDOS) if (reg.get(sym)?.prefijado) reg.delete(sym);
  const multiplo = (sym: string, dim: ClaveDim, factor: number, nombre: string): void => {
    reg.set(sym, { sym, dim: D[dim], factor, offset: 0, nombre, prefijable: false, prefijado: true });
  };
  multiplo('hPa', 'presion', 100, 'hectopascal');
  multiplo('mK', 'temperatura', 1e-3, 'milikelvin');
  multiplo('uK', 'temperatura', 1e-6, 'microkelvin');
  for (const [prefijo, nombre, factor, bit] of MULTIPLOS_INFO) {
    multiplo(`${prefijo}B`, 'info', 8 * factor, `${nombre}byte`);
    if (bit) multiplo(`${prefijo}bit`, 'info', factor, `${nombre}bit`);
  }
  return reg;
}

/** Every unit by its symbol. */
export const REG: ReadonlyMap<string, EntradaUnidad> = construye();

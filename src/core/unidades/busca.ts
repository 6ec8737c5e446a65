import { pelado } from '../comun/texto';
import { dimIsZero, dimKey, dimName, siTexto } from './dimension';
import { REG } from './entradas';
import { familiaDe, unidadesDe } from './familias';
import { cifras, format } from './formato';
import { parseUnit, resolveSym } from './lee';
import { type Dim, type EntradaUnidad, Quantity, Unit } from './tipos';

export interface Sugerencia {
  /** As the registry writes it: "m/s^2". */
  sym: string;
  /** As it is typed into a formula: "Pa*s". */
  escribir: string;
  nombre: string;
  factor: number;
  offset: number;
}

const intenta = (texto: string): Unit | null => {
  try {
    return parseUnit(texto);
  } catch {
    return null;
  }
};

function dimensionDe(x: Dim | Quantity | Unit | string | null | undefined): Dim | null {
  if (x instanceof Quantity || x instanceof Unit) return x.dim;
  if (typeof x === 'string') return intenta(x)?.dim ?? null;
  return Array.isArray(x) ? x : null;
}

/** The units usually offered for a dimension; base units when it has none of its own. */
export function sugerencias(x: Dim | Quantity | Unit | string | null | undefined): Sugerencia[] {
  const dim = dimensionDe(x);
  if (!dim) return [];
  const clave = dimKey(dim);
  const lista = unidadesDe(dim).flatMap((escribir): Sugerencia[] => {
    const u = intenta(escribir);
    if (!u || dimKey(u.dim) !== clave) return [];
    const nombre = resolveSym(escribir)?.nombre ?? escribir;
    return [{ sym: u.texto, escribir, nombre, factor: u.factor, offset: u.offset }];
  });
  if (lista.length || dimIsZero(dim)) return lista;
  const si = siTexto(dim);
  return [{ sym: si, escribir: si, nombre: 'unidades base del SI', factor: 1, offset: 0 }];
}

export interface Hallada {
  sym: string;
  nombre: string;
  dim: string;
  familia: string;
  factor: number;
  offset: number;
  prefijado: boolean;
}

interface Fila {
  entrada: EntradaUnidad;
  sym: string;
  nombre: string;
  familia: string;
}

let filas: Fila[] | null = null;

/** The registry ready for comparison, made at the first search. */
const preparadas = (): Fila[] =>
  (filas ??= [...REG.values()].map((entrada) => ({
    entrada,
    sym: pelado(entrada.sym),
    nombre: pelado(entrada.nombre),
    familia: pelado(familiaDe(entrada.dim)),
  })));

const rango = (f: Fila, q: string): number => {
  if (f.sym === q) return 0;
  if (f.sym.startsWith(q)) return 1;
  if (f.nombre.startsWith(q)) return 2;
  if (f.nombre.includes(q)) return 3;
  return f.familia.startsWith(q) ? 4 : -1;
};

const orden = new Intl.Collator('es');

/** Units by symbol, name or magnitude, the closest first. */
export function buscar(texto: string, max = 30): Hallada[] {
  const q = pelado(String(texto ?? '')).trim();
  if (!q) return [];
  return preparadas()
    .map((f) => ({ e: f.entrada, rango: rango(f, q) }))
    .filter((h) => h.rango >= 0)
    .sort(
      (a, b) =>
        a.rango - b.rango ||
        Number(a.e.prefijado) - Number(b.e.prefijado) ||
        a.e.sym.length - b.e.sym.length ||
        orden.compare(a.e.sym, b.e.sym),
    )
    .slice(0, max)
    .map(({ e }) => ({
      sym: e.sym,
      nombre: e.nombre,
      dim: dimName(e.dim),
      familia: familiaDe(e.dim),
      factor: e.factor,
      offset: e.offset,
      prefijado: e.prefijado,
    }));
}

/** What one unit is in others: "1 km = 1000 m". Empty for a base unit; throws when it is no unit. */
export function equivale(sym: string): string {
  const u = parseUnit(sym);
  if (u.offset) return `1 ${sym} → escala con origen desplazado`;
  const { texto, unidad } = format(new Quantity(u.factor, u.dim), { sig: 8 });
  if (unidad && unidad !== sym) return `1 ${sym} = ${texto}`;
  const base = siTexto(u.dim);
  return !base || (u.factor === 1 && base === sym) ? '' : `1 ${sym} = ${cifras(u.factor, 8)} ${base}`;
}

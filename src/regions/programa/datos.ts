import type { RegionRecord } from '../../core/documento/tipos';
import { TOPE_FORMULA } from '../../core/hoja/limites';
import { Programa } from '../../math/programa/bloques';
import type { DatosPrograma } from './tipos';

const TABLAS_MAX = 20;
const PARAMETROS_MAX = 12;

function leePrueba(v: unknown): Record<string, string> {
  if (typeof v !== 'object' || v === null) return {};
  const pares = Object.entries(v).flatMap(([k, valor]): [string, string][] =>
    typeof valor === 'string' || typeof valor === 'number' ? [[k, String(valor).slice(0, TOPE_FORMULA)]] : [],
  );
  return Object.fromEntries(pares.slice(0, PARAMETROS_MAX));
}

/** The value that a parameter is tried with. Any word may be a name: «constructor» has none by itself. */
export const valorDePrueba = (prueba: Readonly<Record<string, string>>, nombre: string): string =>
  Object.hasOwn(prueba, nombre) ? prueba[nombre]! : '';

/** A program's own keys, complete and clean, from any record. */
export function leeDatos(r: RegionRecord, avisa: (texto: string) => void = () => {}): DatosPrograma {
  return {
    prog: Programa.normaliza(r.prog, avisa),
    prueba: leePrueba(r.prueba),
    verTraza: Boolean(r.verTraza),
    panel: r.panel === 'flujo' || r.panel === 'python' ? r.panel : null,
    tablas: (Array.isArray(r.tablas) ? r.tablas : []).filter((id) => typeof id === 'string').slice(0, TABLAS_MAX),
  };
}

import { prefs } from '../../kits/dom';
import { catalogo, type Ficha, ficha, frecuentes, parsea } from './catalogo';

const CLAVE = 'torv-unidades-recientes';
const MAX_RECIENTES = 12;

/** The units chosen last, the latest first. */
function recientes(): string[] {
  const datos = prefs.leeDatos(CLAVE);
  if (!Array.isArray(datos)) return [];
  return datos
    .filter((sym): sym is string => typeof sym === 'string' && !!sym && !!parsea(sym))
    .slice(0, MAX_RECIENTES);
}

/** Remembers a choice for the next openings. */
export function apunta(sym: string): void {
  if (sym) prefs.guardaDatos(CLAVE, [sym, ...recientes().filter((s) => s !== sym)].slice(0, MAX_RECIENTES));
}

/** An entry of the left column. */
export interface Vista {
  clave: string;
  nombre: string;
  /** The area it stands in; null for the first ones. */
  grupo: string | null;
  unidades(): Ficha[];
}

export function vistas(): Vista[] {
  const usadas = recientes();
  const lista: Vista[] = [
    { clave: 'frecuentes', nombre: 'Frecuentes', grupo: null, unidades: frecuentes },
    ...catalogo().flatMap(({ grupo, familias }) =>
      familias.map((f) => ({ clave: f.nombre, nombre: f.nombre, grupo, unidades: () => f.unidades })),
    ),
  ];
  if (!usadas.length) return lista;
  return [
    { clave: 'recientes', nombre: 'Recientes', grupo: null, unidades: () => usadas.map((u) => ficha(u)) },
    ...lista,
  ];
}

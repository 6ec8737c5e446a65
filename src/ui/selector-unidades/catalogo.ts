import { coma } from '../../core/comun/texto';
import { equivale } from '../../core/unidades/busca';
import { dimName } from '../../core/unidades/dimension';
import { familiaDe, familias } from '../../core/unidades/familias';
import { parseUnit, REG, resolveSym } from '../../core/unidades/registro';
import { bonito } from '../../core/unidades/rotulo';
import type { Unit } from '../../core/unidades/tipos';

/** A unit as the picker offers it. */
export interface Ficha {
  /** As it is typed: "N*m". */
  sym: string;
  bonito: string;
  nombre: string;
  /** The magnitude under which it was listed. */
  familia: string | null;
  /** "1 km = 1000 m". */
  equivale: string;
}

export interface FamiliaDeFichas {
  nombre: string;
  unidades: Ficha[];
}

export interface Area {
  grupo: string;
  familias: FamiliaDeFichas[];
}

const OTRAS = 'Otras';

const AREAS: readonly (readonly [grupo: string, familias: readonly string[]])[] = [
  [
    'Fundamentales',
    ['longitud', 'área', 'volumen', 'masa', 'tiempo', 'temperatura', 'ángulo', 'cantidad de sustancia'],
  ],
  [
    'Mecánica',
    [
      'velocidad',
      'aceleración',
      'velocidad angular',
      'fuerza',
      'torque (momento de fuerza)',
      'presión',
      'energía',
      'potencia',
      'momento lineal',
      'densidad',
      'constante elástica',
      'tensión superficial',
      'caudal',
      'caudal másico',
      'viscosidad dinámica',
      'viscosidad cinemática',
    ],
  ],
  ['Calor', ['calor específico', 'conductividad térmica', 'entropía', 'capacidad calorífica molar']],
  [
    'Electricidad y magnetismo',
    [
      'corriente',
      'carga',
      'voltaje (potencial eléctrico)',
      'resistencia',
      'conductancia',
      'capacitancia',
      'inductancia',
      'campo eléctrico',
      'campo magnético B (inducción)',
      'campo magnético H (intensidad)',
      'flujo magnético',
    ],
  ],
  [
    'Ondas, luz y radiación',
    ['frecuencia', 'iluminancia', 'intensidad y flujo luminosos', 'dosis de radiación', 'actividad radiactiva'],
  ],
  [OTRAS, ['concentración', 'información', 'consumo de combustible']],
];

const FRECUENTES =
  'm cm mm km kg g s min h N J kWh W Pa atm L mL m/s km/h m/s^2 degC K deg rad V A ohm Hz mol percent'.split(' ');

/** The unit that a text is, or null. */
export function parsea(texto: string): Unit | null {
  try {
    return parseUnit(texto);
  } catch {
    return null;
  }
}

/** "1 km = 1000 m", with the unit as it is shown; nothing where both sides read the same. */
function equivalencia(sym: string, rotulo: string): string {
  if (!parsea(sym)) return '';
  const [, resto = ''] = coma(equivale(sym)).split(`1 ${sym}`);
  return !resto || resto === ` = 1 ${rotulo}` ? '' : `1 ${rotulo}${resto}`;
}

/** "N*m" and "N·m" are one unit. */
const clave = (sym: string): string => sym.replaceAll('*', '·');

const DE_FAMILIA: ReadonlyMap<string, string> = new Map(
  // The first family that lists a symbol is the one that counts.
  familias()
    .flatMap((f) => f.unidades.map((u) => [clave(u), f.nombre] as const))
    .reverse(),
);

/** The magnitude of a symbol: the family that lists it, so that N*m is a torque; else that of its dimension. */
export function familiaDeSym(sym: string): string | null {
  const listada = DE_FAMILIA.get(clave(sym));
  if (listada) return listada;
  const u = parsea(sym);
  return (u && familiaDe(u.dim)) || null;
}

/** The Spanish name of a symbol; a compound is named by its magnitude. Empty when it is no unit. */
export function nombreDe(sym: string): string {
  const entrada = REG.get(sym) ?? resolveSym(sym);
  if (entrada && !entrada.compuesto) return entrada.nombre;
  const u = parsea(sym);
  return u ? (familiaDeSym(sym) ?? dimName(u.dim)) : '';
}

export function ficha(sym: string, familia: string | null = familiaDeSym(sym)): Ficha {
  const rotulo = bonito(clave(sym));
  return { sym, bonito: rotulo, nombre: nombreDe(sym), familia, equivale: equivalencia(sym, rotulo) };
}

export const frecuentes = (): Ficha[] => FRECUENTES.map((sym) => ficha(sym));

let hecho: Area[] | null = null;

/** Every family with its units, by areas. Made at the first use and then kept. */
export function catalogo(): readonly Area[] {
  if (hecho) return hecho;
  const resto = new Map(familias().map((f) => [f.nombre, f.unidades]));
  const toma = (nombre: string): FamiliaDeFichas[] => {
    const unidades = resto.get(nombre);
    resto.delete(nombre);
    return unidades ? [{ nombre, unidades: unidades.map((u) => ficha(u, nombre)) }] : [];
  };
  hecho = AREAS.map(([grupo, nombres]) => ({ grupo, familias: nombres.flatMap(toma) }));
  hecho.at(-1)!.familias.push(...[...resto.keys()].flatMap(toma));
  return hecho;
}

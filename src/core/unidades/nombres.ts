import { pelado } from '../comun/texto';
import { BASE, PREFIJOS } from './tabla';

/** Other names of units, as they are read with lower case, without accents and in singular. */
const OTROS: Record<string, string> = {
  kilo: 'kg',
  tonelada: 't',
  quintal: 'quintal',
  joule: 'J',
  watt: 'W',
  volt: 'V',
  ohm: 'ohm',
  ampere: 'A',
  amper: 'A',
  hertz: 'Hz',
  coulomb: 'C',
  farad: 'F',
  henry: 'H',
  lumene: 'lm',
  caballo: 'CV',
  barril: 'bbl',
  celsius: 'degC',
  centigrado: 'degC',
  gradocentigrado: 'degC',
  fahrenheit: 'degF',
  vuelta: 'rev',
  electronvolt: 'eV',
  wattshora: 'Wh',
  vatioshora: 'Wh',
  kilovatioshora: 'kWh',
  porcentaje: 'percent',
  kilohmio: 'kohm',
  megohmio: 'Mohm',
};

const clave = (nombre: string): string => pelado(nombre).replace(/[\s-]+/g, '');

export const plural = (palabra: string): string => palabra + (/[aeiouáéíóú]$/.test(palabra) ? 's' : 'es');

/** "milla náutica" → "millas náutica" and "millas náuticas": one of them is the plural, the other does no harm. */
function plurales(nombre: string): string[] {
  const [primera, segunda, ...resto] = nombre.split(' ');
  if (segunda === undefined) return [plural(primera!)];
  return [[plural(primera!), segunda, ...resto].join(' '), [plural(primera!), plural(segunda), ...resto].join(' ')];
}

let tabla: Map<string, string> | null = null;

function nombres(): Map<string, string> {
  if (tabla) return tabla;
  tabla = new Map(Object.entries(OTROS));
  for (const [sym, , , nombre] of BASE) {
    const llano = nombre.replace(/ \(.*\)$/, '');
    for (const forma of [llano, ...plurales(llano)]) {
      const k = clave(forma);
      if (!tabla.has(k)) tabla.set(k, sym);
    }
  }
  return tabla;
}

/** A simple name, in singular or plural, with or without a prefix: "kilómetros" → "km". */
function simple(k: string): string | undefined {
  const todos = nombres();
  const directo = todos.get(k) ?? todos.get(k.replace(/s$/, '')) ?? todos.get(k.replace(/es$/, ''));
  if (directo) return directo;
  for (const [prefijo, , nombre] of PREFIJOS) {
    if (!k.startsWith(nombre)) continue;
    const base = simple(k.slice(nombre.length));
    const fila = BASE.find(([sym]) => sym === base);
    if (fila?.[4]) return prefijo + base;
  }
  return undefined;
}

const POTENCIAS = [
  [/cuadrad[oa]s?$/, '^2'],
  [/cubic[oa]s?$/, '^3'],
] as const;

function conPotencia(k: string): string | undefined {
  for (const [final, potencia] of POTENCIAS) {
    const base = final.test(k) ? simple(k.replace(final, '')) : undefined;
    if (base) return base + potencia;
  }
  return simple(k);
}

/** The symbol or unit expression of a Spanish name: "Newton" → "N", "metros por segundo" → "m/s". */
export function porNombre(texto: string): string | undefined {
  if (texto.length < 3 || texto.length > 60 || !/^[\p{L}\s-]+$/u.test(texto)) return undefined;
  const k = clave(texto);
  const entero = conPotencia(k);
  if (entero) return entero;
  const corte = k.indexOf('por', 1);
  if (corte < 0) return undefined;
  const arriba = conPotencia(k.slice(0, corte));
  const abajo = conPotencia(k.slice(corte + 3));
  return arriba && abajo ? `${arriba}/${abajo}` : undefined;
}

import { prefs } from '../../../kits/dom';
import { normalizaHex } from './codigo';
import type { Entrada } from './paleta';

const CLAVE = 'torv-tx-colores';
const CUANTOS = 12;

const esEntrada = (v: unknown): v is Entrada => Array.isArray(v) && v.length === 2;

/** The colours that the user chose last, newest first, each with its code as its name. */
export function recientes(): Entrada[] {
  const lista = prefs.leeDatos(CLAVE);
  return Array.isArray(lista) ? lista.filter(esEntrada).slice(0, CUANTOS) : [];
}

/** Puts a colour first and remembers the list; anything that is no code changes nothing. */
export function apunta(color: string): Entrada[] {
  const hex = normalizaHex(color);
  if (!hex) return recientes();
  const lista: Entrada[] = [[hex, hex.toUpperCase()], ...recientes().filter(([c]) => c !== hex)];
  const nueva = lista.slice(0, CUANTOS);
  prefs.guardaDatos(CLAVE, nueva);
  return nueva;
}

import { pela } from '../../kits/dom';
import type { TipoBloque } from '../../math/programa/bloques';

/** The words that a line turns into a block, without accents or blanks. */
const PALABRAS: Readonly<Record<string, TipoBloque>> = {
  si: 'si',
  if: 'si',
  segun: 'segun',
  switch: 'segun',
  match: 'segun',
  para: 'para',
  for: 'para',
  cada: 'paracada',
  paracada: 'paracada',
  foreach: 'paracada',
  mientras: 'mientras',
  while: 'mientras',
  repetir: 'repetir',
  repite: 'repetir',
  hasta: 'repetir',
  veces: 'veces',
  devolver: 'devolver',
  devuelve: 'devolver',
  return: 'devolver',
  mostrar: 'mostrar',
  muestra: 'mostrar',
  print: 'mostrar',
  romper: 'romper',
  break: 'romper',
  continuar: 'continuar',
  continue: 'continuar',
  nota: 'nota',
  funcion: 'funcion',
  def: 'funcion',
};

/** The block that a line asks for when its word alone stands in it. */
export function bloqueDePalabra(texto: string): TipoBloque | null {
  const palabra = pela(texto.replace(/\s+/g, ''));
  return Object.hasOwn(PALABRAS, palabra) ? PALABRAS[palabra]! : null;
}

// Those that name nothing else: «nota» and «muestra» are also variables, and «para» may go on as «para cada».
const CON_ESPACIO = new Set(['si', 'if', 'segun', 'mientras', 'while', 'mostrar', 'print', 'devolver', 'return']);

/** Whether the next word belongs inside the block that stands named in a line: «si x > 0», written as it is said. */
export const sigueDentro = (texto: string): boolean => CON_ESPACIO.has(pela(texto.replace(/\s+/g, '')));

/** What the menu offers, in its order: the name, where the block's own would not tell it from another, and what it does. */
export const MENU: readonly { tipo: TipoBloque; nombre?: string; dice: string }[] = [
  { tipo: 'linea', dice: 'una fórmula: S := 0, x^2…' },
  { tipo: 'si', dice: 'hacer algo solo si se cumple una condición' },
  { tipo: 'segun', dice: 'elegir entre varios casos por un valor' },
  { tipo: 'para', dice: 'repetir contando: k desde 1 hasta 10' },
  { tipo: 'veces', nombre: 'repetir n veces', dice: 'hacer lo mismo varias veces' },
  { tipo: 'paracada', dice: 'tomar uno a uno los datos de una lista' },
  { tipo: 'mientras', dice: 'repetir mientras se cumpla una condición' },
  { tipo: 'repetir', nombre: 'repetir… hasta', dice: 'hacerlo al menos una vez, hasta que algo pase' },
  { tipo: 'mostrar', dice: 'escribir un valor o un texto en la salida' },
  { tipo: 'devolver', dice: 'dar el resultado y terminar' },
  { tipo: 'funcion', dice: 'una función auxiliar para este programa' },
  { tipo: 'romper', dice: 'salir ya del ciclo' },
  { tipo: 'continuar', dice: 'pasar a la vuelta siguiente' },
  { tipo: 'nota', dice: 'un comentario: no hace nada' },
];

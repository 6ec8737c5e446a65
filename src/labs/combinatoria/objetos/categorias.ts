/*
 * Holds the catalogue of ready-made objects from which groups are formed, and picks as many of
 * them as are wanted. Elements are plain strings throughout; the optional skin tells the painter
 * how to turn such a string into a drawing.
 */
import type { Piel } from './pinta';

export interface Categoria {
  id: string;
  rot: string;
  /** What it offers; nothing where the user types. */
  els: readonly string[];
  /**
   * Without one, the category itself asks for no special drawing; emoji, for instance, already
   * show what they are.
   */
  piel?: Piel;
}

const numeros = (n: number): string[] => Array.from({ length: n }, (_, i) => String(i + 1));
/**
 * Splits at each single space, so a doubled space in a list would add an empty element.
 */
const lista = (texto: string): string[] => texto.split(' ');

/**
 * The elements must be written as their skin reads them: '2|3' for a domino, a colour name known
 * to the painter for a cloth.
 */
export const CATEGORIAS: readonly Categoria[] = [
  { id: 'propio', rot: '✏️ los que yo escriba', els: [] },
  { id: 'billar', rot: '🎱 bolas de billar', els: numeros(15), piel: 'billar' },
  { id: 'cartas', rot: '🃏 cartas de póker', els: lista('A♠ K♥ Q♦ J♣ 10♠ 9♥ 8♦ 7♣ A♥ K♠ Q♣ J♦'), piel: 'carta' },
  { id: 'dados', rot: '🎲 caras de un dado', els: numeros(6), piel: 'dado' },
  { id: 'monedas', rot: '🪙 moneda: cara (C) y sello (S)', els: lista('C S'), piel: 'moneda' },
  {
    id: 'telas',
    rot: '🏳️ telas de colores (banderas)',
    els: lista('rojo amarillo azul verde negro blanco naranja morado'),
    piel: 'color',
  },
  { id: 'figuras', rot: '🔷 figuras geométricas', els: lista('● ▲ ■ ◆ ★ ♥ ⬟ ⬢'), piel: 'figura' },
  { id: 'domino', rot: '🁫 fichas de dominó', els: lista('0|0 0|1 1|1 1|2 2|2 2|3 3|3 3|4'), piel: 'domino' },
  { id: 'libros', rot: '📚 libros', els: lista('📕 📗 📘 📙 📓 📔') },
  { id: 'caras', rot: '😀 caras', els: lista('😀 😂 😍 😎 🤔 😴 😡 🥳 😇 🤠 😱 🤓') },
  { id: 'animales', rot: '🐶 animales', els: lista('🐶 🐱 🐭 🐰 🦊 🐻 🐼 🐯 🦁 🐮 🐷 🐸') },
  { id: 'frutas', rot: '🍎 frutas', els: lista('🍎 🍌 🍇 🍓 🍉 🍍 🥭 🍊 🍒 🥝 🍑 🍋') },
  { id: 'comida', rot: '🍔 comida', els: lista('🍔 🍕 🌭 🌮 🍟 🥪 🍩 🍦 🧁 🍫 🥤 ☕') },
  { id: 'deportes', rot: '⚽ deportes', els: lista('⚽ 🏀 🏈 ⚾ 🎾 🏐 🏓 🏸 🥊 🎯 🎳 🏆') },
  { id: 'colores', rot: '🔴 bolas de colores', els: lista('🔴 🔵 🟢 🟡 🟣 🟠 🟤 ⚫ ⚪') },
  { id: 'transporte', rot: '🚗 transporte', els: lista('🚗 🚌 🚲 🚀 🚂 🚁 🚢 🛵 🚜 🚑 🚒 🛶') },
  { id: 'personas', rot: '🧑 personas', els: lista('👧 👦 👩 👨 👵 👴 👶 🧑') },
  { id: 'naipes', rot: '♠ palos de la baraja', els: lista('♠ ♥ ♦ ♣') },
  { id: 'numeros', rot: '🔢 números', els: numeros(12) },
  { id: 'letras', rot: '🔤 letras', els: lista('A B C D E F G H I J K L') },
];

/** So many elements of a category; with `dobles` each comes twice in a row. They begin anew when they run out. */
export function elementosPara(els: readonly string[], cuantos: number, dobles: boolean): string[] {
  // Here nothing is repeated: asking for 20 billiard balls gives the 15 there are.
  if (!dobles) return els.slice(0, cuantos);
  // Needs at least one element. With C and S and a count of 5 the indices are 0, 0, 1, 1, 0,
  // giving C C S S C; an odd count leaves the last one without its pair.
  return Array.from({ length: cuantos }, (_, i) => els[Math.floor(i / 2) % els.length]!);
}

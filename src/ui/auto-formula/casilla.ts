import { ALIAS, BUILTIN_FUNCTIONS } from '../../core/lenguaje/funciones';

const NOMBRE = '[A-Za-z_][A-Za-z0-9_]*';
const ENVUELTOS: readonly RegExp[] = [
  new RegExp(String.raw`\\operatorname\s*\{\s*\\(?:mathrm|mathit|text|textrm)\s*\{\s*(${NOMBRE})\s*\}\s*\}`, 'g'),
  new RegExp(String.raw`\\(?:operatorname|mathrm|mathit|text|textrm)\s*\{\s*(${NOMBRE})\s*\}`, 'g'),
];
const NOMBRE_AL_FINAL = new RegExp(`(\\\\?)(${NOMBRE})\\s*$`);

/** Brackets that the field writes by their names. */
const SIGNOS = { brack: { l: '[', r: ']' }, brace: { l: '{', r: '}' } };

/** LaTeX with its names bare and its parentheses plain: \operatorname{det}\left(A → det(A */
export const desenvuelve = (latex: string): string =>
  ENVUELTOS.reduce((t, re) => t.replace(re, '$1'), latex)
    .replace(/\\(?:left|right)(?![A-Za-z])/g, '')
    .replace(
      /\\([lr])(brack|brace)(?![A-Za-z])\s*/g,
      (_, lado: 'l' | 'r', cual: 'brack' | 'brace') => SIGNOS[cual][lado],
    )
    // the decimal comma separates nothing
    .replace(/\{\s*,\s*\}/g, '.');

/** The name that stands right at the end, blanks apart; a sign such as \cdot is none. */
export function nombreFinal(texto: string): string | null {
  const [, barra, nombre] = NOMBRE_AL_FINAL.exec(texto) ?? [];
  if (!nombre) return null;
  return barra && !BUILTIN_FUNCTIONS.has(nombre) && !ALIAS.has(nombre) ? null : nombre;
}

export interface Casilla {
  nombre: string;
  /** Counted from 0. */
  casilla: number;
}

/** The call whose parentheses are open at the end of the text, and the argument that is being written. */
export function casillaActual(antes: string): Casilla | null {
  const texto = desenvuelve(antes);
  let hondo = 0;
  let comas = 0;
  for (let i = texto.length - 1; i >= 0; i--) {
    const c = texto[i]!;
    if (')]}'.includes(c)) hondo++;
    else if (c === ',' && hondo === 0) comas++;
    else if ('([{'.includes(c) && hondo-- === 0) {
      const nombre = c === '(' ? nombreFinal(texto.slice(0, i)) : null;
      if (nombre) return { nombre, casilla: comas };
      // a bracket of its own inside the argument: its commas are not the call's
      hondo = 0;
      comas = 0;
    }
  }
  return null;
}

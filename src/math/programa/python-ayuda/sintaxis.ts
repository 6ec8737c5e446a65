import type { ErrorSintaxis } from '../../algebra/sympy/celdas/tipos';
import { type Frase, traduce } from './frases';

/** Signs that teachers copy out of texts, and what Python writes for them. */
const SIGNOS: Readonly<Record<string, string>> = {
  '²': '**2',
  '³': '**3',
  '×': '*',
  '·': '*',
  '⋅': '*',
  '∙': '*',
  '÷': '/',
  '−': '-',
  '–': '-',
  '—': '-',
  '≤': '<=',
  '≥': '>=',
  '≠': '!=',
  '√': 'sqrt( )',
  '“': '"',
  '”': '"',
  '«': '"',
  '»': '"',
  '‘': "'",
  '’': "'",
  '´': "'",
  '…': '...',
};

const signo = (c: string): string =>
  SIGNOS[c] ? `Python no conoce «${c}»: escribe ${SIGNOS[c]}` : `Python no conoce el signo «${c}»`;

const BLOQUES: Readonly<Record<string, string>> = {
  'function definition': 'def',
  'class definition': 'class',
};
const sangria = (de: string): string => {
  const palabra = BLOQUES[de] ?? /^'(\w+)'/.exec(de)?.[1];
  return `Falta el bloque${palabra ? ` de «${palabra}»` : ''}: va debajo, con cuatro espacios delante`;
};

const COMPARA = 'para comparar se escriben dos: ==';

const FRASES: readonly Frase[] = [
  [/^'(.)' was never closed/, (c) => `Falta cerrar «${c}»`],
  [/^unmatched '(.)'/, (c) => `Sobra «${c}»`],
  [
    /^closing parenthesis '(.)' does not match opening parenthesis '(.)'/,
    (c, a) => `«${c}» no cierra lo que abrió «${a}»`,
  ],
  [/^expected ':'/, 'Faltan los dos puntos «:» al final'],
  [/^expected an indented block(?: after (.+?))?(?: on line \d+)?$/, sangria],
  [/^unexpected indent/, 'Sobran espacios al principio'],
  [/^unindent does not match/, 'Los espacios del principio no coinciden con los de ningún bloque de encima'],
  [/^inconsistent use of tabs/, 'Hay tabuladores y espacios mezclados al principio: usa solo espacios'],
  [/^unterminated (?:triple-quoted )?(?:f-|t-)?string/, 'Falta cerrar las comillas del texto'],
  [/^unterminated f-string/, 'Falta cerrar las comillas del texto'],
  [/^Missing parentheses in call to '(\w+)'/, (n) => `«${n}» lleva paréntesis: ${n}( )`],
  [/^invalid character '(.)'/u, signo],
  [/^invalid non-printable character/, 'Hay aquí un espacio especial que no se ve: bórralo y escribe uno normal'],
  [
    /^invalid (?:decimal|imaginary|hexadecimal|octal|binary) literal/,
    'Un producto lleva asterisco (2*x), y un nombre no empieza por una cifra',
  ],
  [/^leading zeros in decimal/, 'Un número no empieza por cero: escribe 5, no 05'],
  [/Perhaps you forgot a comma/, '¿Falta una coma o un signo de operación?'],
  [/^cannot assign to (?:literal|expression|comparison|operator)/, `A la izquierda de «=» va un nombre; ${COMPARA}`],
  [/^cannot assign to function call/, `A la izquierda de «=» va un nombre, no una función con paréntesis; ${COMPARA}`],
  [/^cannot assign to (?:keyword )?'?(\w+)'?/, (n) => `«${n}» es una palabra de Python y no puede guardar un valor`],
  [/Maybe you meant '=='|perhaps you meant "=="/, `Un solo «=» guarda un valor; ${COMPARA}`],
  [/^'(\w+)' outside function/, (n) => `«${n}» solo vale dentro de una función`],
  [/^'(break|continue)' (?:outside|not properly)/, (n) => `«${n}» solo vale dentro de un bucle`],
  [/^expected 'except' or 'finally'/, 'A «try» le falta su «except»'],
  [/^expected 'else' after 'if'/, 'A este «if» de una sola línea le falta su «else»'],
  [/^positional argument follows keyword/, 'Los datos con nombre (a=1) van después de los que no lo llevan'],
  [
    /^(?:non-default argument follows|parameter without a default)/,
    'Los parámetros con valor (a=1) van después de los que no lo llevan',
  ],
  [/^duplicate (?:argument|parameter) '(\w+)'/, (n) => `El parámetro «${n}» está repetido`],
  [/^keyword argument repeated: (\w+)/, (n) => `El dato «${n}» está repetido`],
  [/^unexpected character after line continuation/, 'Detrás de «\\» no puede ir nada'],
  [/^unexpected EOF/, 'Falta algo al final'],
  [/^f-string: expecting '\}'/, 'Falta cerrar «}» dentro del texto'],
  [/^f-string: (?:empty|valid) expression/, 'Entre las llaves del texto falta lo que se quiere escribir'],
  [/^name '(\w+)' is (?:used|assigned to) (?:prior to|before) global/, (n) => `«global ${n}» va antes de usar «${n}»`],
  [/^import \* only allowed at module level/, '«import *» no vale dentro de una función'],
  [/^trailing comma not allowed/, 'Sobra la coma del final'],
  [/^invalid syntax/, 'Python no entiende lo que hay escrito aquí'],
];

/** Python's sentence about a syntax error, in Spanish; as it is when it is none of the known ones. */
export const traduceSintaxis = ({ msg }: Pick<ErrorSintaxis, 'msg'>): string => traduce(FRASES, msg) ?? msg;

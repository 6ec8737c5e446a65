import { coma } from '../../core/comun/texto';
import { texEscapa } from '../../core/evaluador/muestra/escrito';
import { Conjuntos } from '../../math/algebra/conjuntos';

const NUMERO = /^[+-]?(?:\d+\.?\d*|\.\d+)$/;

const comas = (numero: string): string => coma(numero.replace(/^\+/, ''));

/** An element in plain text: 2,5 and −3. */
export const elTxt = (x: string): string => (NUMERO.test(x) ? comas(x).replace('-', '−') : x);

const elTex = (x: string): string =>
  NUMERO.test(x) ? comas(x).replace('-', '\\text{−}').replace(',', '{,}') : `\\text{${texEscapa(x)}}`;

/** So many elements are written, of larger sets the first ones and the last. */
const CABEN = 40;

function lista(A: readonly string[], escrito: (x: string) => string, puntos: string): string[] {
  if (A.length <= CABEN) return A.map(escrito);
  return [...A.slice(0, CABEN - 2).map(escrito), puntos, escrito(A.at(-1)!)];
}

/** Long sets go on in the next line. Where a decimal comma is, another sign parts the elements. */
const junta = (partes: readonly string[]): string =>
  partes.join(`${partes.some((x) => x.includes('{,}')) ? ';' : ','}\\allowbreak `);

/** A set between its braces. */
export const conj = (A: readonly string[]): string =>
  A.length ? `\\{${junta(lista(A, elTex, '\\ldots'))}\\}` : '\\varnothing';

const conjTxt = (A: readonly string[]): string => (A.length ? `{${lista(A, elTxt, '…').join(', ')}}` : '∅');

/** A formula longer than a card is wide is better read as a text. */
const LARGO = 44;
const enFicha = (tex: string, txt: string, copia: string): { tex: string; copia: string } | { txt: string } =>
  txt.length > LARGO ? { txt } : { tex, copia };

export const fichaConj = (A: readonly string[]) => enFicha(conj(A), conjTxt(A), Conjuntos.escribe(A));

/** «(1,2) y (2,1)» with room after the commas. */
export const conAire = (pares: string): string =>
  pares.replace(/\(([^\s,()]+),\s?([^\s,()]+)\)/g, (_, x, y) => `(${elTxt(x)},\u00a0${elTxt(y)})`);

/** A relation as the set of its pairs. */
export function fichaRelacion(R: readonly (readonly [string, string])[]) {
  const pares = (escrito: (x: string) => string, puntos: string, entre = ', '): string[] => [
    ...R.slice(0, CABEN).map(([x, y]) => `(${escrito(x)}${entre}${escrito(y)})`),
    ...(R.length > CABEN ? [puntos] : []),
  ];
  if (!R.length) return enFicha('\\varnothing', '∅', '∅');
  return enFicha(
    `\\{${pares(elTex, '\\ldots').join(',\\ ')}\\}`,
    `{${pares(elTxt, '…', ',\u00a0').join(', ')}}`,
    R.map((p) => `(${p.join(',')})`).join('; '),
  );
}

const CONECTIVOS: Readonly<Record<string, string>> = {
  '¬': '\\neg ',
  '∧': '\\wedge ',
  '∨': '\\vee ',
  '⊻': '\\oplus ',
  '→': '\\rightarrow ',
  '↔': '\\leftrightarrow ',
  '↑': '\\uparrow ',
  '↓': '\\downarrow ',
  '⊤': '\\top ',
  '⊥': '\\bot ',
};

function variable(nombre: string): string {
  const [, letra, indice] = /^(\p{L})_(\w+)$/u.exec(nombre) ?? [];
  if (letra && indice) return `${letra}_{${indice.replaceAll('_', '\\_')}}`;
  return nombre.length > 1 ? `\\text{${texEscapa(nombre)}}` : nombre;
}

/** A proposition, written with its symbols, in LaTeX. */
export const logTex = (s: string): string =>
  s.replace(/[\p{L}_][\p{L}\d_]*|[^\p{L}\d_\s]/gu, (t) => CONECTIVOS[t] ?? (/^[\p{L}_]/u.test(t) ? variable(t) : t));

import { nombreUnico } from '../../core/grafo/nombres';
import { NOMBRE_GRIEGO } from '../../core/lenguaje/griegas';
import { isUnit } from '../../core/unidades/registro';
import { nombreSubindice } from '../../math/formulas/latex/lectores';

/** The subscript that a name gets, by the sheet's own form of it: m → 2 makes m_2, F_1 → 3 makes F_3. */
export type Subindices = ReadonlyMap<string, string>;

const GRUPO = String.raw`\{(?:[^{}]|\{[^{}]*\})*\}`;
const GRIEGA = String.raw`\\(?:${[...NOMBRE_GRIEGO.keys()].join('|')})(?![A-Za-z])`;
/**
 * A name as it is typed, with its subscript: m, F_1, \omega_{0}, \Delta T, \mathrm{ab}, \vec{F}_{1}. \begin{cases} and \\ are
 * none, and the \Delta of \Delta\coloneq 4 stands alone.
 */
const nombre = (sub: string): RegExp =>
  new RegExp(
    String.raw`(\\\\|\\Delta\s*(?:${GRIEGA}|[A-Za-z])|\\(?:mathrm|mathit|mathbf|operatorname|vec|text|begin|end)\{[^{}]+\}|\\[A-Za-z]+|\p{L}[\p{L}\d]*)(?:_(${GRUPO}|${sub}))?`,
    'gu',
  );
/** In LaTeX a subscript without braces is one sign: v_0t is v_0·t. */
const EN_TEX = nombre(String.raw`[\p{L}\d]`);
const TECLEADO = nombre(String.raw`[\p{L}\d_]+`);
const EN_LATEX = /[\\{]/;
/** What stands before a unit in plain text: «3 m», «9,8 m/s». */
const TRAS_NUMERO = /\d\s+(?:\p{L}+(?:\^\d+|[²³])?\/)*$/u;

/** The sheet's form of a base; null for a command that is no letter. */
function base(escrita: string): string | null {
  if (!escrita.startsWith('\\')) return escrita;
  const [, deDelta] = /^\\Delta\s*(.+)/.exec(escrita) ?? [];
  if (deDelta) return `Delta${base(deDelta)}`;
  return /\{(.*)\}/.exec(escrita)?.[1] ?? NOMBRE_GRIEGO.get(escrita.slice(1)) ?? null;
}

/**
 * A formula, in LaTeX or as plain text, whose names got other subscripts. `esPalabra`: letters written together that are
 * one word, such as the name of a function, and no product.
 */
export function conSubindices(
  texto: string,
  nuevos: Subindices,
  esPalabra: (letras: string) => boolean,
  latex = EN_LATEX.test(texto),
): string {
  const escribe = (b: string, sub: string): string => (latex ? `${b}_{${sub}}` : `${b}_${sub}`);
  const cambia = (b: string, sub: string | undefined): string | null => {
    const nombre = base(b);
    const nuevo =
      nombre && nuevos.get(nombreUnico(sub ? `${nombre}_${nombreSubindice(sub.replace(/^\{|\}$/g, ''))}` : nombre));
    return nuevo ? escribe(b, nuevo) : null;
  };
  return texto.replace(latex ? EN_TEX : TECLEADO, (todo: string, b: string, sub: string | undefined, donde: number) => {
    const esUnidad = latex ? /^\\mathrm\{.\}$/.test(b) : isUnit(b) && TRAS_NUMERO.test(texto.slice(0, donde));
    if (esUnidad && !sub) return todo;
    // \frac12 and x_12 in LaTeX: without braces a subscript is one sign
    const corto = latex && sub && !sub.startsWith('{') ? sub[0]! : sub;
    const resto = sub?.slice(corto?.length) ?? '';
    const sigue = /[\p{L}\d]/u.test(texto[donde + todo.length] ?? '') && !latex ? ' ' : '';
    const entero = cambia(b, corto);
    if (entero) return entero + resto + sigue;
    const letras = [...b];
    if (b.startsWith('\\') || letras.length === 1 || esPalabra(b)) return todo;
    // mgh is m·g·h
    return letras
      .map((l, i) => {
        const ultima = i === letras.length - 1;
        const otra = cambia(l, ultima ? corto : undefined);
        if (otra) return ultima ? otra + resto : otra + (latex ? '' : ' ');
        return ultima && sub ? `${l}_${sub}` : l;
      })
      .join('');
  });
}

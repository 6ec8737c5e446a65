import { AST } from '../../../core/lenguaje';
import type { Nodo } from '../../../core/lenguaje/tipos';
import { motivoDe } from '../../../kits/comun';
import { normalizaTexto } from '../bloques/corre/compara';
import { comparaArriba, literal, partesTexto, sacaTextos } from '../bloques/lee/comillas';
import { condicion } from '../bloques/lee/condicion';
import type { Condicion } from '../bloques/tipos';
import { claseDe } from './clases';
import type { Estado } from './estado';
import { al, Expresion, Nivel, type Trozo } from './expresion';

/** A text as one line of a comment: what is left over would run. */
export const enUnRenglon = (txt: string): string => txt.replace(/[\p{Cc}\u2028\u2029]+/gu, ' ').trim();

const comillas = (texto: string, e: Estado): string => {
  const escrito = JSON.stringify(texto);
  return e.enLlaves ? `'${escrito.slice(1, -1).replaceAll('\\"', '"').replaceAll("'", "\\'")}'` : escrito;
};

function conLlaves(lit: string, e: Estado): string {
  const partes = partesTexto(lit);
  if (partes.every((p) => p.expr === undefined)) return comillas(partes.map((p) => p.lit).join(''), e);
  const antes = e.enLlaves;
  const escritas = partes.map((p) => {
    if (p.expr === undefined) return comillas(p.lit, e).slice(1, -1).replace(/[{}]/g, '$&$&');
    e.enLlaves = true;
    const { nodo, py } = leida(p.expr, e);
    e.enLlaves = antes;
    // The sheet shows six digits, and no decimals where there are none.
    return `{${py}${nodo && claseDe(nodo, e.clases) === 'decimal' ? ':g' : ''}}`;
  });
  const comilla = antes ? "'" : '"';
  return `f${comilla}${escritas.join('')}${comilla}`;
}

/** A text of the program as a Python string. */
function cadena(lit: string, e: Estado): string {
  try {
    return conLlaves(lit, e);
  } catch {
    return comillas(lit, e);
  }
}

function nodoDe(txt: string, e: Estado): Nodo | null {
  const st = AST.parse(txt, e.lectura);
  if (st.type === 'empty') throw new Error('está vacío');
  return st.type === 'equation' ? { type: 'cmp', op: '=', left: st.left, right: st.right } : st.expr;
}

/** The formula of a field, with its tree where it has one. */
function leida(txt: string, e: Estado): { nodo: Nodo | null } & Trozo {
  const lit = literal(txt);
  if (lit !== null) return { nodo: null, py: cadena(lit, e), nivel: Nivel.suelto };
  try {
    const { txt: sinTextos, lits } = sacaTextos(txt, 0);
    const nodo = nodoDe(sinTextos, e);
    if (!nodo) throw new Error('está vacío');
    return {
      nodo,
      ...new Expresion(
        e,
        lits.map((l) => cadena(l, e)),
      ).trozo(nodo),
    };
  } catch (error) {
    const motivo = motivoDe(error);
    e.avisos.add(`No se pudo traducir «${enUnRenglon(txt)}»: ${enUnRenglon(motivo)}`);
    return { nodo: null, py: '...', nivel: Nivel.suelto };
  }
}

/** A field as Python; what does not read becomes an ellipsis, and a notice says so. */
export const formula = (txt: string, e: Estado): string => leida(txt, e).py;

/** What kind of value a field has. */
export function claseDeTexto(txt: string, e: Estado): ReturnType<typeof claseDe> {
  if (literal(txt) !== null) return 'texto';
  try {
    const nodo = nodoDe(sacaTextos(txt, 0).txt, e);
    return nodo ? claseDe(nodo, e.clases) : 'duda';
  } catch {
    return 'duda';
  }
}

export const esTexto = (txt: string, e: Estado): boolean => claseDeTexto(txt, e) === 'texto';

/** A text in the form in which the sheet compares it. */
export function comparable(txt: string, e: Estado): string {
  const lit = literal(txt);
  if (lit !== null && !/[{}]/.test(lit)) return comillas(normalizaTexto(lit), e);
  e.modulos.add('unicodedata');
  return `${e.usa('normaliza')}(${formula(txt, e)})`;
}

function hoja(txt: string, e: Estado): Trozo {
  const signo = comparaArriba(txt);
  if (!signo) return leida(txt, e);
  const lados = [txt.slice(0, signo.i), txt.slice(signo.i + signo.largo)] as const;
  const conTextos = lados.some((l) => esTexto(l, e));
  const [a, b] = lados.map((l) => (conTextos ? comparable(l, e) : al(leida(l, e), Nivel.union)));
  return { py: `${a} ${signo.op === '=' ? '==' : '!='} ${b}`, nivel: Nivel.compara };
}

function arbol(c: Condicion, e: Estado): Trozo {
  if ('txt' in c) return hoja(c.txt, e);
  if ('arg' in c) return { py: `not ${al(arbol(c.arg, e), Nivel.no)}`, nivel: Nivel.no };
  const [palabra, nivel] = c.op === 'o' ? ['or', Nivel.o] : ['and', Nivel.y];
  return { py: c.args.map((a) => al(arbol(a, e), nivel)).join(` ${palabra} `), nivel };
}

/** A condition as Python; null when it does not read. */
export function condicionPy(txt: string, e: Estado): string | null {
  try {
    return arbol(condicion(txt), e).py;
  } catch {
    return null;
  }
}

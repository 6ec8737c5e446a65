import { SIN_TEXTOS } from '../../../../core/evaluador/textos';
import { conHijos } from '../../../../core/lenguaje/arbol';
import type { Nodo, Sentencia } from '../../../../core/lenguaje/tipos';
import { comillasATexto } from '../../../../kits/comillas';
import { conNodos } from '../../../../math/algebra/sympy/texto/pegadas';
import { sinEscapes } from '../../../../math/programa/bloques/tex/campo';
import { trozosTex } from '../../../../math/programa/bloques/tex/trozos';

/** saluda("Ana"): while a formula is read, a letter that nobody writes stands for each of its texts. */
const LETRAS = 'ϢϣϤϥϦϧϨϩϪϫϬϭϮϯ';
const MARCA = new RegExp(`[${LETRAS}]`, 'g');

/** Who deletes the closing ones still sees where the text ends. */
const ENTRE_COMILLAS = /^\s*["“]([^"”]*)["”]?\s*$/;

export interface SinTextos {
  latex: string;
  textos: readonly string[];
}

export function sacaTextos(latex: string): SinTextos {
  const textos: string[] = [];
  if (!/["“]/.test(latex)) return { latex, textos };
  const partes = trozosTex(comillasATexto(latex)).map(({ formula, texto }) => {
    if (formula !== undefined) return formula;
    const dentro = textos.length < LETRAS.length ? ENTRE_COMILLAS.exec(sinEscapes(texto))?.[1] : undefined;
    return dentro === undefined ? `\\text{${texto}}` : LETRAS[textos.push(dentro) - 1]!;
  });
  return { latex: partes.join(''), textos };
}

/** What was made of the formula, with its texts again. */
export const conTextos = (escrito: string, textos: readonly string[]): string =>
  textos.length === 0 ? escrito : escrito.replace(MARCA, (letra) => `"${textos[LETRAS.indexOf(letra)]}"`);

/** Throws when a text stands elsewhere than in the call of a function of the sheet. */
export function ponTextos(s: Sentencia, textos: readonly string[], isFunction: (nombre: string) => boolean): Sentencia {
  if (textos.length === 0) return s;
  const va = (n: Nodo): Nodo => {
    if ('name' in n && n.name.search(MARCA) >= 0) throw new Error(SIN_TEXTOS);
    return n.type === 'call' && isFunction(n.rawName ?? n.name)
      ? { ...n, args: n.args.map(argumento) }
      : conHijos(n, va);
  };
  const argumento = (n: Nodo): Nodo => {
    if (n.type === 'nombrado' && n.name.search(MARCA) < 0) return { ...n, value: argumento(n.value) };
    const texto = n.type === 'id' && n.name.length === 1 ? textos[LETRAS.indexOf(n.name)] : undefined;
    return texto === undefined ? va(n) : { type: 'texto', texto };
  };
  return conNodos(s, va);
}

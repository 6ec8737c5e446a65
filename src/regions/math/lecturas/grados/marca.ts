import { nameToLatex } from '../../../../core/escritura';
import { recorre } from '../../../../core/lenguaje/arbol';
import { nodosDe } from '../../../../core/lenguaje/nombres';
import type { Nodo, NodoNum, Sentencia } from '../../../../core/lenguaje/tipos';
import { trasElPar } from '../fronteras/parentesis';

const GRADO = '\\degree ';

/** The numbers of a formula as they stand in it, without those of subscripts. */
const NUMERO = /(?<=\^|\\frac|\\frac\d)\d|\d+(?:(?:\{,\}|[.,])\d+)?/g;
const SUBINDICE = /_(?:\w|\{[^{}]*\})/g;

/** «30» as «30°», for each of these numbers; null where one cannot be told from the others. */
export const conGrados = (latex: string, s: Sentencia, cuales: ReadonlySet<Nodo>): string | null =>
  trasNumeros(latex, s, new Map([...cuales].map((n) => [n, GRADO])));

/** The same with whatever sign or unit, each its own. */
export function trasNumeros(latex: string, s: Sentencia, signos: ReadonlyMap<Nodo, string>): string | null {
  const escritos: NodoNum[] = [];
  for (const lado of nodosDe(s)) recorre(lado, (n) => void (n.type === 'num' && escritos.push(n)));
  const tapada = latex.replace(SUBINDICE, (t) => ' '.repeat(t.length));
  const halladas = [...tapada.matchAll(NUMERO)].flatMap(({ 0: junto, index }) => {
    const texto = junto.replace(/\{,\}|,/, '.');
    // the 35,1 of si(α > 35,1,2) is two numbers
    const partes = escritos.some((n) => n.text === texto) ? null : /^(\d+),(\d+)$/.exec(junto);
    const fin = index + junto.length;
    return partes
      ? [
          { texto: partes[1]!, fin: index + partes[1]!.length },
          { texto: partes[2]!, fin },
        ]
      : [{ texto, fin }];
  });
  const fines: [fin: number, signo: string][] = [];
  for (const texto of new Set([...signos.keys()].map((n) => (n as NodoNum).text ?? ''))) {
    const nodos = escritos.filter((n) => n.text === texto);
    const sitios = halladas.filter((h) => h.texto === texto);
    if (nodos.length !== sitios.length) return null;
    nodos.forEach((n, i) => void (signos.has(n) && fines.push([sitios[i]!.fin, signos.get(n)!])));
  }
  return fines
    .sort(([a], [b]) => b - a)
    .reduce((l, [fin, signo]) => `${l.slice(0, fin)}${signo}${l.slice(fin).replace(/^(?:\\,)+(?=$|=)/, '')}`, latex);
}

const FUNCION = new RegExp(
  String.raw`(?:\\(?:(?:sin|cos|tan|cot|sec|csc)(?![a-z])|operatorname\{(?:\\mathrm\{)?(?:sen|tg|ctg|cotg|cosec)\}{1,2})` +
    // by its whole name it stands in letters
    String.raw`|(?<![a-zA-Z\\])(?:(?:co)?seno|tangente)(?=\\left|\^))(?:\^(?:\d|\{[^{}]*\}))?\s*`,
  'g',
);

/** sen α as sen α°, wherever a function of angles takes one of these names. */
export function enSuSeno(latex: string, nombres: readonly string[]): string {
  let [hecho, resto] = ['', latex];
  for (let m = primera(resto); m; m = primera(resto)) {
    const inicio = m.index + m[0].length;
    const fin = resto.startsWith('\\left', inicio) ? trasElPar(resto, inicio) : finDeSuelta(resto, inicio);
    const dentro = nombres.reduce((t, n) => conSigno(t, n), resto.slice(inicio, fin));
    hecho += resto.slice(0, inicio) + dentro;
    resto = resto.slice(fin);
  }
  return hecho + resto;
}

const primera = (latex: string): RegExpExecArray | null => {
  FUNCION.lastIndex = 0;
  return FUNCION.exec(latex);
};

/** sen 2α + 1: without parentheses the angle ends at the next sign. */
const finDeSuelta = (latex: string, desde: number): number => {
  const fin = latex.slice(desde).search(/[-+=})]|\\(?:cdot|times|right|sin|cos|tan|operatorname|,)/);
  return fin < 0 ? latex.length : desde + fin;
};

const conSigno = (latex: string, nombre: string): string => {
  const escrito = nameToLatex(nombre).trim();
  const llano = escrito.replace(/[\\{}^$.*+?()[\]|]/g, '\\$&').replace(/_\\\{(.)\\\}/, '_(?:$1|\\{$1\\})');
  return latex.replace(
    new RegExp(`(?<!\\\\[a-zA-Z]*|[a-zA-Z])${llano}(?![a-zA-Z_])(?!\\s*\\\\degree)\\s*`, 'g'),
    (t) => `${t.trimEnd()}${GRADO}`,
  );
};

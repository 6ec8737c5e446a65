import { isMatrix } from '../../../../core/evaluador/valores';
import { esFuncionAqui, valorAqui } from '../../definiciones/sitio';
import type { EstadoFormula } from '../../vista';

/** The same formula as it is written here, what that is called, and the words of its button. */
interface Escrita {
  latex: string;
  pide: string;
  boton: string;
}

const componentes = (nombre: string, e: EstadoFormula): number => {
  const valor = valorAqui(nombre, e);
  return isMatrix(valor!) && Math.min(valor.rows, valor.cols) === 1 ? valor.data.flat().length : 0;
};

/** The vectors in «u, v, w», when they all have as many components. */
function vectoresDe(lista: string, e: EstadoFormula): { nombres: string[]; cuantas: number } | null {
  const nombres = lista.split(/[,;]/).map((n) => n.replace(/^(?:\\,|\s)+|(?:\\,|\s)+$/g, ''));
  const cuantas = componentes(nombres[0] ?? '', e);
  return cuantas > 0 && nombres.every((n) => componentes(n, e) === cuantas) ? { nombres, cuantas } : null;
}

const DISTANCIA = /(?<![a-zA-Z\\])(?:d|dist|distancia)\\left\(([^()]*)\\right\)/;

/** d(A, B) as the length of what goes from one to the other. */
export function comoDistancia(latex: string, e: EstadoFormula): string | null {
  const [todo, lista = ''] = DISTANCIA.exec(latex) ?? [];
  const { nombres: [a, b, ...mas] = [] } = (todo && vectoresDe(lista, e)) || {};
  return todo && a && b && mas.length === 0 ? latex.replace(todo, `\\left|${b}-${a}\\right|`) : null;
}

const MIXTO =
  /\\(?:det|operatorname\{det\})\\left\((?:\\left\\lbrack)?([^()[\]]*?)(?:\\right\\rbrack)?\\right\)|\\left\\lbrack([^()[\]]*?)\\right\\rbrack|\\left\|([^()[\]]*?)\\right\|/;

/** det(u, v, w) and [u, v, w] */
function mixto(latex: string, e: EstadoFormula): Escrita | null {
  const [todo, ...listas] = MIXTO.exec(latex) ?? [];
  const { nombres: [u, v, w, ...mas] = [], cuantas } = (todo && vectoresDe(listas.find(Boolean) ?? '', e)) || {};
  if (!todo || !w || mas.length > 0 || cuantas !== 3) return null;
  return {
    latex: latex.replace(todo, `${u}\\cdot\\left(${v}\\times ${w}\\right)`),
    pide: `el producto mixto se escribe ${u}·(${v}×${w})`,
    boton: 'Escribirlo así',
  };
}

const DE_LEIBNIZ = /\\frac\{d(?:\^\{?(\d)\}?)?([a-zA-Z])\}\{d([a-zA-Z])(?:\^\{?\1\}?)?\}(\\left\([^()]*\\right\))?/;
const DE_ORDEN = /(?<![a-zA-Z\\])([a-zA-Z])\^\{?\\left\((\d)\\right\)\}?\\left\(([^()]*)\\right\)/;

/** df/dx, d²f/dx² and f⁽⁴⁾(x) */
function derivada(latex: string, e: EstadoFormula): Escrita | null {
  const [leibniz, veces = '1', f, x, en] = DE_LEIBNIZ.exec(latex) ?? [];
  const [conOrden, g, orden, donde] = DE_ORDEN.exec(latex) ?? [];
  const [todo, nombre, n, punto] = leibniz
    ? [leibniz, f!, Number(veces), en ?? `\\left(${x}\\right)`]
    : [conOrden, g!, Number(orden), `\\left(${donde}\\right)`];
  if (!todo || n < 1 || !esFuncionAqui(nombre, e)) return null;
  const primas = '′'.repeat(n);
  return {
    latex: latex.replace(todo, `${nombre}^{${'\\prime'.repeat(n)}}${punto}`),
    pide: `la derivada se escribe ${nombre}${primas}(${x ?? donde})`,
    boton: 'Escribirla así',
  };
}

/** What other books write for something that has its own writing here. */
export const comoAqui = (latex: string, e: EstadoFormula): Escrita | null => mixto(latex, e) ?? derivada(latex, e);

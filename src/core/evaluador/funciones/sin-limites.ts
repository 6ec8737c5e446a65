import { EvalError } from '../../comun/errores';
import { conHijos } from '../../lenguaje/arbol';
import { TRIG } from '../../lenguaje/funciones';
import { comoLista, letrasDe, trasSigma } from '../../lenguaje/letras';
import type { Nodo, NodoBin, NodoId } from '../../lenguaje/tipos';
import type { Ambito } from '../contexto';
import { esVectorM } from '../matriz/forma';
import { isMatrix } from '../valores';

const id = (name: string): NodoId => ({ type: 'id', name });
/** The index of a sum that has none: a name that nobody can write. */
const LUGAR = id('·');

/** Functions of one number. The others take a list whole: Σ(x − media(x))². */
const DE_UN_NUMERO = new Set([...TRIG, 'exp', 'ln', 'log', 'log10', 'log2', 'sqrt', 'cbrt', 'abs']);

class PorElementos {
  readonly largos = new Set<number>();
  constructor(private readonly ambito: Ambito | null) {}

  private lista(nombre: string): string | undefined {
    return comoLista(nombre).find((n) => {
      const v = this.ambito?.get(n);
      if (v === undefined || !isMatrix(v) || !esVectorM(v)) return false;
      this.largos.add(v.rows * v.cols);
      return true;
    });
  }

  /** xy is x·y, and in xy² the power is that of y. */
  private letras(nombre: string, exp?: Nodo): Nodo | null {
    const letras = this.ambito?.get(nombre) === undefined ? letrasDe(nombre) : null;
    if (!letras?.some((l) => this.lista(l))) return null;
    const [ultima, ...resto] = letras.map((l) => this.nombre(l)).reverse();
    const final: Nodo = exp ? { type: 'pow', base: ultima!, exp } : ultima!;
    return resto.reduce((b, a): Nodo => ({ type: 'bin', op: '*', left: a, right: b }), final);
  }

  private nombre(nombre: string): Nodo {
    const lista = this.lista(nombre);
    return lista ? { type: 'index', base: id(lista), index: [LUGAR] } : id(nombre);
  }

  nodo(n: Nodo): Nodo {
    if (n.type === 'id') return this.letras(n.name) ?? this.nombre(n.name);
    if (n.type === 'pow' && n.base.type === 'id') {
      const producto = this.letras(n.base.name, n.exp);
      if (producto) return producto;
    }
    if (n.type === 'index' || (n.type === 'call' && !DE_UN_NUMERO.has(n.name))) return n;
    return conHijos(n, (hijo) => this.nodo(hijo));
  }
}

/** Σxy without limits goes over the lists in it: the arguments of the same sum with an index. */
export function conLimites(cuerpo: Nodo, ambito: Ambito | null): Nodo[] | null {
  const cambio = new PorElementos(ambito);
  const termino = cambio.nodo(cuerpo);
  const [largo, otro] = cambio.largos;
  if (largo === undefined) return null;
  if (otro !== undefined) {
    throw new EvalError(
      `Las listas de la sumatoria tienen que ser igual de largas (tienen ${largo} y ${otro} valores).`,
    );
  }
  return [termino, LUGAR, { type: 'num', value: 1 }, { type: 'num', value: largo }];
}

/** What a sum without limits takes as it is read: Σ(x − 2), and Σx, which comes as a name; −Σp is that of −p. */
export const sumada = (n: Nodo): Nodo | null => {
  if (n.type === 'neg') {
    const arg = sumada(n.arg);
    return arg && { type: 'neg', arg };
  }
  if (n.type === 'call') return n.name === 'Sum' && n.args.length === 1 ? n.args[0]! : null;
  const lista = n.type === 'id' ? trasSigma(n.name) : null;
  return lista === null ? null : id(lista);
};

const MULTIPLICAN = new Set(['*', '×', '/']);

/**
 * Σx·f of two lists is the sum of their products, as Σxf is, while ΣF·d goes on with the one number that ΣF is: the chain
 * with the lists in its sums. Null when it stays as it is.
 */
export function conSusFactores(pie: Nodo, pasos: readonly NodoBin[], ambito: Ambito | null): Nodo | null {
  const abierta = (n: Nodo): Nodo | null => {
    const [sin, cuerpo] = [n.type === 'neg' ? n.arg : n, sumada(n)];
    return sin.type === 'id' && ambito?.get(sin.name) !== undefined ? null : cuerpo;
  };
  let [hecho, cuerpo, cambia] = [pie, abierta(pie), false];
  let pon = (suma: Nodo): Nodo => suma;
  for (const paso of pasos) {
    const otra = abierta(paso.right);
    const antes = hecho;
    hecho = { ...paso, left: antes };
    if (cuerpo && !otra && MULTIPLICAN.has(paso.op)) {
      cuerpo = { ...paso, left: cuerpo };
      const factor = new PorElementos(ambito);
      factor.nodo(paso.right);
      if (factor.largos.size === 0) continue;
      hecho = pon({ type: 'call', name: 'Sum', args: [cuerpo] });
      cambia = true;
    } else {
      cuerpo = paso.op === '*' ? otra : null;
      pon = (suma) => ({ ...paso, left: antes, right: suma });
    }
  }
  return cambia ? hecho : null;
}

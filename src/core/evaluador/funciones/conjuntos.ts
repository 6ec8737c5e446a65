import { EvalError } from '../../comun/errores';
import { toText } from '../../lenguaje/imprime';
import type { Nodo } from '../../lenguaje/tipos';
import { scalar } from '../../unidades/magnitud';
import { partes } from '../conjuntos';
import { evaluate } from '../despacho';
import { type Conjunto, Dibujo, isConjunto, type Valor } from '../valores';
import type { Interna, Perezosa } from './tipos';

const conjunto = (v: Valor | undefined, nombre: string): Conjunto => {
  if (isConjunto(v)) return v;
  throw new EvalError(`${nombre} es de un conjunto, como {1, 2, 3}.`);
};

export const DE_CONJUNTOS: Record<string, Interna> = {
  cardinal: [1, 1, ([v], { nombre }) => scalar(conjunto(v, nombre).elems.length)],
  partes: [1, 1, ([v], { nombre }) => partes(conjunto(v, nombre))],
};

const rotulo = (nodo: Nodo, otro: string): string => (nodo.type === 'id' ? toText(nodo) : otro);

/** venn(A, B) or venn(A, B, x): the diagram, with x in its place. */
const venn: Perezosa = ({ args }, ambito, ctx) => {
  if (args.length < 2 || args.length > 3) {
    throw new EvalError('venn(A, B) dibuja dos conjuntos; venn(A, B, x) pone además el elemento x en su sitio.');
  }
  const [A, B] = args.slice(0, 2).map((n) => conjunto(evaluate(n, ambito, ctx), 'venn')) as [Conjunto, Conjunto];
  const x = args[2];
  return new Dibujo({
    tipo: 'venn',
    A,
    B,
    nA: rotulo(args[0]!, 'A'),
    nB: rotulo(args[1]!, 'B'),
    ...(x && { x: evaluate(x, ambito, ctx), nx: rotulo(x, '') }),
  });
};

export const DIAGRAMAS: Record<string, Perezosa> = { venn };

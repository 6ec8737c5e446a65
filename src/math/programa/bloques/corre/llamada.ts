import { EvalError } from '../../../../core/comun/errores';
import { Fn, isComplex, isQuantity, Matrix, Texto, type Valor } from '../../../../core/evaluador/valores';
import { nombreUnico } from '../../../../core/grafo/nombres';
import type { Nodo, NodoCall } from '../../../../core/lenguaje/tipos';
import type { FuncionLocal } from '../compila/codigo';
import { enlaza } from '../lee/enlaza';
import type { Firma, Parametro } from '../tipos';
import { dicho, escrito } from './escribe';
import type { Marco } from './marco';
import type { Proceso } from './proceso';

export type Posicionales = readonly Valor[];
export type ConNombre = readonly (readonly [nombre: string, valor: Valor])[];

/** The text that a ** parameter holds: it can be shown, and a loop takes its pairs one by one. */
function textoOpciones(extras: ConNombre): Texto {
  const pares = extras.map(([nombre, valor]) => `${nombre} = ${escrito(valor)}`);
  const texto = new Texto(pares.join(', '));
  texto.lista = pares.map((par) => new Texto(par));
  texto.claves = extras.map(([nombre]) => nombre);
  return texto;
}

function vectorDeSobra(nombre: string, valores: Posicionales): Matrix {
  const filas = valores.map((v, i) => {
    if (isQuantity(v) || isComplex(v)) return [v];
    throw new Error(
      `*${nombre} recoge los argumentos de sobra en un vector, y en un vector solo caben números: el ${i + 1}.º de sobra es ${dicho(v)}.`,
    );
  });
  return new Matrix(filas);
}

/** The variables with which a call begins. */
export function argumentos(
  firma: Firma,
  quien: string,
  pos: Posicionales,
  nom: ConNombre,
  defecto: (item: Parametro) => Valor,
): Record<string, Valor> {
  const { args, extras } = enlaza<Valor>(firma, pos, nom, quien, defecto);
  const variables = Object.create(null) as Record<string, Valor>;
  for (const [nombre, v] of args)
    variables[nombreUnico(nombre)] = Array.isArray(v) ? vectorDeSobra(nombre, v) : (v as Valor);
  if (firma.clave !== null) {
    for (const [nombre, v] of extras) variables[nombreUnico(nombre)] = v;
    variables[nombreUnico(firma.clave)] = textoOpciones(extras);
  }
  return variables;
}

export interface Llamable {
  nombre: string;
  doc: string;
  firma: Firma;
  /** "f(x, n = 2)". */
  texto: string;
}

/** Reads the arguments of a written call; a text may be one, and each may be given by its name. */
function leeArgumentos(
  { nombre, texto }: Llamable,
  nodos: readonly Nodo[],
  evalua: (n: Nodo) => Valor,
): [Valor[], [string, Valor][]] {
  const pos: Valor[] = [];
  const nom = new Map<string, Valor>();
  for (const nodo of nodos) {
    if (nodo.type === 'nombrado') {
      if (nom.has(nodo.name)) throw new EvalError(`«${nodo.name}» está dos veces en la llamada a ${texto}.`);
      nom.set(nodo.name, evalua(nodo.value));
    } else if (nom.size) {
      throw new EvalError(
        `En ${texto} los argumentos sin nombre van antes que los que llevan nombre (como en Python): ${nombre}(1, 2, paso = 0.5).`,
      );
    } else pos.push(evalua(nodo));
  }
  return [pos, [...nom]];
}

/** A function that formulas call and a program answers. */
export function creaFuncion(quien: Llamable, llama: (pos: Posicionales, nom: ConNombre) => Valor): Fn {
  const { nombre: name, firma } = quien;
  const params = firma.lista.filter((p) => p.tipo === 'normal' && !p.soloNombre).map((p) => p.nombre);
  // Whoever reads its formula finds a function, and no invented number.
  const cuerpo: NodoCall = { type: 'call', name, args: params.map((p): Nodo => ({ type: 'id', name: p })) };
  const fn = new Fn(name, params, cuerpo);
  fn.nativo = (args) => llama(args, []);
  fn.nativoNodos = (nodos, evalua) => llama(...leeArgumentos(quien, nodos, evalua));
  return Object.assign(fn, {
    aridadLibre: firma.libre,
    esPrograma: true,
    doc: quien.doc,
    firma: quien.texto,
  });
}

/** A function ended without a value. Whoever only calls it does not miss one. */
export class SinValor extends EvalError {
  constructor(readonly quien: Llamable) {
    super(`${quien.texto} terminó sin dar ningún valor: ponle un «devolver».`);
  }
}

/** A function of the program itself: it sees the program's variables and assigns its own. */
export function funcionDe(f: FuncionLocal, fuera: Marco, p: Proceso): Fn {
  const defecto = ({ nombre }: Parametro): Valor => p.valor(f.defectos.get(nombre)!, fuera);
  return creaFuncion(f, (pos, nom) =>
    p.cadena.llama(() => {
      const donde = p.donde;
      const marco = p.marco(fuera.textos, fuera, f);
      for (const [n, v] of Object.entries(argumentos(f.firma, f.texto, pos, nom, defecto))) marco.recibe(n, v);
      for (const interior of f.funciones) marco.funciones.set(interior.nombre, funcionDe(interior, marco, p));
      p.corre(f.cuerpo, marco);
      if (marco.ultimo === undefined) throw new SinValor(f);
      p.donde = donde;
      return marco.ultimo;
    }),
  );
}

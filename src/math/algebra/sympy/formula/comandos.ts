import { nombreTex } from '../../../../core/evaluador/muestra';
import { isFn, isMatrix, isNumber } from '../../../../core/evaluador/valores';
import { recorre } from '../../../../core/lenguaje/arbol';
import { toText } from '../../../../core/lenguaje/imprime';
import { nombresLibres } from '../../../../core/lenguaje/libres';
import type { Nodo, NodoBin, NodoCall, NodoCmp } from '../../../../core/lenguaje/tipos';
import { canonicaConPasos, tareaCampo, tareaLimite, tareaSuma } from '../tareas/canonicas';
import { funcionesDerivadas, pela } from '../tareas/derivadas';
import { tareaEcuacionMatricial } from '../tareas/ecuacion-matricial';
import { tareaEDO, tareaSistemaEDO } from '../tareas/edo';
import { letraPropia } from '../tareas/letra-propia';
import { filasPy, matrizDeLaHoja, matrizPy, sistemaDeMatrices } from '../tareas/matrices';
import { tareaSerie } from '../tareas/series';
import { tareaTransformada } from '../tareas/transformadas';
import { celdasPy } from '../texto/imprime';
import { nombrePy } from '../texto/nombres';
import { type Lugar, miraHoja, preparaExpresion } from '../texto/prepara';
import type { Decision } from '../tipos';
import {
  comoEcuacion,
  esIgualdad,
  incognitasDe,
  reparte,
  type Sitio,
  tareaIncognita,
  tareaSistema,
} from './ecuaciones';
import { variableDelComando } from './incognita';

/** Null: not its kind of call; the formula goes on as an expression. */
type Encargo = (llamada: NodoCall, sitio: Sitio) => Decision | null;

/** An equation as the expression that is zero in it. */
function sinIgual(nodo: Nodo): [expresion: Nodo, avisos?: string[]] {
  const n = pela(nodo);
  if (!esIgualdad(n)) return [nodo];
  const derecha = pela(n.right);
  const esCero = derecha.type === 'num' && derecha.value === 0;
  return [
    esCero ? n.left : { type: 'bin', op: '-', left: n.left, right: n.right },
    ['En la ecuación todo se pasó a la izquierda del «=»: lo que sale es igual a cero.'],
  ];
}

/** What stands in a call behind all that its work reads. Left out, the answer would be that of another question. */
const sobra = (nodo: Nodo, nombre: string, ejemplo: string): Decision => ({
  error: `En ${nombre}(…) sobra «${toText(nodo)}»: se escribe ${ejemplo}. Si es la parte decimal de un número, escríbelo con punto, o separa las casillas con punto y coma.`,
});

/** The letters of an expression that are a number on the sheet: x² − 9 is factored as it stands. A name alone is its value. */
function conValor(f: Nodo, sitio: Lugar): string[] {
  const valorDe = miraHoja(sitio);
  return pela(f).type === 'id' ? [] : [...nombresLibres(f).letras].filter((n) => isNumber(valorDe(n)));
}

/** Work on the form of one expression. */
const deForma =
  (operacion: string): Encargo =>
  ({ name, args }, sitio) => {
    if (!args[0]) return { error: `${name}(…) necesita una expresión entre los paréntesis.` };
    const demas = args.find((a, k) => k > 1 || (k === 1 && a.type !== 'id'));
    if (demas) return sobra(demas, name, `${name}(x^2 - 4)`);
    const [f, avisos] = sinIgual(args[0]);
    const letras = conValor(f, sitio);
    const lecturas = letras.map((n) => `«${n}» es aquí una letra: no cuenta el valor que tiene arriba en la hoja.`);
    const sola = pela(f);
    // ∫ ax dx keeps its constant
    const integrada =
      letras.length > 0 && sola.type === 'call' && /^integral$/i.test(sola.name)
        ? canonicaConPasos(
            { ...sola, name: 'Integral' },
            { ...sitio, comoLetras: [...(sitio?.comoLetras ?? []), ...letras] },
          )
        : null;
    if (integrada) return { ...integrada, lecturas };
    const p = preparaExpresion(f, sitio, { excluir: letras });
    const tarea = { operacion, expresion: p.python, variable: variableDelComando(args, 1, p), nombres: p.libres };
    return { tarea, ...(avisos && { avisos }), ...(lecturas.length > 0 && { lecturas }) };
  };

/** derivada(f) and integral(f) in the letter that their function has. */
const conLetra =
  (signo: 'Derivative' | 'Integral', numeros: number, ejemplo: string): Encargo =>
  (llamada, sitio) => {
    const [f, letra, ...resto] = llamada.args;
    if (!f) return { error: `${llamada.name}(…) necesita una expresión entre los paréntesis.` };
    if (letra && pela(letra).type !== 'id') {
      return { error: `A ${llamada.name}(…) le falta la letra detrás de la expresión: ${ejemplo}.` };
    }
    if (resto.length > numeros) return sobra(resto.at(-1)!, llamada.name, ejemplo);
    const otra: Nodo = letra ?? { type: 'id', name: letraPropia(f, miraHoja(sitio)).letra };
    return canonicaConPasos({ ...llamada, name: signo, args: [f, otra, ...resto] }, sitio);
  };

/** The labels that the engine's answers begin with, written for a matrix called A. */
const ROTULOS_MAT: Readonly<Partial<Record<string, (letra: string) => string>>> = {
  mat_inversa: (A) => `${A}^{-1} = `,
  mat_laplace: (A) => `\\det ${A} = `,
  mat_determinante: (A) => `\\det ${A} = `,
  mat_rref: (A) => `\\operatorname{rref} ${A} = `,
  mat_rango: (A) => `\\operatorname{rango} ${A} = `,
};

/** Work on one matrix, written out or named. */
const deMatriz =
  (operacion: string, obliga = true): Encargo =>
  ({ name, args }, sitio) => {
    const [m] = args;
    const filas = m && args.length === 1 ? filasPy(m, sitio) : null;
    const nombre = m && pela(m);
    if (!filas) {
      if (!obliga) return null;
      const porque = nombre?.type === 'id' ? matrizDeLaHoja(nombre.name, sitio) : null;
      if (porque && 'error' in porque) return porque;
      return { error: `${name}(…) necesita una matriz, por ejemplo ${name}([1, 2; 3, 4]).` };
    }
    const rotulo = ROTULOS_MAT[operacion];
    // A matrix without a name: the answer stands alone.
    const a = rotulo && nombre?.type === 'id' ? rotulo(nombreTex(nombre.name)) : '';
    return {
      tarea: { operacion, A: matrizPy(filas) },
      ...(rotulo && { rotulo: { de: rotulo('A'), a } }),
    };
  };

/** The rank is a whole question, also of A − k·I: the engine tells for which k it falls. */
const rango: Encargo = (llamada, sitio) => {
  const [m] = llamada.args;
  const deUna = deMatriz('mat_rango', false)(llamada, sitio);
  if (deUna || !m || llamada.args.length > 1) return deUna;
  const p = preparaExpresion(m, sitio);
  return p.libres.length > 0 ? { tarea: { operacion: 'mat_rango', A: `Matrix(${p.python})` } } : null;
};

const esMatriz = (n: Nodo, sitio: Lugar): boolean => {
  const p = pela(n);
  const valor = p.type === 'id' ? miraHoja(sitio)(p.name) : undefined;
  return p.type === 'matrix' || (valor !== undefined && isMatrix(valor));
};

/** The letters of a vector written with one in each place; x₁, x₂… when it has a name. */
function letrasDe(nodo: Nodo | undefined, cuantas: number): string[] | null {
  const n = nodo && pela(nodo);
  if (n?.type === 'id') return Array.from({ length: cuantas }, (_, k) => `${nombrePy(n.name)}${k + 1}`);
  const celdas = n?.type === 'matrix' ? n.rows.flat().map(pela) : [];
  return celdas.length > 0 && celdas.every((c) => c.type === 'id') ? celdas.map((c) => nombrePy(c.name)) : null;
}

/** A·x = b, from its two matrices and, where they are written, the letters of x. */
function tareaMatrices(A: Nodo, b: Nodo, sitio: Lugar, x?: Nodo): Decision | null {
  if (!esMatriz(A, sitio) || !esMatriz(b, sitio)) return null;
  const [filasA, filasB] = [filasPy(A, sitio), filasPy(b, sitio)];
  if (!filasA || !filasB) {
    const malo = pela(filasA ? b : A);
    const porque = malo.type === 'id' ? matrizDeLaHoja(malo.name, sitio) : null;
    return porque && 'error' in porque ? porque : { error: 'El sistema necesita dos matrices de números.' };
  }
  // A row of constants is taken as the column that it means.
  const columna = filasB.length === 1 && filasA.length > 1 ? filasB[0]!.map((c) => [c]) : filasB;
  const letras = letrasDe(x, filasA[0]!.length);
  const propias = letras?.length === filasA[0]!.length ? letras : undefined;
  return { tarea: { operacion: 'sistema_matricial', ...sistemaDeMatrices(filasA, columna, propias) } };
}

/** u = k·v, or A² = [1, b; 0, 1]: each cell is an equation for the letters in them. */
function tareaCeldas(ecuacion: NodoCmp, sitio: Sitio, pedida?: string): Decision | null {
  const p = preparaExpresion(ecuacion, sitio, { excluir: pedida ? [pedida] : [] });
  const lados = [ecuacion.left, ecuacion.right].map((lado) => ({ lado: pela(lado), celdas: celdasPy(lado, p) }));
  const unas = lados.find((l) => l.celdas)?.celdas;
  if (!unas || p.libres.length === 0) return null;
  const [a, b] = lados.map(({ lado, celdas }) =>
    !celdas && lado.type === 'num' && lado.value === 0 ? unas.map((fila) => fila.map(() => '0')) : celdas,
  );
  if (!a || !b || a.length !== b.length || a[0]!.length !== b[0]!.length) return null;
  const iguales = [...new Set(a.flatMap((fila, i) => fila.map((c, j) => `${c} = ${b[i]![j]}`)))];
  const variables = pedida ? [nombrePy(pedida)] : incognitasDe(p.libres, iguales.length, sitio);
  const tarea = { ecuaciones: iguales.join('\n'), variables: variables.join(' '), nombres: p.libres };
  return { tarea: { operacion: 'sistema', ...tarea } };
}

/** The same, written as an equation. */
export function tareaMatricial(ecuacion: NodoCmp, sitio: Sitio, pedida?: string): Decision | null {
  const deMatrices = tareaEcuacionMatricial(ecuacion, sitio, pedida);
  if (deMatrices) return deMatrices;
  const { left, right } = ecuacion;
  const producto = pela(left);
  const factor = producto.type === 'bin' && producto.op === '*' ? pela(producto.right) : null;
  // AB = B below a matrix B asks whether it is so
  const valor = factor?.type === 'id' ? miraHoja(sitio)(factor.name) : undefined;
  const esMatrizDada = valor !== undefined && isMatrix(valor) && valor.cols > 1;
  const esIncognita = (factor?.type === 'id' && !esMatrizDada) || (factor?.type === 'matrix' && letrasDe(factor, 0));
  const conVector = esIncognita ? tareaMatrices((producto as NodoBin).left, right, sitio, factor) : null;
  return conVector ?? tareaCeldas(ecuacion, sitio, pedida);
}

/** y(0) = 1 and y′(0) = 2 say where the solution passes; a prime without a number is the equation itself. */
function esCondicion(n: Nodo): boolean {
  const p = pela(n);
  if (!esIgualdad(p)) return false;
  const izquierda = pela(p.left);
  if (izquierda.type === 'prime') return izquierda.args?.length === 1 && izquierda.args[0]!.type !== 'id';
  return (
    izquierda.type === 'bin' &&
    izquierda.implicit === true &&
    izquierda.left.type === 'id' &&
    izquierda.right.type === 'group'
  );
}

/** Differential equations with their conditions among them: one, or a system; null where one has no derivative. */
function tareaEDOs(nodos: readonly Nodo[], sitio: Sitio): Decision | null {
  const condiciones = nodos.filter(esCondicion);
  const [unica, ...mas] = nodos.filter((n) => !condiciones.includes(n));
  if (!unica) return null;
  return mas.length > 0
    ? tareaSistemaEDO([unica, ...mas], sitio, condiciones)
    : tareaEDO(comoEcuacion(unica), sitio, [], condiciones);
}

const resuelve =
  (operacion: string): Encargo =>
  (llamada, sitio) => {
    const [A, b] = llamada.args;
    if (!A) return { error: `${llamada.name}(…) necesita la ecuación, por ejemplo solve(x^2 = 4, x).` };
    const matrices = llamada.args.length === 2 && b ? tareaMatrices(A, b, sitio) : null;
    if (matrices) return matrices;
    const { ecuaciones, incognitas } = reparte(llamada.args);
    const numero = ecuaciones.find((n) => n.type === 'num');
    if (numero) return sobra(numero, llamada.name, `${llamada.name}(x + y = 3, x - y = 1)`);
    if (ecuaciones.length > 1) return tareaEDOs(ecuaciones, sitio) ?? tareaSistema(ecuaciones, incognitas, sitio);
    const [unica] = ecuaciones as [Nodo];
    if (incognitas.length > 1) return tareaSistema(ecuaciones, incognitas, sitio);
    if (unica.type === 'logic' || (unica.type === 'cmp' && !esIgualdad(unica))) {
      return tareaIncognita('desigualdad', unica, sitio, incognitas[0]);
    }
    const ecuacion = comoEcuacion(unica);
    const [pedida] = incognitas;
    return (
      (!pedida || funcionesDerivadas(ecuacion, sitio).includes(pedida) ? tareaEDO(ecuacion, sitio) : null) ??
      tareaMatricial(ecuacion, sitio, pedida) ??
      tareaIncognita(operacion, ecuacion, sitio, incognitas[0])
    );
  };

/** Whether an equation has the derivative of a function that the sheet knows. */
const derivaConocida =
  (sitio: Sitio) =>
  (n: Nodo): boolean => {
    let es = false;
    const valorDe = miraHoja(sitio);
    recorre(n, (x) => {
      const valor = x.type === 'prime' && x.arg.type === 'id' ? valorDe(x.arg.name) : undefined;
      es ||= valor !== undefined && isFn(valor);
    });
    return es;
  };

const dsolve: Encargo = ({ args }, sitio) => {
  const [primera, ...resto] = args.map(pela);
  if (!primera) return { error: "dsolve(…) necesita la ecuación, por ejemplo dsolve(y' = 2y, y(0) = 1)." };
  const demas = resto.find((n) => n.type !== 'cmp' && n.type !== 'id');
  if (demas) return sobra(demas, 'dsolve', "dsolve(y' = 2y, y(0) = 1)");
  const ecuaciones = [primera, ...resto.filter((n) => n.type === 'cmp')];
  // f′(1) = 0; f(1) = 2 below f(x) := x³ + a·x² + b·x look for a and b
  const dePuntos = ecuaciones.length > 1 && ecuaciones.every(esIgualdad) && ecuaciones.some(derivaConocida(sitio));
  return (
    tareaEDOs(ecuaciones, sitio) ??
    (dePuntos ? tareaSistema(ecuaciones, [], sitio) : null) ?? {
      error: "En esta ecuación no hay ninguna derivada. Escríbela con apóstrofos: y' es la primera e y'' la segunda.",
    }
  );
};

const SIN_DIFERENCIAL = 'A la integral le falta decir por qué letra se integra: termínala en dx.';
const sinLimites = (letra: string): string =>
  `A la integral en d${letra} le faltan los límites: escribe una integral por cada letra, con dx y dy.`;

/** Why an integral cannot be worked out: it names no letter, or a region, as ∬ f dA does. */
function faltaEn({ args }: NodoCall): string | null {
  const [f, letra] = args.map(pela);
  const interior = f?.type === 'call' && f.name === 'Integral' ? f : null;
  if (!f || !letra) {
    if (!interior) return SIN_DIFERENCIAL;
    return interior.args[1] ? sinLimites(toText(interior.args[1])) : faltaEn(interior);
  }
  if (args.length === 3) return 'A la integral le falta uno de sus dos límites.';
  if (interior) return faltaEn(interior);
  const { letras } = nombresLibres(f);
  const deRegion = letra.type === 'id' && /^\p{Lu}$/u.test(letra.name) && letras.size > 0 && !letras.has(letra.name);
  return deRegion ? sinLimites(letra.name) : null;
}

const integral: Encargo = (llamada, sitio) => {
  const error = faltaEn(llamada);
  return error ? { error } : canonicaConPasos(llamada, sitio);
};

/** What the engine does for a call that is a whole formula, by the name that the call carries. */
export const ENCARGOS: Readonly<Record<string, Encargo>> = {
  factor: deForma('factorizar'),
  expand: deForma('desarrollar'),
  simplify: deForma('simplificar'),
  apart: deForma('fracciones_parciales'),
  together: deForma('juntar'),
  cancel: deForma('cancelar'),
  trigsimp: deForma('trig'),
  derivada: conLetra('Derivative', 1, 'derivada(x^3, x, 2)'),
  Derivative: canonicaConPasos,
  integral: conLetra('Integral', 2, 'integral(x^2, x, 0, 1)'),
  Integral: integral,
  limite: tareaLimite,
  // the sheet sends who writes it so here, with an arrow
  lim: tareaLimite,
  Limit: tareaLimite,
  sumatoria: tareaSuma,
  Sum: tareaSuma,
  productorio: tareaSuma,
  Product: tareaSuma,
  resolver: resuelve('resolver'),
  despejar: resuelve('despejar'),
  linsolve: resuelve('resolver'),
  dsolve,
  series: tareaSerie,
  maclaurin: tareaSerie,
  seriefourier: tareaSerie,
  laplace: tareaTransformada,
  ilaplace: tareaTransformada,
  fourier: tareaTransformada,
  ifourier: tareaTransformada,
  grad: tareaCampo,
  div: tareaCampo,
  rot: tareaCampo,
  lap: tareaCampo,
  eigenvalues: deMatriz('mat_propios'),
  eigenvectores: deMatriz('mat_propios'),
  eigen: deMatriz('mat_propios', false),
  gaussjordan: deMatriz('mat_rref'),
  rref: deMatriz('mat_rref', false),
  inversapasos: deMatriz('mat_inversa'),
  inv: deMatriz('mat_inversa', false),
  detpasos: deMatriz('mat_laplace'),
  det: deMatriz('mat_determinante', false),
  rank: rango,
};

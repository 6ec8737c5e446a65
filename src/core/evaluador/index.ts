import { registra } from '../../torv';
import { EvalError } from '../comun/errores';
import { condicionNumerica, juzgaCondicion, juzgaDeterminante } from '../numerico/condicion';
import { binop, potencia, sinCorchetes } from './binarios';
import { compare } from './compara';
import { conjuntoLiteral, setop, setrel } from './conjuntos';
import { CONST_FIS, CONSTANTES } from './constantes';
import { capa } from './contexto';
import { evaluate, MANEJADORES } from './despacho';
import { cientificaVolada } from './frase';
import { call } from './funciones/llama';
import { prima } from './funciones/prima';
import { mismoElemento } from './igualdad';
import { logica, niega } from './logica';
import { indexar } from './matriz/indexa';
import { matrixLiteral } from './matriz/literal';
import { cifrasDeMatriz, svgDibujo, toLatex, valueLatex, valueText } from './muestra';
import { nombre } from './nombres';
import { numeral } from './numeros';
import { negate } from './operaciones';
import { evaluaSeguro } from './seguro';
import { runStatement } from './sentencia';
import { textoEscrito } from './textos';
import {
  Bool,
  Cx,
  Fn,
  isBool,
  isComplex,
  isConjunto,
  isDibujo,
  isFn,
  isLetra,
  isMatrix,
  isQuantity,
  Matrix,
  Texto,
} from './valores';

Object.assign(MANEJADORES, {
  num: numeral,
  id: nombre,
  group: (nodo, ambito, ctx) => evaluate(nodo.arg, ambito, ctx),
  neg: (nodo, ambito, ctx) => negate(sinCorchetes(nodo.arg, evaluate(nodo.arg, ambito, ctx))),
  bin: binop,
  pow: potencia,
  cmp: compare,
  set: conjuntoLiteral,
  setop,
  setrel,
  logic: logica,
  not: niega,
  matrix: matrixLiteral,
  index: indexar,
  texto: textoEscrito,
  call,
  prime: prima,
  nombrado: ({ name }) => {
    throw new EvalError(
      `«${name} = …» es un argumento con nombre, y solo lo admiten las funciones hechas con un Programa (región «Programa»). Aquí escribe solo el valor, en su sitio.`,
    );
  },
} satisfies typeof MANEJADORES);

export const Evaluator = {
  evaluate,
  evaluaSeguro,
  runStatement,
  capa,
  isQuantity,
  isComplex,
  isMatrix,
  isFn,
  isBool,
  isConjunto,
  isLetra,
  isDibujo,
  Matrix,
  Cx,
  Fn,
  Bool,
  Texto,
  mismoElemento,
  valueLatex,
  valueText,
  toLatex,
  cifrasDeMatriz,
  svgDibujo,
  cientificaVolada,
  condicionNumerica,
  juzgaCondicion,
  juzgaDeterminante,
  CONST_FIS,
  CONSTANTES,
};

declare module '../../torv' {
  interface Modulos {
    Evaluator: typeof Evaluator;
  }
}
registra('Evaluator', Evaluator);

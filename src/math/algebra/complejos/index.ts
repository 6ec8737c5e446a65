/*
 * Gathers the complex-number functions into one record and registers it under the name Complejos
 * as a side effect of being imported.
 */
import {
  argumento,
  complejo,
  conjugado,
  exp,
  limpia,
  limpio,
  ln,
  modulo,
  opuesto,
  por,
  potencia,
  raizCuadrada,
  rect,
  resta,
  suma,
} from '../../../core/numerico/complejo';
import { registra } from '../../../torv';
import { impedancia, reactancias } from './circuito';
import { latex, textoPolar } from './escribe';
import { de, entre, esReal, iguales, inverso, polar, raices, rectGrados } from './operaciones';

/**
 * Division here is the one from operaciones, which refuses a zero divisor with an EvalError.
 */
export const Complejos = {
  C: complejo,
  de,
  suma,
  resta,
  por,
  entre,
  potencia,
  raices,
  raizCuadrada,
  exp,
  ln,
  polar,
  rect,
  rectGrados,
  modulo,
  argumento,
  conjugado,
  opuesto,
  inverso,
  esReal,
  iguales,
  limpio,
  limpiaZ: limpia,
  latex,
  textoPolar,
  impedancia,
  reactancias,
};

/**
 * Tells the type checker about the new entry; at run time the call below does the work.
 */
declare module '../../../torv' {
  interface Modulos {
    Complejos: typeof Complejos;
  }
}
registra('Complejos', Complejos);

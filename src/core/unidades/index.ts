/*
 * Gathers the unit functions and classes of this folder into one object and registers it under the
 * name Units as soon as the module is loaded. The type of the registered module is derived from
 * that same object.
 */
import { registra } from '../../torv';
import { ErrorDimensional } from '../comun/errores';
import { pelado } from '../comun/texto';
import { add, div, mul, neg, pow, sub } from './aritmetica';
import { buscar, equivale, sugerencias } from './busca';
import { convert } from './convierte';
import { ambasDerivadas } from './derivada';
import { describe } from './describe';
import { dimEq, dimIsZero, dimName, dimVec, siTexto } from './dimension';
import { factoresDeTexto, textoDeFactores } from './factores';
import { familiaDe, familias, magnitudDe } from './familias';
import { bonito, cifras, format, natural, unitLatex } from './formato';
import { esHercio, vueltaDeHercio } from './hercio';
import { isQuantity, num, quantity, scalar } from './magnitud';
import { isUnit, lecturaDudosa, parseUnit, REG, resolveSym } from './registro';
import { Quantity, Unit } from './tipos';

/**
 * The keys are shorthand, so renaming an import here also renames what users of Units see.
 */
export const Units = {
  REG,
  resolveSym,
  isUnit,
  parseUnit,
  lecturaDudosa,
  Quantity,
  Unit,
  quantity,
  scalar,
  isQuantity,
  num,
  ErrorDimensional,
  dimVec,
  dimEq,
  dimIsZero,
  dimName,
  siTexto,
  convert,
  vueltaDeHercio,
  esHercio,
  add,
  sub,
  mul,
  div,
  neg,
  pow,
  describe,
  factoresDeTexto,
  textoDeFactores,
  ambasDerivadas,
  cifras,
  format,
  natural,
  bonito,
  unitLatex,
  familias,
  familiaDe,
  magnitudDe,
  sugerencias,
  buscar,
  equivale,
  pelado,
};

/**
 * Merges into the interface at compile time and leaves nothing at run time; the key must match the
 * name given to registra.
 */
declare module '../../torv' {
  interface Modulos {
    Units: typeof Units;
  }
}
registra('Units', Units);

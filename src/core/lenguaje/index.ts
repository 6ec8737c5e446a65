import { registra } from '../../torv';
import { ALIAS, BUILTIN_FUNCTIONS } from './funciones';
import { toText } from './imprime';
import { latexToPlain } from './latex';
import { cadenaNumerica, freeNames, statementReads } from './nombres';
import { toPython } from './python';
import { parse } from './sentencia';

export const AST = {
  parse,
  freeNames,
  statementReads,
  cadenaNumerica,
  toText,
  toPython,
  latexToPlain,
  BUILTIN_FUNCTIONS,
  ALIAS,
};

declare module '../../torv' {
  interface Modulos {
    AST: typeof AST;
  }
}
registra('AST', AST);

import { motivoDe } from '../../kits/comun';
import { Evaluator } from '../evaluador';
import type { Ambito, Contexto } from '../evaluador/contexto';
import { isFn } from '../evaluador/valores';
import { conHallados } from './hallados';
import type { NodoGrafo } from './nodo';
import { porNombreUnico } from './nombres';
import { comoLector, conEspera } from './prueba';
import type { Resultado } from './tipos';

export const sinValor = (writes: Resultado['writes'], kind: string, error: string | null = null): Resultado => ({
  writes,
  display: null,
  error,
  needsSymbolic: false,
  kind,
});

/** Computes one node. Whatever it throws becomes its own error. */
export function calcula(nodo: NodoGrafo, ambito: Ambito, ctx: Contexto): Resultado {
  nodo.fallo = null;
  const oFallo = (da: () => Resultado): Resultado => {
    try {
      return comoLector(nodo, da);
    } catch (error) {
      return sinValor(nodo.writes, 'error', motivoDe(error));
    }
  };
  const [resultado, espera] = conEspera(() =>
    oFallo(() => conHallados(nodo, () => oFallo(() => valor(nodo, ambito, ctx)))),
  );
  // a table or a plot tells it in a sentence of its own
  if (nodo.fallo && resultado.error?.includes(nodo.fallo)) resultado.dependencyError = true;
  // a region tells its failures in its own way
  if (espera && (resultado.error || nodo.evalFn)) resultado.espera = true;
  const heredado = resultado.dependencyError && nodo.falloSinValor;
  if (heredado || resultado.motivo?.clase === 'sin-valor') resultado.sinValor = true;
  return resultado;
}

function valor(nodo: NodoGrafo, ambito: Ambito, ctx: Contexto): Resultado {
  if (nodo.evalFn) {
    const r = nodo.evalFn(ambito, ctx) ?? {};
    return {
      writes: nodo.writes,
      value: r.value,
      valores: r.valores ? porNombreUnico(r.valores) : null,
      ...(r.errores && { errores: porNombreUnico(r.errores) }),
      display: r.display ?? null,
      error: r.error ?? null,
      needsSymbolic: !!r.needsSymbolic,
      kind: r.kind ?? 'custom',
      extra: r.extra,
    };
  }
  if (!nodo.statement) return sinValor(null, 'empty');
  const { statement, formato } = nodo;
  const resultado = Evaluator.runStatement(statement, ambito, formato ? { ...ctx, ...formato } : ctx);
  // A function sees what is defined before it. In g := f the value is f's own, which keeps its scope.
  if (isFn(resultado.value)) resultado.value.scope ??= ambito;
  return resultado;
}

/** The result of every member of a circle. */
export const resultadoCircular = (nodo: NodoGrafo): Resultado => ({
  ...sinValor(nodo.writes, 'ciclo', nodo.circulo?.error),
  ciclo: nodo.circulo?.ids,
});

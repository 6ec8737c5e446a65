import { statementReads } from '../lenguaje/nombres';
import type { Nodo, Sentencia } from '../lenguaje/tipos';
import { esHercio } from '../unidades/hercio';
import type { Ambito, Contexto } from './contexto';
import { textoDestino } from './destino';
import { conMedidas } from './medidas';
import { conMolares } from './molar';
import { conSombrero, esUnidadConCifra } from './sin-sombrero';
import type { Valor } from './valores';
import { variableOFallo } from './variables';
import { cuentaVueltas, giroEnHercios } from './vueltas';

/** What a formula makes of its text and its value, for tables, matrices and plots, which evaluate trees themselves. */

/** A statement with its measures as a formula below the same sheet reads them: 5 m, 3 kg/m3, 0,1 M. */
export function comoLaLee(s: Sentencia, ambito: Ambito | null): Sentencia {
  const molares = conMolares(s, ambito);
  const medida = conMedidas(molares && !molares.siFalla ? molares.leida : s, ambito);
  const conCifra = [...statementReads(medida).vars].some(
    (n) => esUnidadConCifra(n) && variableOFallo(n, ambito, null) === undefined,
  );
  return conCifra ? conSombrero(medida) : medida;
}

const EN_VUELTAS = /^(?:rpm|rps|(?:rev|vueltas?)(?:\/(?:s|min))?)$/;

/** A value with its turns counted as books do: π·d·n below n := 800 rpm. `nombre`: what it defines. */
export function conSusVueltas(
  valor: Valor,
  expr: Nodo,
  ambito: Ambito | null,
  ctx: Contexto,
  unidad?: Nodo | null,
  nombre?: string,
): Valor {
  const pedida = unidad ? textoDestino(unidad) : '';
  const enHercios = esHercio(pedida);
  const contado = cuentaVueltas(valor, expr, ambito, ctx, enHercios ? 'f' : nombre, EN_VUELTAS.exec(pedida)?.[0]);
  return enHercios ? giroEnHercios(contado, expr, ambito) : contado;
}

import type { FilasDeBloques } from '../../../core/ajenos';
import { registra } from '../../../torv';
import type { ModeloCircuito } from '../comun/tipos';
import { despeja } from '../ecuaciones/despeja';
import type { Sistema } from '../ecuaciones/tipos';
import { balance } from './balance';
import { exprTex, filaTex } from './escribe';
import { latino, leeNombre } from './nombre';
import { Nombres, type OpcionesNombres, sufijo } from './nombres';
import { conSub } from './piezas';
import { contextoDe, definiciones, escribeSistema } from './sistema';
import { omegaDe, valorTex } from './valor';

export type EcuacionesEscritas = { ok: true; filas: FilasDeBloques; sufijo: string } | { ok: false; error: string };

function intenta(modelo: ModeloCircuito, eq: Sistema, opc: OpcionesNombres): { filas: FilasDeBloques; N: Nombres } {
  const N = new Nombres(modelo, eq, opc);
  const cx = contextoDe(eq, N);
  const ent = { valores: opc.valores ?? {}, w: opc.w ?? omegaDe(modelo) };
  const resuelto = { ...ent, x: despeja(eq, ent) };
  const [explicado, ...resto] = escribeSistema(eq, N, cx, resuelto.x);
  const filas = [explicado!, ...definiciones(N), ...resto];
  if (opc.conBalance) filas.push(...balance(modelo, eq, resuelto, N, cx));
  return { N, filas };
}

/** The equations of a circuit as formulas that calculate on the sheet, names that nobody else has. */
function escribe(modelo: ModeloCircuito, eq: Sistema, opc: OpcionesNombres = {}): EcuacionesEscritas {
  const primero = intenta(modelo, eq, opc);
  const letra = sufijo(primero.N.definidos, opc.ocupados ?? []);
  const { filas } = letra ? intenta(modelo, eq, { ...opc, sufijo: letra }) : primero;
  return { ok: true, filas, sufijo: letra };
}

/** The node or mesh system of a circuit, written onto the sheet. */
export const CircuitoHoja = {
  nodos: escribe,
  mallas: escribe,
  latino,
  conSub,
  _internos: { leeNombre, exprTex, filaTex, valorTex, sufijo },
};

declare module '../../../torv' {
  interface Modulos {
    CircuitoHoja: typeof CircuitoHoja;
  }
}
registra('CircuitoHoja', CircuitoHoja);

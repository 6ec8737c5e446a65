import { resuelveAbsoluto } from './absoluto';
import { escrito, nodosFn } from './arbol';
import { buscaAtomos } from './atomos';
import { Crecido, err, SinFormula } from './error';
import { resuelveExpLog } from './expolog';
import { conCero } from './notacion';
import { exigeValores, resuelveNumerico } from './numerico';
import { resuelveRacionalNodo } from './polinomica';
import { resuelveRadical } from './radical';
import { empaqueta } from './resultado';
import type { Base, Estima, Nodo, Opciones, Rel, Resultado } from './tipos';

/** The exact solvers in the order in which they are tried. Null when the tree belongs to none. */
function exacta(nodo: Nodo, rel: Rel, v: string, estima: Estima): Base | null {
  if (nodosFn(nodo, 'abs').length) return resuelveAbsoluto(nodo, rel, v, estima);
  if (nodosFn(nodo, 'sqrt').length) return resuelveRadical(nodo, rel, v, estima);
  const atomos = buscaAtomos(nodo, v);
  if (atomos.length) return resuelveExpLog(nodo, rel, v, estima, atomos);
  return resuelveRacionalNodo(nodo, rel, v, estima);
}

/** A tree compared with 0. */
export function resuelveNodo(nodo: Nodo, rel: Rel, v: string, opciones: Opciones): Resultado {
  exigeValores(nodo, v);
  let base: Base | null = null;
  try {
    base = exacta(nodo, rel, v, { aprox: false });
  } catch (error) {
    // What no formula solves, or numbers too long for it, can still be studied.
    if (!(error instanceof SinFormula)) throw error;
    if (opciones.numerico === false && !(error instanceof Crecido)) throw error;
  }
  if (base) return empaqueta(base);
  if (opciones.numerico === false) {
    throw err(
      `No sé resolver esta inecuación de forma exacta: «${conCero(escrito(nodo), rel).txt}». Si quieres una respuesta aproximada en una ventana, activa el modo numérico.`,
    );
  }
  return empaqueta(resuelveNumerico(nodo, rel, v, opciones));
}

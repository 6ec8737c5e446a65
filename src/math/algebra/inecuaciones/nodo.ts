import { resuelveAbsoluto } from './absoluto';
import { escrito, nodosFn, recogeVars } from './arbol';
import { buscaAtomos } from './atomos';
import { Crecido, err, SinFormula } from './error';
import { resuelveExpLog } from './expolog';
import { aPol } from './fraccion';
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

const esNodo = (n: Nodo, x: number): boolean => n.t === 'num' && n.x === x;

/** e^p and 2^p, which are greater than 0 wherever p has a value, and a polynomial p has one everywhere. */
function siemprePositivo(n: Nodo, v: string): boolean {
  const exponente = n.t === 'fn' && n.n === 'exp' ? n.a : n.t === 'op' && n.o === '^' ? n.b : null;
  if (!exponente || !recogeVars(exponente).includes(v)) return false;
  const base = n.t === 'op' ? n.a : null;
  const crece = !base || base.t === 'cte' || (base.t === 'num' && base.x > 0);
  return crece && aPol(exponente, v, { aprox: false }) !== null;
}

/** What is compared with 0 without the factors that cannot change its sign; `quita` gets them. */
function sinPositivos(n: Nodo, v: string, quita: Nodo[]): Nodo {
  if (n.t === 'neg') return { ...n, a: sinPositivos(n.a, v, quita) };
  if (n.t !== 'op') return n;
  if (n.o === '-' && esNodo(n.b, 0)) return sinPositivos(n.a, v, quita);
  if (n.o !== '*' && n.o !== '/') return n;
  const [a, b] = [sinPositivos(n.a, v, quita), sinPositivos(n.b, v, quita)];
  if (siemprePositivo(b, v)) {
    quita.push(b);
    return a;
  }
  if (n.o === '*' && siemprePositivo(a, v)) {
    quita.push(a);
    return b;
  }
  return { ...n, a, b };
}

/** A tree compared with 0. */
export function resuelveNodo(entero: Nodo, rel: Rel, v: string, opciones: Opciones): Resultado {
  exigeValores(entero, v);
  const quitados: Nodo[] = [];
  const nodo = sinPositivos(entero, v, quitados);
  if (quitados.length) {
    const r = resuelveNodo(nodo, rel, v, opciones);
    const txt = escrito(quitados[0]!)
      .txt.replace(/\{(\w+)\}/g, '$1')
      .replace(/\{([^{}]*)\}/g, '($1)');
    const nota = `${txt} es siempre positivo: se puede dividir entre él sin que cambie el sentido.`;
    return { ...r, pasos: [{ tex: conCero(escrito(nodo), rel).tex, nota }, ...r.pasos] };
  }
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

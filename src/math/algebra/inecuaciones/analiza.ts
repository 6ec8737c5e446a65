/*
 * Turns typed text into one relation with two parsed sides, or a double inequality with three. The
 * text is cleaned and cut at its relation signs; a wrong number of signs or a blank side throws
 * before any side is parsed, and whether two signs agree is tested last. The literal cadena tells
 * a caller which of the two shapes came back.
 */
import { recogeVars } from './arbol';
import { err } from './error';
import { parseExpr } from './gramatica';
import { limpiaEntrada, VARIABLES } from './lee';
import type { Nodo, Opciones, Rel } from './tipos';

export interface Simple {
  cadena: false;
  rel: Rel;
  izq: Nodo;
  der: Nodo;
  variables: string[];
  texto: string;
}

/** a r1 medio r2 b */
export interface Cadena {
  cadena: true;
  a: Nodo;
  r1: Rel;
  medio: Nodo;
  r2: Rel;
  b: Nodo;
  variables: string[];
  texto: string;
}

const DOBLE = '−3 < 2x + 1 ≤ 7';

function compruebaSentido(r1: Rel, r2: Rel): void {
  if ([r1, r2].some((r) => r === '=' || r === '!=')) {
    throw err(`Una inecuación doble se escribe con < o ≤ en los dos sitios: ${DOBLE}.`);
  }
  // Only the first character is compared, so < goes with <=. With = and != already turned away, it
  // can only be < or >.
  if (r1[0] !== r2[0]) {
    throw err(
      `Los dos signos de una inecuación doble deben ir en el mismo sentido: ${DOBLE} (y no −3 < 2x + 1 > 7, que son dos cosas distintas).`,
    );
  }
}

/** Reads what was typed: one relation, or a double inequality. */
export function analiza(entrada: unknown, { vars = VARIABLES }: Opciones = {}): Simple | Cadena {
  const texto = limpiaEntrada(entrada);
  if (!texto) throw err('Escribe una inecuación, por ejemplo 3x − 5 < 7.');
  // The capture group keeps the signs in the result, so sides fall on even places and signs on odd
  // ones: 1<=x<3 gives 1, <=, x, <, 3. Two-character signs stand first in the pattern, or <= would
  // be cut as < and =.
  const piezas = texto.split(/(<=|>=|!=|[<>=])/);
  const signos = piezas.filter((_, i) => i % 2 === 1) as Rel[];
  const lados = piezas.filter((_, i) => i % 2 === 0);
  if (!signos.length) {
    throw err('Falta el signo de la desigualdad: <, >, ≤ (<=), ≥ (>=), = o ≠ (!=). Escribe por ejemplo 3x − 5 < 7.');
  }
  if (signos.length > 2) {
    throw err(`Hay demasiados signos de desigualdad seguidos. Una inecuación doble tiene dos: ${DOBLE}.`);
  }
  lados.forEach((lado, i) => {
    if (!lado.trim()) throw err(`Falta el lado ${i ? 'derecho' : 'izquierdo'} de la desigualdad.`);
  });
  const nodos = lados.map((lado) => parseExpr(lado.trim(), vars));
  const comun = { variables: recogeVars(...nodos), texto };
  const [r1, r2] = signos;
  if (!r2) return { cadena: false, rel: r1!, izq: nodos[0]!, der: nodos[1]!, ...comun };
  compruebaSentido(r1!, r2);
  return { cadena: true, a: nodos[0]!, r1: r1!, medio: nodos[1]!, r2, b: nodos[2]!, ...comun };
}

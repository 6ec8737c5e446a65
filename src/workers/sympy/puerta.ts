import type { Interprete } from './arranque';

/** A cell may put something else in the place of the browser's own. */
const { parse, stringify } = JSON;

/**
 * Calls a Python function of one text that answers with one. Data cross as JSON, so that no live Python object reaches
 * the page.
 */
export function llama({ py }: Pick<Interprete, 'py'>, funcion: string, dato: unknown): unknown {
  const responde = py.globals.get(funcion) as { (texto: string): string; destroy(): void };
  try {
    return parse(responde(stringify(dato)));
  } finally {
    responde.destroy();
  }
}

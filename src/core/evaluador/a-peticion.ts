import { alcanzable, type Modulos, pide, TORV } from '../../torv';

let pedido: Promise<unknown> | null = null;

/**
 * An engine that comes when it is asked for. The first formula that needs one asks; until it is there the answer is
 * nothing, and the graph calculates that formula again then.
 */
export function motorAPeticion<T>(nombre: string): T | undefined {
  const clave = nombre as keyof Modulos;
  if (!TORV[clave] && alcanzable(clave)) pedido ??= pide(clave).catch(() => undefined);
  return TORV[clave] as T | undefined;
}

/** What the last calculation asked for and did not find. */
export function tomaPedido(): Promise<unknown> | null {
  const suyo = pedido;
  pedido = null;
  return suyo;
}

import type { Nodo } from '../lenguaje/tipos';
import type { Ambito, Contexto } from './contexto';
import { evaluate } from './despacho';
import type { Valor } from './valores';

/** What callers that build their own scope may pass: a scope, or names with their values. */
export type AmbitoLibre =
  | Ambito
  | { get(nombre: string): Valor | null | undefined; has?(nombre: string): boolean }
  | ReadonlyMap<string, Valor>
  | Readonly<Record<string, Valor | undefined>>
  | null
  | undefined;

const tieneGet = (a: object): a is Ambito => typeof (a as Partial<Ambito>).get === 'function';

function comoAmbito(a: AmbitoLibre): Ambito | null {
  if (!a) return null;
  if (!tieneGet(a)) {
    const nombres = a as Record<string, Valor | undefined>;
    return { get: (n) => (Object.hasOwn(nombres, n) ? nombres[n] : undefined) };
  }
  return {
    get: (n) => a.get(n) ?? undefined,
    isLocal: (n) => a.isLocal?.(n) ?? false,
    hint: (n) => a.hint?.(n),
  };
}

/** `evaluate` for callers with scopes of their own. It throws Spanish errors too. */
export const evaluaSeguro = (nodo: Nodo, ambito?: AmbitoLibre, ctx: Contexto = {}): Valor =>
  evaluate(nodo, comoAmbito(ambito), ctx);

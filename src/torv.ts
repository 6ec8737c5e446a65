/**
 * Every module of the page, under its own name. A module adds its type here (declaration merging)
 * and its object with `registra`.
 */
// biome-ignore lint/suspicious/noEmptyInterface: each module declares its own entry
export interface Modulos {}

/** The registry. What stands in a later layer, or may be missing, is reached through it at call time. */
export const TORV: Partial<Modulos> = ((globalThis as { TORV?: Partial<Modulos> }).TORV ??= {});

/** Publishes a module's object under its name. */
export function registra<K extends keyof Modulos>(nombre: K, modulo: Modulos[K]): void {
  TORV[nombre] = modulo;
}

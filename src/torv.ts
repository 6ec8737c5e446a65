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

/** How to fetch the modules that come only when somebody asks for them. */
export type Cargas = { readonly [K in keyof Modulos]?: () => Promise<unknown> };

let cargas: Cargas = {};

export function alPedir(mas: Cargas): void {
  cargas = { ...cargas, ...mas };
}

/** Whether a module is there, or comes when it is asked for. */
export const alcanzable = (nombre: keyof Modulos): boolean => Boolean(TORV[nombre] ?? cargas[nombre]);

/**
 * A module that does not come with the page: `const { sumas } = await pide('Riemann')`. Fetched once; when that fails it
 * is an error, and the next call tries again.
 */
export async function pide<K extends keyof Modulos>(nombre: K): Promise<Modulos[K]> {
  if (!TORV[nombre]) await cargas[nombre]?.();
  const modulo = TORV[nombre];
  if (!modulo) throw new Error(`El módulo «${nombre}» no está en esta versión`);
  return modulo as Modulos[K];
}

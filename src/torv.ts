/**
 * Every module of the page, under its own name. A module adds its type here (declaration merging)
 * and its object with `registra`.
 */
// biome-ignore lint/suspicious/noEmptyInterface: each module declares its own entry
export interface Modulos {}

/** The registry. What stands in a later layer, or may be missing, is reached through it at call time. */
export const TORV: Partial<Modulos> = ((globalThis as { TORV?: Partial<Modulos> }).TORV ??= {});

const esperan = new Map<keyof Modulos, ((modulo: never) => void)[]>();

/** Publishes a module's object under its name. */
export function registra<K extends keyof Modulos>(nombre: K, modulo: Modulos[K]): void {
  TORV[nombre] = modulo;
  const pendientes = esperan.get(nombre) ?? [];
  esperan.delete(nombre);
  for (const fn of pendientes) llama(fn as (m: Modulos[K]) => void, modulo);
}

/** Who waits for a module does not make it fail. */
function llama<M>(fn: (modulo: M) => void, modulo: M): void {
  try {
    fn(modulo);
  } catch (error) {
    console.error('TORV', error);
  }
}

/** Runs something with a module: now, or once when it comes. */
export function cuando<K extends keyof Modulos>(nombre: K, fn: (modulo: NonNullable<Modulos[K]>) => void): void {
  const modulo = TORV[nombre];
  if (modulo) fn(modulo);
  else esperan.set(nombre, [...(esperan.get(nombre) ?? []), fn]);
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

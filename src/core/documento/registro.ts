import { aSalvo } from './a-salvo';
import type { EntradaLab, Tarjeta } from './tarjeta';
import type { ClaseRegion } from './tipos';

const CLASES = new Map<string, ClaseRegion>();
/** Bring a type's code; each settles once it has run. */
const CARGAS = new Map<string, (tipo: string) => Promise<unknown>>();
const TARJETAS = new Map<string, Tarjeta>();

/** Adds a region type. The card may have come before, with `registraPendiente` or `anuncia`. */
export function register(tipo: string, clase: ClaseRegion, tarjeta?: Tarjeta): void {
  CLASES.set(tipo, aSalvo(clase));
  if (tarjeta) TARJETAS.set(tipo, tarjeta);
}

/** Adds a region type whose code comes with the first region that needs it, and has to `register` it then. */
export function registraPendiente(
  tipo: string,
  carga: (tipo: string) => Promise<unknown>,
  tarjeta: Tarjeta | string,
): void {
  CARGAS.set(tipo, carga);
  anuncia(tipo, typeof tarjeta === 'string' ? { nombre: tarjeta } : tarjeta);
}

/** Tells what a type is called that this page may not be able to show. */
export const anuncia = (tipo: string, tarjeta: Tarjeta): void => void TARJETAS.set(tipo, tarjeta);

/** Every type that can be inserted: registered ones and those whose code is fetched on demand. */
export const types = (): string[] => [...new Set([...CLASES.keys(), ...CARGAS.keys()])];

/** A region of this type can be inserted on this page. */
export const hay = (tipo: string): boolean => CLASES.has(tipo) || CARGAS.has(tipo);

export const claseDe = (tipo: string): ClaseRegion | null => CLASES.get(tipo) ?? null;

export const tarjetaDe = (tipo: string): Tarjeta | undefined => TARJETAS.get(tipo);

/** The cards of the types that can be inserted. */
export const tarjetas = (): [tipo: string, tarjeta: Tarjeta][] => [...TARJETAS].filter(([tipo]) => hay(tipo));

/** The laboratories of this page, in the order in which they came. */
export const laboratorios = (): EntradaLab[] =>
  tarjetas().flatMap(([type, { laboratorio }]) => (laboratorio ? { type, ...laboratorio } : []));

export const cargado = (tipo: string): boolean => CLASES.has(tipo);

export const pendiente = (tipo: string): boolean => CARGAS.has(tipo) && !CLASES.has(tipo);

async function trae(tipo: string): Promise<void> {
  await Promise.resolve();
  await CARGAS.get(tipo)?.(tipo);
  if (!cargado(tipo)) throw new Error(`se trajo el código de «${tipo}» pero no se registró`);
}

/** Fetches the code of the pending types among these. */
export async function asegura(tipos: string | string[]): Promise<void> {
  await Promise.all([tipos].flat().filter(pendiente).map(trae));
}

import type { ClaseRegion } from './tipos';

interface Pendiente {
  /** Brings the type's code; settles once it has run. */
  carga: (tipo: string) => Promise<unknown>;
  /** The readable name shown while it loads. */
  nombre: string;
}

const REGISTRY = new Map<string, ClaseRegion>();
const PENDIENTES = new Map<string, Pendiente>();

export const register = (tipo: string, clase: ClaseRegion): void => void REGISTRY.set(tipo, clase);

/** Every type that can be inserted: registered ones and those whose code is fetched on demand. */
export const types = (): string[] => [...new Set([...REGISTRY.keys(), ...PENDIENTES.keys()])];

export const claseDe = (tipo: string): ClaseRegion | null => REGISTRY.get(tipo) ?? null;

export const registraPendiente = (tipo: string, carga: Pendiente['carga'], nombre: string): void =>
  void PENDIENTES.set(tipo, { carga, nombre });

export const cargado = (tipo: string): boolean => REGISTRY.has(tipo);

export const pendiente = (tipo: string): boolean => PENDIENTES.has(tipo) && !REGISTRY.has(tipo);

export const nombrePendiente = (tipo: string): string | undefined => PENDIENTES.get(tipo)?.nombre;

async function trae(tipo: string): Promise<void> {
  await Promise.resolve();
  await PENDIENTES.get(tipo)?.carga(tipo);
  if (!cargado(tipo)) throw new Error(`se trajo el código de «${tipo}» pero no se registró`);
}

/** Fetches the code of the pending types among these. */
export async function asegura(tipos: string | string[]): Promise<void> {
  await Promise.all([tipos].flat().filter(pendiente).map(trae));
}

import { Document, type Hoja, type RegionRecord } from '../../core/documento';

/** Above this, in characters, a part of a region stays out of the emergency copy when that would not fit. */
const LIGERA = 20_000;

/** The keys of a type that may hold megabytes: pictures, and what it only ever replaces. */
export const clavesPesadas = (tipo: string): readonly string[] => [
  ...(Document.claseDe(tipo)?.porReferencia ?? []),
  ...(tipo === 'image' ? ['src'] : []),
];

/** What a value takes as text, more or less; it stops counting at `tope`. */
export function tamano(v: unknown, tope: number): number {
  if (typeof v === 'string') return v.length;
  if (typeof v !== 'object' || v === null) return 4;
  let suma = 2;
  for (const clave in v) {
    if (suma >= tope) break;
    suma += (Array.isArray(v) ? 1 : clave.length + 4) + tamano((v as Record<string, unknown>)[clave], tope - suma);
  }
  return suma;
}

/** A region without its heavy parts; null when it has none. */
export function sinPesadas(r: RegionRecord): RegionRecord | null {
  const pesan = clavesPesadas(r.type).filter((k) => tamano(r[k], LIGERA + 1) > LIGERA);
  if (pesan.length === 0) return null;
  return { ...r, ...Object.fromEntries(pesan.map((k) => [k, typeof r[k] === 'string' ? '' : undefined])) };
}

/** The heavy parts of a region that a lighter copy of it has lost; null when there are none. */
export function pesadasDe(entera: RegionRecord | undefined, ligera: RegionRecord): Partial<RegionRecord> | null {
  if (entera?.type !== ligera.type) return null;
  const suyas = Object.entries(entera).filter(([k, v]) => !ligera[k] && tamano(v, LIGERA + 1) > LIGERA);
  return suyas.length > 0 ? Object.fromEntries(suyas) : null;
}

/** Whether the heavy parts of a sheet alone have so many characters: big ones are not written out only to find that. */
export function pesaMas({ regions }: Hoja, tope: number): boolean {
  let suma = 0;
  for (const r of regions) for (const k of clavesPesadas(r.type)) suma += tamano(r[k], tope - suma);
  return suma >= tope;
}

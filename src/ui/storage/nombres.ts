import { azar36 } from '../../core/documento';
import { pela } from '../../kits/dom';

/** Ids of autosave sessions. */
export const RE_AUTO = /^auto_[A-Za-z0-9_-]{1,55}$/;
export const SIN_SESION = 'auto_sinsesion';

export const nuevaSesion = (): string => `auto_${Date.now().toString(36)}_${azar36(8)}`;

/** A title as a file name: "Tiro parabólico (3.º B)" → "tiro-parabolico-3-b". */
export const slug = (titulo: string): string =>
  pela(titulo)
    .replace(/[^a-z0-9]+/g, '-')
    .slice(0, 60)
    .replace(/^-+|-+$/g, '') || 'hoja';

/**
 * The id of a title's named copy: equal titles share it, different ones never do. Files are told apart by their names
 * too, for many sheets keep the title that they were born with.
 */
export const idDeCopia = (titulo: string, archivo = ''): string =>
  archivo ? `copia_${titulo}\n${archivo}` : `copia_${titulo}`;

/** 1 when version a is newer than b, −1 when older, 0 when equal or unreadable. */
export function comparaVersiones(a: string | null | undefined, b: string | null | undefined): -1 | 0 | 1 {
  const partes = (v: string | null | undefined): number[] | null =>
    v && /^\d+(\.\d+)*$/.test(v) ? v.split('.').map(Number) : null;
  const [x, y] = [partes(a), partes(b)];
  if (!x || !y) return 0;
  for (let i = 0; i < Math.max(x.length, y.length); i++) {
    const d = (x[i] ?? 0) - (y[i] ?? 0);
    if (d !== 0) return d > 0 ? 1 : -1;
  }
  return 0;
}

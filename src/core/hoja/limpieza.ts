import { pide, TORV } from '../../torv';
import { esObjeto } from './copia';

const conTextos = (hoja: unknown): boolean => {
  if (typeof hoja === 'string') return /"type"\s*:\s*"text"/.test(hoja);
  return esObjeto(hoja) && Array.isArray(hoja.regions) && hoja.regions.some((r) => esObjeto(r) && r.type === 'text');
};

/**
 * What cleans texts comes after the start: whoever reads a sheet from outside has it first, to tell what was cut. Where it
 * cannot come, each text is cleaned when its region is built.
 */
export async function traeLimpieza(hoja: unknown): Promise<void> {
  if (!TORV.sanitizeHTML && conTextos(hoja)) await pide('sanitizeHTML').catch(() => {});
}

import type { DatoPy, ErrorPython } from '../../math/algebra/sympy/celdas/tipos';
import type { Salidas } from './tipos';

// Far above what a run leaves.
const MAX_TEXTO = 200_000;
const MAX_FIGURAS = 50;
const MAX_DATOS = 200_000;
const MAX_HONDO = 24;

/** PNG files in base64 begin so, and hold nothing else. The first 32 characters tell the size of the picture. */
const PNG = /^iVBORw0KGgo[A-Za-z0-9+/]{21,}={0,2}$/;

type Objeto = Record<string, unknown>;

const esObjeto = (v: unknown): v is Objeto => typeof v === 'object' && v !== null && !Array.isArray(v);
const texto = (v: unknown): string => (typeof v === 'string' ? v.slice(0, MAX_TEXTO) : '');
const textoONada = (v: unknown): string | null => texto(v) || null;

/** Plain data; what is none, and what goes on too deep or too long, is null. */
function dato(v: unknown, quedan = { n: MAX_DATOS }, hondo = 0): DatoPy {
  if (--quedan.n < 0 || hondo > MAX_HONDO) return null;
  if (typeof v === 'number') return Number.isFinite(v) ? v : null;
  if (typeof v === 'boolean') return v;
  if (typeof v === 'string') return texto(v);
  if (Array.isArray(v)) return v.map((x) => dato(x, quedan, hondo + 1));
  if (!esObjeto(v)) return null;
  return Object.fromEntries(Object.entries(v).map(([k, x]) => [k, dato(x, quedan, hondo + 1)]));
}

const error = (v: unknown): ErrorPython | null =>
  esObjeto(v)
    ? {
        tipo: texto(v.tipo),
        msg: texto(v.msg),
        linea: /^\d{1,6}$/.test(String(v.linea)) ? String(v.linea) : null,
        traza: texto(v.traza),
      }
    : null;

/** What a run gave, read field by field: an opened sheet may hold anything there. */
export function leeSalidas(v: unknown): Salidas | null {
  if (!esObjeto(v)) return null;
  const figuras = Array.isArray(v.figuras) ? v.figuras : [];
  return {
    stdout: texto(v.stdout),
    repr: textoONada(v.repr),
    resultado: dato(v.resultado),
    error: error(v.error),
    figuras: figuras.filter((f): f is string => typeof f === 'string' && PNG.test(f)).slice(0, MAX_FIGURAS),
    fecha: texto(v.fecha).slice(0, 40),
  };
}

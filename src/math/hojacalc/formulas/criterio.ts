import { aNumero, aTexto, esError, type ValorHC } from './valores';

const COMPARA: Readonly<Record<string, (a: number, b: number) => boolean>> = {
  '<=': (a, b) => a <= b,
  '>=': (a, b) => a >= b,
  '<>': (a, b) => a !== b,
  '<': (a, b) => a < b,
  '>': (a, b) => a > b,
  '=': (a, b) => a === b,
};

const texto = (v: ValorHC): string => {
  const t = aTexto(v);
  return typeof t === 'string' ? t.toLowerCase() : '';
};

/** The test that a criterion such as «>5» or «=hola» makes of each cell. */
export function criterio(de: ValorHC): (v: ValorHC) => boolean {
  if (typeof de === 'number') return (v) => v === de;
  const [, op = '=', resto = ''] = /^(<=|>=|<>|<|>|=)?([\s\S]*)$/.exec(texto(de)) ?? [];
  const n = resto.trim() ? aNumero(resto) : null;
  return (v) => {
    if (typeof v === 'number' && typeof n === 'number') return COMPARA[op]!(v, n);
    if (op !== '=' && op !== '<>') return false;
    return !esError(v) && (texto(v) === resto) === (op === '=');
  };
}
